import { readFile, stat } from 'node:fs/promises'
import path from 'node:path'
import { escreverJsonAtomico, lerJsonSeguro } from '@/lib/base/json'
import { sha256 } from '@/lib/base/sha'
import { obterR2AccessKeyId, obterR2SecretAccessKey } from '@/lib/secrets/config-usuario'
import { diretorioDadosApp } from '@/lib/storage/paths'
import type { ImagemAPublicar, TempUploadContext, TempUploader, TempUploadState } from './armazenamento'
import { loadTempUploadConfig } from './config'
import { safePathSegment, sanitizeUploadError } from './endereco'
import { genericEndpointTempUploader } from './endpoint-generico'
import { r2TempUploader } from './r2'

/** The place that the user has set up, or null. */
export async function createConfiguredUploader(): Promise<TempUploader | null> {
  const config = await loadTempUploadConfig()
  if (config.provider === 'generic-http-endpoint') return genericEndpointTempUploader(config.genericEndpoint)
  if (config.provider !== 'cloudflare-r2') return null
  const [accessKeyId, secretAccessKey] = await Promise.all([obterR2AccessKeyId(), obterR2SecretAccessKey()])
  return accessKeyId && secretAccessKey ? r2TempUploader(config, { accessKeyId, secretAccessKey }) : null
}

function arquivoDe({ projectSlug, batchId, itemId }: TempUploadContext): string {
  const [projeto = '', lote = '', item = ''] = [projectSlug, batchId, itemId].map(safePathSegment)
  return path.join(diretorioDadosApp(), 'agnes-temp-uploads', projeto, lote, `${item}.json`)
}

const lerEstado = (contexto: TempUploadContext) => lerJsonSeguro<TempUploadState | null>(arquivoDe(contexto), null)

async function guardar(estado: TempUploadState): Promise<TempUploadState> {
  await escreverJsonAtomico(arquivoDe(estado), estado)
  return estado
}

const MAIOR_IMAGEM = 25 * 2 ** 20

async function lerImagem(caminho: string): Promise<ImagemAPublicar> {
  const estado = await stat(caminho).catch(() => null)
  if (!estado?.isFile() || !estado.size || estado.size > MAIOR_IMAGEM) {
    throw new Error('Imagem vazia ou acima do limite de 25 MB.')
  }
  const bytes = await readFile(caminho)
  return { nome: path.basename(caminho), bytes, checksum: sha256(bytes) }
}

/** The service may fetch the picture some minutes after it was ordered. */
const FOLGA_MS = 300_000

const serveAinda = (estado: TempUploadState, checksum: string): boolean =>
  estado.uploadStatus === 'url_ready' &&
  estado.checksum === checksum &&
  Boolean(estado.inputUrl) &&
  Date.parse(estado.expiresAt ?? '') > Date.now() + FOLGA_MS

/** Publishes a picture and gives the address at which the service can read it. */
export async function prepareImageUrl(
  uploader: TempUploader,
  caminho: string,
  contexto: TempUploadContext,
): Promise<TempUploadState> {
  const imagem = await lerImagem(caminho)
  const anterior = await lerEstado(contexto)
  if (anterior && serveAinda(anterior, imagem.checksum)) return anterior
  const enviada = await guardar(await uploader.uploadImage(imagem, contexto, anterior ?? undefined))
  try {
    return await guardar(await uploader.createReadableUrl(enviada))
  } catch (erro) {
    if (enviada.uploadedAt !== anterior?.uploadedAt) throw erro
    // What was taken for uploaded is gone from there, or its address has expired.
    const outra = await guardar(await uploader.uploadImage(imagem, contexto))
    return guardar(await uploader.createReadableUrl(outra))
  }
}

/** What a job that used a picture reports at its end. */
export interface CleanupConditions {
  jobStatus: string
  urlResultadoObtida: boolean
  originalBaixado: boolean
  originalNaoVazio: boolean
  normalizacaoConcluida: boolean
  normalizadoValidado: boolean
  checkpointConclusivoPersistido: boolean
  videoIdPreservado: boolean
}

type Limpeza = NonNullable<TempUploadState['cleanup']>

/** What the state of the cleaning is after a job has ended, before anything is deleted. */
function julgarLimpeza(atual: Limpeza | undefined, { jobStatus, ...fatos }: CleanupConditions): Limpeza {
  const pronta = jobStatus === 'completed' && Object.values(fatos).every(Boolean)
  if (pronta && (atual?.estado === 'cleanup_pending' || atual?.estado === 'cleanup_failed')) return atual
  return { estado: pronta ? 'cleanup_pending' : 'cleanup_not_ready', tentativas: atual?.tentativas ?? 0 }
}

async function limpar(uploader: TempUploader, estado: TempUploadState, anterior: Limpeza): Promise<TempUploadState> {
  const tentativa = { tentativas: anterior.tentativas + 1, ultimaTentativaEm: new Date().toISOString() }
  const { ultimoErro } = anterior
  await guardar({
    ...estado,
    cleanup: { ...tentativa, ...(ultimoErro && { ultimoErro }), estado: 'cleanup_processing' },
  })
  try {
    await uploader.deleteTemporaryObject(estado)
  } catch (erro) {
    const falha = { ...tentativa, estado: 'cleanup_failed', ultimoErro: sanitizeUploadError(erro) } as const
    return guardar({ ...estado, cleanup: falha })
  }
  const { inputUrl: _, expiresAt: __, ...resto } = estado
  const removidoEm = new Date().toISOString()
  return guardar({
    ...resto,
    uploadStatus: 'cleaned',
    cleanup: { ...tentativa, estado: 'cleanup_completed', removidoEm },
  })
}

/** Withdraws a published picture once the clip that was made of it is safe. */
export async function executarCleanupAposConclusao(
  contexto: TempUploadContext,
  condicoes: CleanupConditions,
): Promise<TempUploadState | null> {
  const estado = await lerEstado(contexto)
  const anterior = estado?.cleanup
  if (!estado || anterior?.estado === 'cleanup_completed' || anterior?.estado === 'cleanup_processing') return estado
  const cleanup = julgarLimpeza(anterior, condicoes)
  const julgado = cleanup === anterior ? estado : await guardar({ ...estado, cleanup })
  const uploader = cleanup.estado === 'cleanup_pending' ? await createConfiguredUploader() : null
  return uploader ? limpar(uploader, julgado, cleanup) : julgado
}
