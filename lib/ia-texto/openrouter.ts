import { enderecoDoServico, limiteDoServico } from '@/lib/base/servicos'
import { pedirAoQueResta } from '@/lib/base/sucessores'
import { obterOpenRouterApiKey } from '@/lib/secrets/config-usuario'
import { anotarCreditos, chatEmCascata, comFalhaDeclarada, lerCampo, type ServicoDeChat } from './chat'
import { FalhaDoServico } from './falha-do-servico'
import { pedir, type RespostaIA } from './pedir'
import { readModelPreferences } from './preferencias'

const OPENROUTER: ServicoDeChat = {
  nome: 'OpenRouter',
  servico: 'OPENROUTER',
  caminho: '/api/v1/chat/completions',
  cabecalhos: { 'HTTP-Referer': 'http://localhost:3000', 'X-Title': 'Lumora' },
}

/** Free models, for whoever prefers none, each with the most output tokens that it is asked for. */
const MODELOS_GRATIS: Record<string, number> = {
  'meta-llama/llama-3.3-70b-instruct:free': 16_384,
  'nvidia/nemotron-3-ultra-550b-a55b:free': 16_384,
  'google/gemma-4-31b-it:free': 16_384,
  'qwen/qwen3-coder:free': 16_384,
  'cognitivecomputations/dolphin-mistral-24b-venice-edition:free': 8_000,
}
const LIMITE_DE_OUTROS = 16_384

/** OpenRouter's own choice among its free models, for when the preferred one has been switched off. */
const SUCESSOR = 'openrouter/free'
const MODELOS = process.env.OPENROUTER_LLM_MODEL ? [process.env.OPENROUTER_LLM_MODEL] : Object.keys(MODELOS_GRATIS)
const MODELO_DE_IMAGEM = process.env.OPENROUTER_IMAGE_MODEL || 'black-forest-labs/flux-schnell:free'

interface Opcoes {
  /** In place of the stored key. */
  apiKey?: string
  fetcher?: typeof fetch
  modelId?: string
}

interface OpcoesDeTexto extends Opcoes {
  temperature?: number
  maxTokens?: number
}

interface OpcoesDeImagem extends Opcoes {
  n?: number
  width?: number
  height?: number
}

/** Whether Gemini may fall back on OpenRouter: only a key of the environment counts. */
export const temChaveOpenRouter = (): boolean => Boolean(process.env.OPENROUTER_API_KEY)

export const temChaveOpenRouterSegura = async (): Promise<boolean> => Boolean(await obterOpenRouterApiKey())

async function exigirChave(apiKey?: string): Promise<string> {
  const chave = apiKey || (await obterOpenRouterApiKey())
  if (!chave) throw new Error('OpenRouter não está configurado. Adicione a chave em Configuração de APIs.')
  return chave
}

export async function openrouterJSON(
  prompt: string,
  opcoes: number | OpcoesDeTexto = {},
  tokens?: number,
): Promise<unknown> {
  const dadas = typeof opcoes === 'number' ? { temperature: opcoes, maxTokens: tokens } : opcoes
  const { apiKey, fetcher, modelId, temperature = 0.9, maxTokens = 65_536 }: OpcoesDeTexto = dadas
  const chave = await exigirChave(apiKey)
  const escolhido = modelId || (await readModelPreferences()).openrouterText
  const pedido = { chave, prompt, temperatura: temperature, maxTokens, buscar: fetcher }
  return chatEmCascata(OPENROUTER, pedido, {
    modelos: escolhido ? [escolhido] : MODELOS,
    sucessores: modelId ? [] : [SUCESSOR],
    limiteDe: (id) => MODELOS_GRATIS[id] ?? LIMITE_DE_OUTROS,
    rotulo: 'OpenRouter LLM',
    seguirCom: /429|status 5|limite/,
  })
}

/** What the user can do about a refused image. Any other refusal is told in the service's own words. */
const RECUSAS_DE_IMAGEM: Record<number, string> = {
  401: 'a chave não foi aceita. Verifique-a em Configuração de APIs.',
  402: 'os créditos da conta não bastam para este modelo. Adicione créditos ou escolha outro motor.',
  404: 'o modelo não existe mais. Escolha outro modelo ou outro motor.',
  429: 'o limite de uso foi atingido. Espere um pouco ou escolha outro motor.',
}

/** Where images are made, and how a size is asked for there. */
const IMAGENS = ['/api/v1/images/generations', '/api/v1/images'] as const

function tamanhoPara(caminho: string, width = 0, height = 0): object {
  if (caminho === IMAGENS[0]) return { ...(width && { width }), ...(height && { height }) }
  return width && height ? { aspect_ratio: proporcao(width, height) } : {}
}

/** Those that its image models know; others are refused, or bring a square. */
const PROPORCOES = ['1:1', '2:3', '3:2', '3:4', '4:3', '4:5', '5:4', '9:16', '16:9', '21:9']

/** The nearest to a size: 1632 × 928 is nearly 16:9. */
function proporcao(largura: number, altura: number): string | undefined {
  const distancia = (uma: string) => {
    const [l = 1, a = 1] = uma.split(':').map(Number)
    return Math.abs(Math.log((l * altura) / (a * largura)))
  }
  return PROPORCOES.toSorted((a, b) => distancia(a) - distancia(b))[0]
}

/** An unknown model is a 404 too, but that one names it. */
const semEndereco = ({ status, texto }: RespostaIA): boolean =>
  status === 404 && !/model|endpoints/i.test(String(lerCampo(texto, 'error', 'message')))

export async function gerarImagemOpenRouter(prompt: string, opcoes: OpcoesDeImagem = {}) {
  const { apiKey, fetcher, modelId, n = 1, width, height } = opcoes
  const chave = await exigirChave(apiKey)
  const model = modelId || (await readModelPreferences()).openrouterImage || MODELO_DE_IMAGEM
  const comum = { quem: `OpenRouter [${model}]`, chave, limiteMs: limiteDoServico('OPENROUTER'), buscar: fetcher }
  const pedirEm = async (caminho: string) =>
    comFalhaDeclarada(
      await pedir(enderecoDoServico('OPENROUTER', caminho), {
        ...comum,
        cabecalhos: { Authorization: `Bearer ${chave}`, ...OPENROUTER.cabecalhos },
        corpo: { model, prompt, n, ...tamanhoPara(caminho, width, height) },
      }),
    )
  const resposta = await pedirAoQueResta('OPENROUTER', IMAGENS, pedirEm, semEndereco)
  anotarCreditos('OPENROUTER', chave, resposta)
  if (!resposta.ok) {
    const { status, texto } = resposta
    const motivo = RECUSAS_DE_IMAGEM[status] ?? lerCampo(texto, 'error', 'message') ?? texto
    throw new FalhaDoServico(`OpenRouter Imagem respondeu ${status}: ${motivo}`, status)
  }

  const emBase64 = lerCampo(resposta.texto, 'data', 0, 'b64_json')
  if (typeof emBase64 === 'string' && emBase64) return { buffer: Buffer.from(emBase64, 'base64'), mime: 'image/png' }
  const url = lerCampo(resposta.texto, 'data', 0, 'url')
  if (typeof url !== 'string' || !url) throw new Error('OpenRouter não retornou imagem nem URL')
  const imagem = await pedir(url, comum)
  if (!imagem.ok) throw new Error(`Falha ao baixar imagem OpenRouter: ${imagem.status}`)
  return { buffer: imagem.bytes, mime: 'image/jpeg' }
}
