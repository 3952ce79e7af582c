import { ALTURA, LARGURA } from '@/comum/constantes'
import { formatoDaImagem } from '@/comum/imagens/formato'
import type { ImagemGerada } from '@/lib/agnes/imagem'
import { esperar } from '@/lib/base/com-limite'
import { fetchComTimeout } from '@/lib/base/fetch-com-timeout'
import { enderecoDoServico, limiteDoServico } from '@/lib/base/servicos'
import { pedirAoQueResta } from '@/lib/base/sucessores'
import { anotarRecusa } from '@/lib/base/ultima-recusa'
import { FalhaDoServico } from '@/lib/ia-texto/falha-do-servico'
import { semChave } from '@/lib/ia-texto/pedir'
import { obterHfToken } from '@/lib/secrets/config-usuario'

/** The first one that is still there draws, in so many steps. */
const PASSOS: Record<string, number> = {
  'black-forest-labs/FLUX.1-schnell': 4,
  'stabilityai/stable-diffusion-3-medium-diffusers': 28,
}
const TENTATIVAS = 5
const ESPERA_PADRAO_SEG = 20
const ESPERA_MAXIMA_SEG = 40

const SEM_CREDITOS = 'Os créditos da conta no Hugging Face acabaram; por enquanto as imagens vêm do Pollinations.'

/** How long the service needs to load its model, by its own estimate. */
async function segundosDeCarga(resposta: Response): Promise<number> {
  const corpo = (await resposta.json().catch(() => null)) as { estimated_time?: unknown } | null
  const estimados = typeof corpo?.estimated_time === 'number' ? corpo.estimated_time : ESPERA_PADRAO_SEG
  return Math.min(estimados, ESPERA_MAXIMA_SEG)
}

/** The answer of a model that is neither loading nor at its limit. */
async function insistir(modelo: string, token: string, prompt: string, seed: number): Promise<Response> {
  const pedido = {
    method: 'POST',
    headers: { 'Content-Type': 'application/json', Authorization: `Bearer ${token}`, 'x-use-cache': 'false' },
    body: JSON.stringify({
      inputs: prompt,
      parameters: { seed, width: LARGURA, height: ALTURA, num_inference_steps: PASSOS[modelo] },
    }),
  }
  for (let tentativa = 1; tentativa <= TENTATIVAS; tentativa++) {
    const resposta = await fetchComTimeout(
      enderecoDoServico('HUGGINGFACE', `/hf-inference/models/${modelo}`),
      pedido,
      limiteDoServico('HUGGINGFACE'),
    )
    if (resposta.status === 503) await esperar((await segundosDeCarga(resposta)) * 1000)
    else if (resposta.status === 429) await esperar(3_000 * tentativa)
    else return resposta
  }
  throw new Error('HuggingFace: modelo indisponível após retentativas')
}

export async function gerarImagemHuggingFace(prompt: string, seed: number): Promise<ImagemGerada> {
  const token = await obterHfToken()
  if (!token) throw new Error('HF_TOKEN ausente no .env.local')
  const resposta = await pedirAoQueResta(
    'HUGGINGFACE',
    Object.keys(PASSOS),
    (modelo) => insistir(modelo, token, prompt, seed),
    ({ status }) => status === 410,
  )
  const { ok, status } = resposta
  anotarRecusa('HUGGINGFACE', token, status === 402 ? SEM_CREDITOS : undefined)
  if (ok) {
    const buffer = Buffer.from(await resposta.arrayBuffer())
    return { buffer, mime: formatoDaImagem(buffer) ?? 'image/png' }
  }
  if (status === 410) {
    throw new FalhaDoServico(
      'O Hugging Face não tem mais os modelos de imagem que a Lumora conhece. Escolha outro motor.',
      410,
    )
  }
  throw new FalhaDoServico(`HuggingFace respondeu ${status}: ${semChave(await resposta.text(), token)}`, status)
}
