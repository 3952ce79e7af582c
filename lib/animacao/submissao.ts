import { readFile } from 'node:fs/promises'
import { type EsperaAgnes, type JobAnimacaoAgnes, TEXTO_DA_ESPERA } from '@/comum/animacao-agnes'
import { parametrosAgnesVideoPorDuracao, pedeQuadros } from '@/comum/clipes-agnes'
import { AgnesApiError, agnesFetch, filaCheia, semModelo, semSaldo } from '@/lib/agnes/cliente'
import { pedirAoModeloAgnes } from '@/lib/agnes/modelos'
import {
  montarPayloadAgnesVideo,
  montarUrlConsultaAgnesVideo,
  sanitizarRespostaProvedor,
} from '@/lib/agnes/pedido-video'
import type { TempUploadContext } from '@/lib/agnes/upload-temporario/armazenamento'
import { enviarImagemTemporaria, uploadTemporarioDisponivel } from '@/lib/agnes/upload-temporario/legado'
import { createConfiguredUploader, prepareImageUrl } from '@/lib/agnes/upload-temporario/publicar'
import { adiarPedidos } from '@/lib/agnes/vez'
import { mensagemDe } from '@/lib/base/erro-app'
import { codigoSemEnvio } from '@/lib/base/fetch-com-timeout'
import { enderecoDoServico } from '@/lib/base/servicos'

const LIMITE_DO_PEDIDO_MS = 30_000
const LIMITE_DA_CONSULTA_MS = 15_000
/** What the first model is asked for. */
const SEGUNDOS_PEDIDOS = { minimo: 3, maximo: 10 }

/** The service reads pictures at public addresses only, and none could be made. */
export class ErroUrlPublicaAgnes extends AgnesApiError {
  override name = 'ErroUrlPublicaAgnes'
  constructor(mensagem: string) {
    super(null, mensagem)
  }
}

const SEM_ENDERECO =
  "Agnes Video precisa de uma URL pública da imagem — o único método de image-to-video confirmado funcionando nesta conta (multipart/bytes inline retorna 403 'Model is blocked'). Configure AGNES_TEMP_UPLOAD_ENDPOINT (ver lib/agnes/upload-temporario) ou gere a imagem via Agnes Image e reaproveite a URL dela diretamente. Caindo para animação local (Ken Burns)."

/** Whether there is any way to show the service a picture. */
export const podePublicar = async (): Promise<boolean> =>
  uploadTemporarioDisponivel() || (await createConfiguredUploader()) !== null

export async function publicarImagem(imagem: string, contexto: TempUploadContext): Promise<string> {
  const uploader = await createConfiguredUploader()
  if (uploader) {
    const { inputUrl } = await prepareImageUrl(uploader, imagem, contexto)
    if (inputUrl) return inputUrl
    throw new ErroUrlPublicaAgnes('O armazenamento temporário não produziu uma URL legível.')
  }
  if (!uploadTemporarioDisponivel()) throw new ErroUrlPublicaAgnes(SEM_ENDERECO)
  return enviarImagemTemporaria(await readFile(imagem), 'image/png')
}

/** What an order holds, for the record. */
export function contratoDoPedido(segundos: number, modelo: string): Record<string, unknown> {
  const { numFrames, frameRate, duracaoSolicitadaSeg } = parametrosAgnesVideoPorDuracao(segundos, modelo)
  return {
    endpoint: enderecoDoServico('AGNES', '/v1/videos'),
    method: 'POST',
    model: modelo,
    imageField: pedeQuadros(modelo) ? 'image' : 'first_frame',
    contentType: 'application/json',
    authorizationPresent: true,
    numFrames,
    frameRate,
    durationEstimatedSeconds: duracaoSolicitadaSeg,
    negativePromptPresent: true,
    timeoutMs: LIMITE_DO_PEDIDO_MS,
    redirect: 'error',
  }
}

const COTA_ESGOTADA = 'A cota da Agnes não está disponível; nenhuma nova chamada será feita.'
const CHAVE_RECUSADA = 'A chave Agnes não foi aceita; revise a Central de Serviços.'
const SEM_SALDO = 'A chave é válida, mas a conta da Agnes está sem saldo; nenhuma nova chamada será feita.'
const SEM_MODELO = 'A Agnes não tem mais os modelos de vídeo que a Lumora conhece; nenhuma nova chamada será feita.'

const RECUSAS: Record<number, string> = {
  400: 'A Agnes rejeitou o payload do vídeo (HTTP 400). Nenhuma repetição automática será feita.',
  401: CHAVE_RECUSADA,
  402: COTA_ESGOTADA,
  403: CHAVE_RECUSADA,
  503: 'A Agnes estava ocupada e não devolveu identificador. Esta cena não será reenviada automaticamente.',
}

/** What the user reads of a failure that only they can mend: of the key or of the quota. */
export const motivoDaConta = (status: number | null | undefined): string | null =>
  status && [401, 402, 403].includes(status) ? (RECUSAS[status] as string) : null

/** Nothing was ordered, and nothing is wrong: the same order goes out again later. */
class ErroVezAgnes extends AgnesApiError {
  override name = 'ErroVezAgnes'
  espera: EsperaAgnes
  constructor(status: number, espera: EsperaAgnes) {
    super(status, TEXTO_DA_ESPERA[espera.motivo])
    this.espera = espera
  }
}

/** A limit on how often is told in the same words as one on how much. */
const falaDaCota = (corpo: string): boolean =>
  /quota|balance|credit/i.test(corpo) && !/per.?min|minute|rate.?limit|rpm/i.test(corpo)

/** Why an order was refused, under the status that says the same everywhere. */
async function recusa(resposta: Response): Promise<AgnesApiError> {
  const { status, headers } = resposta
  if (await semModelo(resposta)) return new AgnesApiError(402, SEM_MODELO)
  if (await semSaldo(resposta)) return new AgnesApiError(402, SEM_SALDO)
  const retryAfter = headers.get('retry-after') ?? undefined
  if (await filaCheia(resposta)) return new ErroVezAgnes(status, adiarPedidos('fila', Number(retryAfter)))
  const corpo = await resposta.text().catch(() => '')
  if (status === 429) {
    if (falaDaCota(corpo)) return new AgnesApiError(402, COTA_ESGOTADA)
    return new ErroVezAgnes(status, adiarPedidos('ritmo', Number(retryAfter)))
  }
  return new AgnesApiError(status, RECUSAS[status] ?? `Agnes AI (vídeo) respondeu ${status}.`, {
    retryAfter,
    corpo: sanitizarRespostaProvedor(corpo),
    tentativa: 1,
    horario: new Date().toISOString(),
  })
}

/** Orders a clip and gives its number at the service. This is what uses up the day's seconds. */
export async function pedirVideo(
  imagem: string,
  prompt: string,
  segundos: number,
): Promise<{ jobId: string; model: string }> {
  let model = ''
  const resposta = await pedirAoModeloAgnes('video', (modelo) => {
    model = modelo
    const { minimo, maximo } = SEGUNDOS_PEDIDOS
    const pedidos = pedeQuadros(modelo) ? Math.min(maximo, Math.max(minimo, Math.round(segundos))) : segundos
    return agnesFetch('/videos', {
      method: 'POST',
      body: JSON.stringify(montarPayloadAgnesVideo(imagem, prompt, pedidos, modelo)),
      timeoutMs: LIMITE_DO_PEDIDO_MS,
      retries: 0,
      redirect: 'error',
    })
  })
  if (!resposta.ok) throw await recusa(resposta)
  const { video_id, task_id, id } = (await resposta.json().catch(() => null)) ?? {}
  const jobId = video_id || task_id || id
  if (!jobId) throw new AgnesApiError(null, 'Agnes AI (vídeo) não retornou id do job.')
  return { jobId: String(jobId), model }
}

/** Whether a failed order can have been received all the same. */
function podeTerChegado(erro: unknown): boolean {
  if (!(erro instanceof AgnesApiError) || erro instanceof ErroUrlPublicaAgnes) return false
  const { statusHttp, detalhesSanitizados, message } = erro
  if (erro instanceof ErroVezAgnes) return false
  if (statusHttp !== null) return statusHttp >= 500
  return !codigoSemEnvio(detalhesSanitizados?.codigo) && !message.includes('não está configurada')
}

/** How a scene's clip stands after its order has failed. */
export function desfechoDoPedido(erro: unknown): Partial<JobAnimacaoAgnes> {
  const { statusHttp = null, detalhesSanitizados = {} } = erro instanceof AgnesApiError ? erro : {}
  const ultimoErro = sanitizarRespostaProvedor(mensagemDe(erro))
  if (erro instanceof ErroVezAgnes) return { status: 'pending', ultimoErro, espera: erro.espera, emDuvida: undefined }
  const emDuvida = podeTerChegado(erro) || undefined
  if (statusHttp === 503) {
    const { retryAfter, corpo, horario } = detalhesSanitizados as Record<string, string>
    const providerResponse = {
      statusHttp,
      horario: `${horario}`,
      retryAfter,
      corpoSanitizado: `${corpo}`,
      tentativa: 1,
    }
    return {
      status: 'uncertain_provider_response',
      ultimoErro,
      emDuvida,
      providerResponse: providerResponse as JobAnimacaoAgnes['providerResponse'],
    }
  }
  if (motivoDaConta(statusHttp) || erro instanceof ErroUrlPublicaAgnes) {
    return { status: 'pending', ultimoErro, emDuvida }
  }
  const recusado = statusHttp !== null && [400, 404, 422].includes(statusHttp)
  return { status: recusado ? 'failed' : 'submitted', ultimoErro, emDuvida }
}

/** How a clip stands at the service. */
export type SituacaoRemota =
  | { situacao: 'andando' }
  | { situacao: 'falhou'; motivo: string }
  | { situacao: 'pronto'; endereco?: string; resultadoRemoto: JobAnimacaoAgnes['resultadoRemoto'] }

const FALHOU = ['failed', 'error']
const PRONTO = ['completed', 'succeeded']

export async function consultarVideo(jobId: string, modelo: string): Promise<SituacaoRemota> {
  const opcoes = { timeoutMs: LIMITE_DA_CONSULTA_MS, retries: 0 }
  const resposta = await agnesFetch(montarUrlConsultaAgnesVideo(jobId, modelo), opcoes)
  const { ok, status, headers } = resposta
  if (status === 429) {
    const detalhes = { retryAfter: headers.get('retry-after') ?? undefined, horario: new Date().toISOString() }
    throw new AgnesApiError(429, 'A Agnes está limitando a taxa de consultas de status do vídeo.', detalhes)
  }
  if (!ok) throw new AgnesApiError(status, `Agnes AI (vídeo) consulta de status respondeu ${status}`)
  const corpo = await resposta.json()
  const { metadata } = corpo
  if (FALHOU.includes(corpo.status) || (corpo.error && !PRONTO.includes(corpo.status))) {
    const motivo = JSON.stringify(corpo.error ?? corpo.mensagem ?? 'erro desconhecido')
    return { situacao: 'falhou', motivo: sanitizarRespostaProvedor(motivo) }
  }
  if (!PRONTO.includes(corpo.status)) return { situacao: 'andando' }
  const seconds = Number(corpo.seconds ?? metadata?.seconds) // some models tell it as text
  const size = corpo.size ?? metadata?.size
  return {
    situacao: 'pronto',
    endereco: metadata?.url ?? corpo.video_url ?? corpo.url,
    resultadoRemoto: {
      ...(Number.isFinite(seconds) && seconds > 0 && { seconds }),
      ...(typeof size === 'string' && size.trim() && { size }),
    },
  }
}
