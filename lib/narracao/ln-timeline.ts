import { tempoSrt } from '@/comum/srt'
import { arredondar } from '@/comum/texto'
import { emSegundos, linhaDaTabela, REGUA } from './ln-relatorio'

export interface CenaTimelineLN {
  sceneNumber: number
  narrationText: string
  estimatedDurationMs: number
  /** How long the scene's sound is: by it the scenes follow each other. */
  actualNarrationDurationMs: number
  targetAnimationDurationMs: number
  audioPath: string
  imagePath: string
  baseAnimationPath: string
  finalAnimationPath: string
  syncStatus: string
  syncMethod: string
  syncDifferenceMs: number
}

type CenaNoTempo = CenaTimelineLN & { sceneStartMs: number; sceneEndMs: number }

export interface TimelineLN {
  totalDurationMs: number
  cenas: CenaNoTempo[]
}

export function gerarTimelineLN(cenas: CenaTimelineLN[]): TimelineLN {
  let totalDurationMs = 0
  const noTempo = cenas.map((cena) => {
    const sceneStartMs = totalDurationMs
    totalDurationMs += cena.actualNarrationDurationMs
    return { ...cena, sceneStartMs, sceneEndMs: totalDurationMs }
  })
  return { totalDurationMs, cenas: noTempo }
}

const segundos = (ms: number): number => arredondar(ms / 1000, 3)

export const timelineParaJSON = ({ totalDurationMs, cenas }: TimelineLN) => ({
  geradoEm: new Date().toISOString(),
  totalDurationMs,
  totalDurationSec: segundos(totalDurationMs),
  cenas: cenas.map((cena) => ({
    sceneNumber: cena.sceneNumber,
    narrationText: cena.narrationText,
    estimatedDurationMs: cena.estimatedDurationMs,
    actualNarrationDurationMs: cena.actualNarrationDurationMs,
    targetAnimationDurationMs: cena.targetAnimationDurationMs,
    sceneStartMs: cena.sceneStartMs,
    sceneEndMs: cena.sceneEndMs,
    sceneStartSec: segundos(cena.sceneStartMs),
    sceneEndSec: segundos(cena.sceneEndMs),
    audioPath: cena.audioPath,
    imagePath: cena.imagePath,
    baseAnimationPath: cena.baseAnimationPath,
    finalAnimationPath: cena.finalAnimationPath,
    syncStatus: cena.syncStatus,
    syncMethod: cena.syncMethod,
    syncDifferenceMs: cena.syncDifferenceMs,
  })),
})

/** One subtitle for each scene, in its own words; only a blank line inside would end it too early. */
export const timelineParaSRT = ({ cenas }: TimelineLN): string =>
  cenas
    .map(({ sceneStartMs, sceneEndMs, narrationText }, i) => {
      const tempos = `${tempoSrt(sceneStartMs / 1000)} --> ${tempoSrt(sceneEndMs / 1000)}`
      return `${i + 1}\n${tempos}\n${narrationText.replace(/\n\s*\n/g, '\n')}\n`
    })
    .join('\n')

const COLUNAS = [6, 10, 10, 10, 10, 16]

export function gerarRelatorioSyncLN({ totalDurationMs, cenas }: TimelineLN): string {
  const sincronizadas = cenas.filter(({ syncStatus }) => syncStatus === 'synced').length
  const faltam = cenas.length - sincronizadas
  return [
    '=== Relatório de Sincronização — Lunedra ===',
    `Duração total: ${emSegundos(totalDurationMs, 3)}`,
    `Cenas: ${cenas.length}`,
    '',
    linhaDaTabela(COLUNAS, ['Cena', 'Estimado', 'Real', 'Final', 'Diff(ms)', 'Método', 'Status']),
    REGUA,
    ...cenas.map((cena) =>
      linhaDaTabela(COLUNAS, [
        `${cena.sceneNumber}`,
        emSegundos(cena.estimatedDurationMs),
        emSegundos(cena.actualNarrationDurationMs),
        emSegundos(cena.targetAnimationDurationMs),
        cena.syncDifferenceMs.toFixed(0),
        cena.syncMethod,
        cena.syncStatus === 'synced' ? '✅ Sincronizado' : '❌ Reprocessar',
      ]),
    ),
    '',
    `Resultado: ${sincronizadas}/${cenas.length} cenas sincronizadas`,
    faltam
      ? `⚠️  ${faltam} cena(s) precisam reprocessamento`
      : '✅ Todas as cenas sincronizadas dentro da tolerância de 100 ms',
  ].join('\n')
}
