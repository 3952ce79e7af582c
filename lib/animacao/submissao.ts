import { readFile } from 'node:fs/promises'
import type { JobAnimacaoAgnes } from '@/comum/animacao-agnes'
import { AGNES_MODELOS, AgnesApiError, agnesFetch } from '@/lib/agnes/cliente'
import {
  montarPayloadAgnesVideo,
  montarUrlConsultaAgnesVideo,
  parametrosAgnesVideoPorDuracao,
  sanitizarRespostaProvedor,
} from '@/lib/agnes/pedido-video'
import type { TempUploadContext } from '@/lib/agnes/upload-temporario/armazenamento'
import { enviarImagemTemporaria, uploadTemporarioDisponivel } from '@/lib/agnes/upload-temporario/legado'
import { createConfiguredUploader, prepareImageUrl } from '@/lib/agnes/upload-temporario/publicar'
import { mensagemDe } from '@/lib/base/erro-app'
import { codigoSemEnvio } from '@/lib/base/fetch-com-timeout'
import { enderecoDoServico } from '@/lib/base/servicos'

const LIMITE_DO_PEDIDO_MS = 30_000
const LIMITE_DA_CONSULTA_MS = 15_000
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
export function contratoDoPedido(segundos: number): Record<string, unknown> {
  const { numFrames, frameRate, duracaoSolicitadaSeg } = parametrosAgnesVideoPorDuracao(segundos)
  return {
    endpoint: enderecoDoServico('AGNES', '/v1/videos'),
    method: 'POST',
    model: AGNES_MODELOS.video,
    imageField: 'image',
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

const RECUSAS: Record<number, string> = {
  400: 'A Agnes rejeitou o payload do vídeo (HTTP 400). Nenhuma repetição automática será feita.',
  503: 'A Agnes estava ocupada e não devolveu identificador. Esta cena não será reenviada automaticamente.',
}

/** Orders a clip and gives its number at the service. This is what uses up the day's seconds. */
export async function pedirVideo(imagem: string, prompt: string, segundos: number): Promise<string> {
  const { minimo, maximo } = SEGUNDOS_PEDIDOS
  const pedidos = Math.min(maximo, Math.max(minimo, Math.round(segundos)))
  const body = JSON.stringify(montarPayloadAgnesVideo(imagem, prompt, pedidos))
  const resposta = await agnesFetch('/videos', {
    method: 'POST',
    body,
    timeoutMs: LIMITE_DO_PEDIDO_MS,
    retries: 0,
    redirect: 'error',
  })
  const { ok, status, headers } = resposta
  if (!ok) {
    const corpo = sanitizarRespostaProvedor(await resposta.text().catch(() => ''))
    const detalhes = { retryAfter: headers.get('retry-after') ?? undefined, corpo, tentativa: 1 }
    const horario = new Date().toISOString()
    throw new AgnesApiError(status, RECUSAS[status] ?? `Agnes AI (vídeo) respondeu ${status}.`, {
      ...detalhes,
      horario,
    })
  }
  const { video_id, task_id, id } = (await resposta.json().catch(() => null)) ?? {}
  const jobId = video_id || task_id || id
  if (!jobId) throw new AgnesApiError(null, 'Agnes AI (vídeo) não retornou id do job.')
  return String(jobId)
}

export const COTA_ESGOTADA = 'A cota da Agnes não está disponível; nenhuma nova chamada será feita.'
export const CHAVE_RECUSADA = 'A chave Agnes não foi aceita; revise a Central de Serviços.'

/** What the user reads of a failure that only they can mend: of the key or of the quota. */
export const motivoDaConta = (status: number | null | undefined): string | null => {
  if (status === 402) return COTA_ESGOTADA
  return status === 401 || status === 403 ? CHAVE_RECUSADA : null
}

/** Whether a failed order can have been received all the same. */
function podeTerChegado(erro: unknown): boolean {
  if (!(erro instanceof AgnesApiError) || erro instanceof ErroUrlPublicaAgnes) return false
  const { statusHttp, detalhesSanitizados, message } = erro
  if (statusHttp !== null) return statusHttp >= 500
  return !codigoSemEnvio(detalhesSanitizados?.codigo) && !message.includes('não está configurada')
}

/** How a scene's clip stands after its order has failed. */
export function desfechoDoPedido(erro: unknown): Partial<JobAnimacaoAgnes> {
  const { statusHttp = null, detalhesSanitizados = {} } = erro instanceof AgnesApiError ? erro : {}
  const motivo = motivoDaConta(statusHttp)
  const ultimoErro = motivo ?? sanitizarRespostaProvedor(mensagemDe(erro))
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
  if (motivo || statusHttp === 429 || erro instanceof ErroUrlPublicaAgnes)
    return { status: 'pending', ultimoErro, emDuvida }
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

export async function consultarVideo(jobId: string): Promise<SituacaoRemota> {
  const opcoes = { timeoutMs: LIMITE_DA_CONSULTA_MS, retries: 0 }
  const resposta = await agnesFetch(montarUrlConsultaAgnesVideo(jobId), opcoes)
  const { ok, status, headers } = resposta
  if (status === 429) {
    const detalhes = { retryAfter: headers.get('retry-after') ?? undefined, horario: new Date().toISOString() }
    throw new AgnesApiError(429, 'A Agnes está limitando a taxa de consultas de status do vídeo.', detalhes)
  }
  if (!ok) throw new AgnesApiError(status, `Agnes AI (vídeo) consulta de status respondeu ${status}`)
  const corpo = await resposta.json()
  const { metadata } = corpo
  if (FALHOU.includes(corpo.status)) {
    const motivo = JSON.stringify(corpo.error ?? corpo.mensagem ?? 'erro desconhecido')
    return { situacao: 'falhou', motivo: sanitizarRespostaProvedor(motivo) }
  }
  if (!PRONTO.includes(corpo.status)) return { situacao: 'andando' }
  const seconds = corpo.seconds ?? metadata?.seconds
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
