import { comoRegistro, comoTexto } from '@/comum/registro'
import { fetchComTimeout } from '@/lib/base/fetch-com-timeout'
import { type ImagemAPublicar, LIMITE_DO_PEDIDO_MS, type TempUploadContext, type TempUploader } from './armazenamento'
import { safePathSegment, validateTempUrl, verifyReadableUrl } from './endereco'

async function enviar(endereco: URL, { nome, bytes }: ImagemAPublicar, contexto: TempUploadContext) {
  const body = new FormData()
  body.set('file', new Blob([new Uint8Array(bytes)]), nome)
  body.set('context', JSON.stringify(contexto))
  const pedido: RequestInit = { method: 'POST', body, redirect: 'manual' }
  const resposta = await fetchComTimeout(endereco.href, pedido, LIMITE_DO_PEDIDO_MS)
  const { ok, status, headers } = resposta
  if (status >= 300 && status < 400) throw new Error('Redirecionamento não permitido no endpoint de upload.')
  if (!ok || !/^application\/json/i.test(headers.get('content-type') ?? '')) {
    throw new Error(`Endpoint temporário respondeu ${status}.`)
  }
  const { url, objectId, expiresAt } = comoRegistro(await resposta.json().catch(() => null))
  if (typeof url !== 'string') throw new Error('Resposta JSON do endpoint inválida.')
  validateTempUrl(url)
  return { url, objectId: comoTexto(objectId), expiresAt: comoTexto(expiresAt) }
}

/** A server of the user's, which answers the public address of what it gets. */
export const genericEndpointTempUploader = (endereco = ''): TempUploader => ({
  async testConnection() {
    try {
      validateTempUrl(endereco)
    } catch (cause) {
      throw new Error('Endpoint HTTP temporário não configurado.', { cause })
    }
  },

  async uploadImage(imagem, contexto, anterior) {
    const { checksum } = imagem
    if (anterior?.checksum === checksum && anterior.inputUrl) return anterior
    const { url, objectId, expiresAt } = await enviar(validateTempUrl(endereco), imagem, contexto)
    return {
      ...contexto,
      provider: 'generic-http-endpoint',
      objectKey: safePathSegment(objectId || checksum),
      checksum,
      inputUrl: url,
      ...(expiresAt && { expiresAt }),
      uploadedAt: new Date().toISOString(),
      uploadStatus: 'uploaded',
    }
  },

  async createReadableUrl(estado) {
    if (!estado.inputUrl) throw new Error('Endpoint não retornou URL.')
    await verifyReadableUrl(estado.inputUrl)
    return { ...estado, uploadStatus: 'url_ready' }
  },

  async deleteTemporaryObject() {}, // the server's own affair
})
