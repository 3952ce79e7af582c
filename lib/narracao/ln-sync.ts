import { copyFile } from 'node:fs/promises'
import path from 'node:path'
import { ALTURA, FPS, LARGURA } from '@/comum/constantes'
import type { ResultadoSincronizacaoLN } from '@/comum/contratos/historia-longa'
import { comoRegistro, comoTexto } from '@/comum/registro'
import { ErroApp, ehErroApp, mensagemDe } from '@/lib/base/erro-app'
import { dentroDaPasta, descartar, trocarArquivo } from '@/lib/base/pastas'
import { emFila } from '@/lib/base/processo-global'
import { medirDuracaoAudioMs, probeContainerDurationMs } from '@/lib/ffmpeg/duracao'
import { executarFfmpeg } from '@/lib/ffmpeg/executar'
import { normalizeClipToExactFrames } from '@/lib/ffmpeg/normalizar-clipes'
import { nomeDoClipeLN } from '@/lib/storage/arquivos-do-projeto'
import { pastaProjeto } from '@/lib/storage/pasta-projeto'
import { numeroDaCena } from './ln-sons'

/** A picture may lie this far beside its sound, either way. */
export const TOLERANCIA_LN_MS = 100

/** What the loop is longer than its sound, so that the cut finds enough. */
const SOBRA_MS = 200

async function medirClipeMs(clipe: string): Promise<number> {
  const duracaoMs = await probeContainerDurationMs(clipe)
  if (duracaoMs > 0) return duracaoMs
  throw new Error(`ffprobe: duração inválida para ${clipe}`)
}

const repetir = (clipe: string, duracaoMs: number, saida: string): Promise<unknown> =>
  trocarArquivo(saida, (temporario) =>
    executarFfmpeg([
      ...['-y', '-stream_loop', '-1', '-i', clipe, '-t', (duracaoMs / 1000).toFixed(3)],
      ...['-c:v', 'libx264', '-crf', '16', '-preset', 'fast', '-pix_fmt', 'yuv420p', '-r', `${FPS}`],
      ...['-vf', `scale=${LARGURA}:${ALTURA}:flags=lanczos`, '-movflags', '+faststart', temporario],
    ]),
  )

const cortar = (clipe: string, duracaoMs: number, saida: string): Promise<unknown> =>
  normalizeClipToExactFrames(clipe, Math.max(1, Math.round((duracaoMs * FPS) / 1000)), saida)

async function ajustar(clipe: string, somMs: number, saida: string): Promise<ResultadoSincronizacaoLN['method']> {
  const clipeMs = await medirClipeMs(clipe)
  if (Math.abs(clipeMs - somMs) <= TOLERANCIA_LN_MS) {
    await trocarArquivo(saida, (temporario) => copyFile(clipe, temporario))
    return 'original'
  }
  if (clipeMs > somMs) {
    await cortar(clipe, somMs, saida)
    return 'cut'
  }
  const { dir, name, ext } = path.parse(saida)
  const emLoop = path.join(dir, `${name}_loop_tmp${ext}`)
  try {
    await repetir(clipe, somMs + SOBRA_MS, emLoop)
    await cortar(emLoop, somMs, saida)
  } finally {
    await descartar(emLoop)
  }
  return 'cut_after_loop'
}

/** Makes a clip as long as the sound of its scene: a longer one is cut, a shorter one begins again. */
export const sincronizarClipeLN = (clipe: string, som: string, saida: string): Promise<ResultadoSincronizacaoLN> =>
  emFila(`sincronizar:${saida}`, async () => {
    const somMs = await medirDuracaoAudioMs(som)
    const method = await ajustar(clipe, somMs, saida)
    const duracaoFinalMs = await medirClipeMs(saida)
    const diffMs = Math.abs(duracaoFinalMs - somMs)
    const syncStatus = diffMs <= TOLERANCIA_LN_MS ? 'synced' : 'needs_reprocess'
    return { finalPath: saida, duracaoFinalMs, method, diffMs, syncStatus }
  })

export async function responderSincronizarCena(corpo: unknown) {
  const { slug: pedido, numeroCena, audioCaminho, animacaoCaminho } = comoRegistro(corpo)
  const [slug, som, clipe] = [pedido, audioCaminho, animacaoCaminho].map(comoTexto) as [string, string, string]
  const numero = numeroDaCena(numeroCena)
  if (!slug || !numero || !som || !clipe) {
    throw new ErroApp(400, 'Campos obrigatórios: slug, numeroCena, audioCaminho, animacaoCaminho.')
  }
  try {
    const pasta = pastaProjeto(slug)
    const noProjeto = (caminho: string) => {
      const completo = path.resolve(pasta, caminho)
      if (dentroDaPasta(pasta, completo)) return completo
      throw new ErroApp(400, 'O arquivo precisa estar dentro da pasta do projeto.')
    }
    const saida = path.join(pasta, 'animacoes', nomeDoClipeLN(numero))
    return { ok: true as const, ...(await sincronizarClipeLN(noProjeto(clipe), noProjeto(som), saida)) }
  } catch (erro) {
    if (ehErroApp(erro)) throw erro
    throw new ErroApp(500, mensagemDe(erro) || 'Erro ao sincronizar cena.', { cause: erro })
  }
}
