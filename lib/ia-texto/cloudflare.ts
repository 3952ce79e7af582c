import { formatoDaImagem } from '@/comum/imagens/formato'
import { enderecoDoServico, limiteDoServico } from '@/lib/base/servicos'
import { pedirAoQueResta } from '@/lib/base/sucessores'
import { lerCampo } from './chat'
import { extrairJSONDaResposta } from './extrair-json'
import { pedir } from './pedir'

const doAmbiente = (nome: string) => process.env[nome]?.trim() || undefined

const PAPEL =
  'Você é um roteirista profissional e responde somente com JSON válido, sem nenhum texto antes ou depois dele.'

export const temChaveCloudflare = (): boolean =>
  Boolean(doAmbiente('CLOUDFLARE_API_KEY') && doAmbiente('CLOUDFLARE_ACCOUNT_ID'))

/** Runs a model of the user's account. */
function executarModelo(modelo: string, corpo: object) {
  const chave = doAmbiente('CLOUDFLARE_API_KEY')
  if (!chave) throw new Error('CLOUDFLARE_API_KEY ausente no .env.local')
  const conta = doAmbiente('CLOUDFLARE_ACCOUNT_ID')
  if (!conta) throw new Error('CLOUDFLARE_ACCOUNT_ID não está configurado neste PC.')
  return pedir(enderecoDoServico('CLOUDFLARE', `/client/v4/accounts/${encodeURIComponent(conta)}/ai/run/${modelo}`), {
    quem: `Cloudflare AI [${modelo}]`,
    chave,
    cabecalhos: { Authorization: `Bearer ${chave}` },
    corpo,
    limiteMs: limiteDoServico('CLOUDFLARE'),
  })
}

export async function cloudflareJSON(prompt: string): Promise<unknown> {
  const modelo = doAmbiente('CLOUDFLARE_AI_MODEL') ?? '@cf/meta/llama-3.3-70b-instruct-fp8-fast'
  const messages = [
    { role: 'system', content: PAPEL },
    { role: 'user', content: prompt },
  ]
  const { ok, status, texto } = await executarModelo(modelo, { messages, max_tokens: 4_096 })
  if (!ok) throw new Error(`Cloudflare AI respondeu ${status}: ${texto}`)
  const resposta = lerCampo(texto, 'result', 'response')
  if (!resposta) throw new Error('Cloudflare AI retornou resposta vazia')
  console.log(`[Cloudflare] usando ${modelo}`)
  return extrairJSONDaResposta(resposta, 'Cloudflare AI: não foi possível extrair JSON válido da resposta')
}

const SUCESSOR_DE_IMAGEM = '@cf/black-forest-labs/flux-1-schnell'
/** It refuses longer ones. */
const MAIOR_PROMPT_DO_SUCESSOR = 2_048

/** Some models answer the image itself, others have it in their JSON. */
export async function gerarImagemCloudflare(prompt: string) {
  const escolhido = doAmbiente('CLOUDFLARE_IMAGE_MODEL') ?? '@cf/bytedance/stable-diffusion-xl-lightning'
  const { ok, status, texto, bytes } = await pedirAoQueResta(
    'CLOUDFLARE',
    [...new Set([escolhido, SUCESSOR_DE_IMAGEM])],
    (modelo) =>
      modelo === SUCESSOR_DE_IMAGEM
        ? executarModelo(modelo, { prompt: prompt.slice(0, MAIOR_PROMPT_DO_SUCESSOR), steps: 4 })
        : executarModelo(modelo, { prompt, num_steps: 4 }),
    (resposta) => resposta.status === 410,
  )
  if (!ok) throw new Error(`Cloudflare Imagem respondeu ${status}: ${texto}`)
  const emBase64 = lerCampo(texto, 'result', 'image')
  const buffer = typeof emBase64 === 'string' ? Buffer.from(emBase64, 'base64') : bytes
  return { buffer, mime: formatoDaImagem(buffer) ?? 'image/png' }
}
