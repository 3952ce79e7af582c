/*
 * Puts finished clips into the export folder under names that tell scene and time, and writes the
 * narration, `timeline.json` and `legenda.srt` beside them. Films of earlier clips are put away
 * first, but only if a clip really has to move. At the end the clips' total length is held against
 * the narration, and too great a difference fails the export.
 */
import { copyFile, writeFile } from 'node:fs/promises'
import path from 'node:path'
import { gerarSRTGenerico } from '@/comum/srt'
import { escreverJsonAtomico } from '@/lib/base/json'
import { darNome, trocarArquivo } from '@/lib/base/pastas'
import { criarPasta } from '@/lib/base/pastas-do-pedido'
import { medirDuracaoAudioMs } from '@/lib/ffmpeg/duracao'
import { type ClipeCenaBRV, MOVIMENTOS_KEN_BURNS, numeroDaCena } from './clipes'
import { guardarAnteriores } from './filmes-anteriores'

/** `timeline.json`: a row for each clip, in the order of the scenes. Times are seconds of the narration. */
export type TimelineClipesBRV = {
  cena: number
  arquivo: string
  inicio: number
  fim: number
  duracao: number
  movimentoKenBurns: string
  texto: string
}[]

export interface ResultadoExportacaoClipes {
  pastaClipes: string
  audioExportado: string
  timelinePath: string
  srtPath: string
  clipes: string[]
}

/** 01-02-05 */
export function formatarHMS(segundos: number): string {
  // Each part is rounded down, so 3725.9 seconds give 1, 2 and 5.
  const partes = [segundos / 3600, (segundos % 3600) / 60, segundos % 60]
  return partes.map((parte) => String(Math.floor(parte)).padStart(2, '0')).join('-')
}

/** The name under which a scene's clip is exported. */
export const nomeDoClipe = (indice: number, { inicio, fim }: { inicio: number; fim: number }): string =>
  `cena_${numeroDaCena(indice)}_${formatarHMS(inicio)}_${formatarHMS(fim)}.mp4`

/**
 * Goes by the pattern of `nomeDoClipe`, so films such as `video_final.mp4` in the same folder are
 * not counted. The two must change together.
 */
export const contarClipes = (exportados: string[]): number =>
  exportados.filter((nome) => /^cena_\d+_.*\.mp4$/.test(nome)).length

const TOLERANCIA_MS = 50

async function conferirCobertura(clipes: ClipeCenaBRV[], audio: string): Promise<number> {
  // Each scene is rounded to whole milliseconds before adding, which keeps floating-point
  // remainders such as those of `fim - inicio` out of the sum.
  const soma = clipes.reduce((total, { duracao }) => total + Math.round(duracao * 1000), 0)
  const audioMs = await medirDuracaoAudioMs(audio)
  const diferenca = Math.abs(soma - audioMs)
  if (diferenca <= TOLERANCIA_MS) return diferenca
  throw new Error(
    `[exportarClipesETimeline] Cobertura incompleta: soma dos clipes exportados (${soma}ms) difere da duração do áudio completo (${audioMs}ms) em ${diferenca}ms (tolerância ${TOLERANCIA_MS}ms).`,
  )
}

/** Lays the clips under their names into the export folder, with all that an editing program wants beside them. */
export async function exportarClipesETimeline(
  clipes: ClipeCenaBRV[],
  audio: string,
  pasta: string,
): Promise<ResultadoExportacaoClipes> {
  await criarPasta(pasta)
  const exportados = clipes.map((clipe, i) => ({ ...clipe, destino: path.join(pasta, nomeDoClipe(i, clipe)) }))
  // A clip that was reused from the export folder already lies at its destination. If that holds
  // for all of them, nothing is put away and an existing film stays valid.
  const novos = exportados.filter(({ clipePath, destino }) => path.resolve(clipePath) !== path.resolve(destino))
  if (novos.length) {
    // Must come before the clips are moved in. It is given the paths of all clips, not just the
    // new ones, because some of them may lie in this very folder.
    await guardarAnteriores(
      pasta,
      clipes.map(({ clipePath }) => clipePath),
    )
  }
  for (const { clipePath, destino } of novos) await darNome(clipePath, destino)

  const audioExportado = path.join(pasta, path.basename(audio))
  await trocarArquivo(audioExportado, (temporario) => copyFile(audio, temporario))
  const timelinePath = path.join(pasta, 'timeline.json')
  const timeline: TimelineClipesBRV = exportados.map(({ destino, inicio, fim, duracao, texto, ...clipe }, i) => {
    // The clip carries the move's number; the timeline shows its name, for example 'zoom-in' for
    // 0.
    const movimentoKenBurns = MOVIMENTOS_KEN_BURNS[clipe.movimentoKenBurns] as string
    return { cena: i + 1, arquivo: path.basename(destino), inicio, fim, duracao, movimentoKenBurns, texto }
  })
  await escreverJsonAtomico(timelinePath, timeline)
  const srtPath = path.join(pasta, 'legenda.srt')
  const srt = gerarSRTGenerico(clipes.map(({ inicio, fim, texto }) => ({ inicioSeg: inicio, fimSeg: fim, texto })))
  await trocarArquivo(srtPath, (temporario) => writeFile(temporario, srt))

  // By now everything is written, so a failure here leaves the files in place, where
  // `acharClipesProntos` can find the clips again.
  const diferenca = await conferirCobertura(clipes, audio)
  console.log(
    `[audio-first] ETAPA 7 — ${clipes.length} clipe(s) em ${pasta}, diferença de ${diferenca}ms para o áudio.`,
  )
  return { pastaClipes: pasta, audioExportado, timelinePath, srtPath, clipes: exportados.map(({ destino }) => destino) }
}
