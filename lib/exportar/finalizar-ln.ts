import path from 'node:path'
import type { AlinhamentoCenaLN } from '@/comum/contratos/historia-longa'
import type { Cena, Episodio } from '@/comum/episodio'
import { gerarSRT } from '@/comum/srt'
import { arredondar } from '@/comum/texto'
import { mapearComLimite } from '@/lib/base/mapear-com-limite'
import { probeContainerDurationMs } from '@/lib/ffmpeg/duracao'
import { duracaoOuvidaMs } from '@/lib/narracao/duracao-do-som'
import { caminhoDoSom } from '@/lib/narracao/ln-sons'
import { TOLERANCIA_LN_MS } from '@/lib/narracao/ln-sync'
import {
  type CenaTimelineLN,
  gerarRelatorioSyncLN,
  gerarTimelineLN,
  timelineParaJSON,
  timelineParaSRT,
} from '@/lib/narracao/ln-timeline'
import { nomeCenaLN, nomeDoClipeLN } from '@/lib/storage/arquivos-do-projeto'
import { pastaProjeto } from '@/lib/storage/pasta-projeto'

const estimativaMs = ({ estimatedDurationSec, inicioSeg, fimSeg }: Cena): number =>
  Math.round((estimatedDurationSec ?? fimSeg - inicioSeg) * 1000)

/** Tells each scene where it lies in the narration. */
export const comAlinhamento = (episodio: Episodio, alinhadas: AlinhamentoCenaLN[]): Episodio => ({
  ...episodio,
  cenas: episodio.cenas.map((cena) => {
    const alinhada = alinhadas.find(({ sceneNumber }) => sceneNumber === cena.numero)
    if (!alinhada) return cena
    const { sceneNumber: _, erro: __, ...lugar } = alinhada
    return { ...cena, lnSyncData: { estimatedDurationMs: estimativaMs(cena), ...lugar } }
  }),
})

/** How far the clip of a scene is from its sound, or what is on record where there is no clip. */
async function sincronia({ lnSyncData = {} }: Cena, clipe: string, somMs: number | undefined) {
  const { syncStatus = 'pending', syncMethod = 'original', syncDifferenceMs = 0 } = lnSyncData
  const clipeMs = somMs && (await probeContainerDurationMs(clipe).catch(() => 0))
  if (!somMs || !clipeMs) return { syncStatus, syncMethod, syncDifferenceMs }
  const diferenca = Math.abs(clipeMs - somMs)
  const situacao = diferenca <= TOLERANCIA_LN_MS ? 'synced' : 'needs_reprocess'
  return { syncStatus: situacao, syncMethod, syncDifferenceMs: diferenca }
}

async function cenaNaTimeline(pasta: string, cena: Cena): Promise<CenaTimelineLN> {
  const nome = nomeCenaLN(cena.numero)
  const audioPath = caminhoDoSom(pasta, cena.numero)
  const finalAnimationPath = path.join(pasta, 'animacoes', nomeDoClipeLN(cena.numero))
  const ouvidaMs = await duracaoOuvidaMs(audioPath)
  const somMs = ouvidaMs && Math.round(ouvidaMs)
  const estimatedDurationMs = estimativaMs(cena)
  const duracaoMs = somMs ?? cena.lnSyncData?.actualNarrationDurationMs ?? estimatedDurationMs
  return {
    sceneNumber: cena.numero,
    narrationText: cena.narracao,
    estimatedDurationMs,
    actualNarrationDurationMs: duracaoMs,
    targetAnimationDurationMs: duracaoMs,
    audioPath,
    imagePath: path.join(pasta, 'imagens', `${nome}.jpg`),
    baseAnimationPath: path.join(pasta, 'animacoes', `${nome}_base.mp4`),
    finalAnimationPath,
    ...(await sincronia(cena, finalAnimationPath, somMs)),
  }
}

/** The texts by which a long story's scenes are joined outside, each with the name of its file. */
export async function descreverHistoriaLonga(slug: string, { cenas }: Episodio): Promise<Record<string, string>> {
  const pasta = pastaProjeto(slug)
  const timeline = gerarTimelineLN(await mapearComLimite(cenas, 8, (cena) => cenaNaTimeline(pasta, cena)))
  return {
    'scenes_timeline.json': JSON.stringify(timelineParaJSON(timeline), null, 2),
    'scenes_timeline.srt': timelineParaSRT(timeline),
    'sync_report.txt': gerarRelatorioSyncLN(timeline),
  }
}

/** How long a scene is in the list of clips. */
export const segundosDaCenaLN = (
  { numero, lnSyncData, inicioSeg, fimSeg }: Cena,
  sons: Map<number, number>,
): number => {
  const narradaMs = lnSyncData?.actualNarrationDurationMs
  const segundos = sons.get(numero) ?? (narradaMs === undefined ? undefined : narradaMs / 1000)
  return segundos === undefined ? Math.max(1, arredondar(fimSeg - inicioSeg, 2)) : arredondar(segundos, 3)
}

/** Subtitles that lie on the sounds of the scenes, which follow each other. */
export function legendaDosSons({ cenas }: Episodio, sons: Map<number, number>): string {
  let fimSeg = 0
  return gerarSRT(
    cenas.map((cena) => {
      const inicioSeg = fimSeg
      fimSeg += segundosDaCenaLN(cena, sons)
      return { inicioSeg, fimSeg, narracao: cena.narracao }
    }),
  )
}
