import { writeFile } from 'node:fs/promises'
import { AgnesApiError, agnesFetch } from '@/lib/agnes/cliente'
import { buscarHospedado } from '@/lib/base/buscar-hospedado'
import { comLimite } from '@/lib/base/com-limite'
import { trocarArquivo } from '@/lib/base/pastas'
import { originalDe } from '@/lib/storage/arquivos-do-projeto'
import { type Ajuste, ajustarOriginal } from './clipe-pago'

const LIMITE_MS = 60_000
const LIMITE_DO_ARQUIVO_MS = 600_000

/** An MP4 file says so from its fifth byte on. */
const ehMp4 = (bytes: Buffer): boolean => bytes.length >= 12 && bytes.toString('latin1', 4, 8) === 'ftyp'

async function pedirArquivo(jobId: string, endereco?: string): Promise<Response> {
  const caminho = `/videos/${encodeURIComponent(jobId)}/content`
  const resposta = await agnesFetch(caminho, { timeoutMs: LIMITE_MS, retries: 0 })
  if (resposta.ok) return resposta
  await resposta.body?.cancel()
  if (!endereco) {
    throw new AgnesApiError(
      null,
      'Agnes AI (vídeo) concluiu mas não foi possível baixar o arquivo (nem /content nem metadata.url).',
    )
  }
  const outra = await buscarHospedado(endereco)
  if (!outra.ok) throw new AgnesApiError(outra.status, `Falha ao baixar vídeo da Agnes AI: ${outra.status}`)
  return outra
}

/** Fetches a finished clip. What is no video replaces nothing. */
async function baixar(jobId: string, destino: string, endereco?: string): Promise<void> {
  const resposta = await pedirArquivo(jobId, endereco)
  const demora = 'A Agnes demorou demais para entregar o vídeo pronto.'
  const bytes = Buffer.from(await comLimite(() => resposta.arrayBuffer(), LIMITE_DO_ARQUIVO_MS, demora))
  if (!ehMp4(bytes)) throw new AgnesApiError(null, 'A Agnes retornou um arquivo que não é um vídeo MP4 válido.')
  await trocarArquivo(destino, (temporario) => writeFile(temporario, bytes, { flush: true }))
}

interface Pedido extends Omit<Ajuste, 'original'> {
  jobId: string
  /** Where the file lies if the service itself does not hand it out. */
  endereco?: string
}

/** Brings a finished clip home. The original stays beside it. */
export async function receberClipeAgnes({ jobId, endereco, ...ajuste }: Pedido): Promise<void> {
  const original = originalDe(ajuste.saida, 'agnes')
  await baixar(jobId, original, endereco)
  await ajustarOriginal({ original, ...ajuste })
}
