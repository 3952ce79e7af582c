import { randomUUID } from 'node:crypto'
import { desenhar, desenhoPara } from '../imagem'
import { corpoJson, erroDoServico, type Pedido, type Resposta, type ServicoSimulado } from '../servico'
import { escreverResposta } from '../texto/escrever'
import { filmar } from '../video'
import { podeVer } from './visao'

const comoCandidato = (part: object): Resposta => ({
  corpo: { candidates: [{ content: { role: 'model', parts: [part] }, finishReason: 'STOP' }] },
})

const recusar = (status: number, motivo: string, message: string): Resposta => ({
  status,
  corpo: { error: { code: status, message, status: motivo } },
})

const semModelo = (modelo = '') =>
  recusar(
    404,
    'NOT_FOUND',
    `models/${modelo} is not found for API version v1beta, or is no longer available to new users.`,
  )

const MODELOS_DE_HOJE = ['gemini-flash-latest', 'gemini-flash-lite-latest', 'gemini-3.1-flash-image']
/** Only for accounts that used them before. */
const MODELOS_DE_ONTEM = ['gemini-2.5-pro', 'gemini-2.5-flash']

const contaNova = ({ cabecalhos }: Pedido) => String(cabecalhos['x-goog-api-key']).includes('conta-nova')

async function gerarConteudo(pedido: Pedido): Promise<Resposta> {
  const { contents, generationConfig } = corpoJson(pedido) as {
    contents?: { parts?: { text?: string }[] }[]
    generationConfig?: { responseModalities?: string[]; thinkingConfig?: { thinkingBudget?: number } }
  }
  const { modelo = '' } = pedido.partes
  if (pedido.epoca === 'hoje') {
    const modelos = contaNova(pedido) ? MODELOS_DE_HOJE : [...MODELOS_DE_HOJE, ...MODELOS_DE_ONTEM]
    if (!modelos.includes(modelo)) return semModelo(modelo)
    const semPensar = generationConfig?.thinkingConfig?.thinkingBudget === 0
    if (semPensar && modelo.includes('lite')) {
      return recusar(400, 'INVALID_ARGUMENT', 'Request contains an invalid argument.')
    }
  }
  const prompt = (contents?.[0]?.parts ?? []).map(({ text = '' }) => text).join('\n')
  if (!(await podeVer(pedido))) return erroDoServico(400, 'Unable to process input image.')
  if (!generationConfig?.responseModalities?.includes('IMAGE')) {
    return comoCandidato({ text: escreverResposta(prompt, pedido.falha) })
  }
  if (contaNova(pedido)) {
    return recusar(429, 'RESOURCE_EXHAUSTED', 'Quota exceeded for metric: free_tier_requests, limit: 0')
  }
  const imagem = await desenhar(desenhoPara(prompt, { largura: 1344, altura: 768 }), 'png')
  return comoCandidato({ inlineData: { mimeType: 'image/png', data: imagem.toString('base64') } })
}

const clipes = new Map<string, Promise<Buffer>>()

function iniciarVideo(pedido: Pedido): Resposta {
  if (pedido.epoca === 'hoje') return semModelo(pedido.partes.modelo)
  const { instances, parameters } = corpoJson(pedido) as {
    instances?: { image?: { bytesBase64Encoded?: string } }[]
    parameters?: { durationSeconds?: number }
  }
  const dados = instances?.[0]?.image?.bytesBase64Encoded
  const segundos = parameters?.durationSeconds ?? 8
  if (!dados) return erroDoServico(400, 'image is missing')
  if (segundos < 5 || segundos > 8) return erroDoServico(400, 'durationSeconds must lie between 5 and 8')
  const id = randomUUID()
  const imagem = Buffer.from(dados, 'base64')
  clipes.set(id, filmar({ imagem, quadros: segundos * 24, quadrosPorSegundo: 24, largura: 1280, altura: 720 }))
  return { corpo: { name: `models/veo-2.0-generate-001/operations/${id}` } }
}

async function consultarVideo({ partes, endereco, caminho }: Pedido): Promise<Resposta> {
  const clipe = clipes.get(partes.id ?? '')
  if (!clipe) return erroDoServico(404, 'operation not found')
  const name = caminho.replace('/v1beta/', '')
  try {
    await clipe
  } catch (erro) {
    return { corpo: { name, done: true, error: { code: 3, message: String(erro) } } }
  }
  const video = { uri: `${endereco}/v1beta/files/${partes.id}:download?alt=media` }
  return { corpo: { name, done: true, response: { generateVideoResponse: { generatedSamples: [{ video }] } } } }
}

async function baixarVideo({ partes }: Pedido): Promise<Resposta> {
  const clipe = await clipes.get(partes.id ?? '')
  return clipe ? { tipo: 'video/mp4', corpo: clipe } : erroDoServico(404, 'file not found')
}

const VEO = /^\/v1beta\/models\/(?<modelo>veo-[^/]+):predictLongRunning$/
const OPERACAO = /^\/v1beta\/models\/veo-[^/]+\/operations\/(?<id>[\w-]+)$/

export const gemini: ServicoSimulado = {
  nome: 'GEMINI',
  ambiente: { GEMINI_API_KEY: 'simulador-gemini' },
  recusas: {
    errada: recusar(400, 'INVALID_ARGUMENT', 'API key not valid. Please pass a valid API key.'),
    'sem-saldo': recusar(429, 'RESOURCE_EXHAUSTED', 'You exceeded your current quota.'),
  },
  rotas: [
    { metodo: 'GET', caminho: /^\/v1beta\/models$/, responder: () => ({ corpo: { models: [] } }) },
    {
      metodo: 'POST',
      caminho: /^\/v1beta\/models\/(?<modelo>[^/]+):generateContent$/,
      pago: true,
      responder: gerarConteudo,
    },
    { metodo: 'POST', caminho: VEO, pago: true, responder: iniciarVideo },
    { metodo: 'GET', caminho: OPERACAO, responder: consultarVideo },
    { metodo: 'GET', caminho: /^\/v1beta\/files\/(?<id>[\w-]+):download$/, responder: baixarVideo },
  ],
}
