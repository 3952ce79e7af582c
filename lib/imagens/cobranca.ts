import { esperar } from '@/lib/base/com-limite'
import { fetchComTimeout } from '@/lib/base/fetch-com-timeout'
import { decodificarInteira } from './validar'

const DOWNLOADS = 3
const LIMITE_DOWNLOAD_MS = 60_000

/** Marks a failure after which a paid engine may have made and charged the image that did not arrive. */
export const comCobranca = <E extends Error>(erro: E): E => Object.assign(erro, { talvezCobrada: true })

export const talvezCobrada = (erro: unknown): boolean =>
  (erro as { talvezCobrada?: boolean } | null)?.talvezCobrada === true

/**
 * Fetches an image that a service has made and charged for. A copy that does not arrive whole is fetched again;
 * the image itself is never ordered a second time.
 */
export async function baixarImagemPaga(url: string, falhaDe: (status?: number) => Error): Promise<Buffer> {
  let falha = falhaDe()
  for (let vez = 1; vez <= DOWNLOADS; vez++) {
    if (vez > 1) await esperar(1_000 * vez)
    try {
      const resposta = await fetchComTimeout(url, {}, LIMITE_DOWNLOAD_MS)
      falha = falhaDe(resposta.status)
      if (!resposta.ok) continue
      const bytes = Buffer.from(await resposta.arrayBuffer())
      await decodificarInteira(bytes)
      return bytes
    } catch (erro) {
      falha.cause = erro
    }
  }
  throw comCobranca(falha)
}
