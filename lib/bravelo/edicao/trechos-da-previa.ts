import type { SegmentoPrevia } from '@/comum/contratos/bravelo'
import { type CenaCanonica, falaDaCena, type ProjetoCanonico } from './projeto'

const EM_VOLTA_MS = 6000
const MINIMO_MS = 4000

const entre = (valor: number, min: number, max: number) => Math.min(max, Math.max(min, valor))

const contem = ({ inicioMs, fimMs }: SegmentoPrevia, tMs: number) => inicioMs <= tMs && tMs < fimMs

/** The moments that show what an episode will be: its opening, its middle, its strongest scene and its end. */
export function escolherSegmentosPrevia(cenas: CenaCanonica[], totalMs: number): SegmentoPrevia[] {
  if (!cenas.length || !(totalMs > 0)) return []
  const abertura = Math.min(totalMs, entre(totalMs * 0.3, 35_000, 45_000))
  const fechamento = Math.max(abertura, totalMs - entre(totalMs * 0.1, 10_000, 20_000))
  const segmentos: SegmentoPrevia[] = [{ label: 'abertura', inicioMs: 0, fimMs: abertura }]
  const emVoltaDe = (label: SegmentoPrevia['label'], meioMs: number) => {
    const inicioMs = Math.max(abertura, meioMs - EM_VOLTA_MS)
    const fimMs = Math.min(fechamento, meioMs + EM_VOLTA_MS)
    const livre = segmentos.every((outro) => fimMs <= outro.inicioMs || outro.fimMs <= inicioMs)
    if (fimMs - inicioMs >= MINIMO_MS && livre) segmentos.push({ label, inicioMs, fimMs })
  }
  emVoltaDe('meio', totalMs / 2)

  const restantes = cenas
    .map((cena) => ({ intensidade: cena.intensity, meioMs: falaDaCena(cena).meioMs }))
    .filter(({ meioMs }) => !segmentos.some((segmento) => contem(segmento, meioMs)))
  const maxima = Math.max(...restantes.map(({ intensidade }) => intensidade))
  const forte = restantes.find(({ intensidade }) => intensidade === maxima)
  if (forte) emVoltaDe('revelacao', forte.meioMs)

  if (fechamento < totalMs) segmentos.push({ label: 'encerramento', inicioMs: fechamento, fimMs: totalMs })
  return segmentos.sort((a, b) => a.inicioMs - b.inicioMs)
}

/** The words of these stretches, on the clock of the narration that is cut down to them. */
function moverPalavras(palavras: ProjetoCanonico['narrationAlignment'], segmentos: SegmentoPrevia[]) {
  let relogio = 0
  return segmentos.flatMap((segmento) => {
    const { inicioMs, fimMs } = segmento
    const atraso = relogio - inicioMs
    relogio += fimMs - inicioMs
    return palavras
      .filter(({ startMs, endMs }) => contem(segmento, (startMs + endMs) / 2))
      .map(({ word, startMs, endMs }) => ({
        word,
        startMs: Math.max(startMs, inicioMs) + atraso,
        endMs: Math.min(endMs, fimMs) + atraso,
      }))
  })
}

/** The episode with only the scenes of these stretches, each of which then runs from its first scene to its last. */
export function montarProjetoPrevia(
  projeto: ProjetoCanonico,
  janelas: SegmentoPrevia[],
): { projeto: ProjetoCanonico; segmentos: SegmentoPrevia[] } {
  const partes = janelas
    .map((janela) => ({
      label: janela.label,
      cenas: projeto.scenes.filter((cena) => contem(janela, falaDaCena(cena).meioMs)),
    }))
    .filter(({ cenas }) => cenas.length)
  const segmentos = partes.map(({ label, cenas }) => {
    const falas = cenas.map(falaDaCena)
    return {
      label,
      inicioMs: Math.min(...falas.map(({ inicioMs }) => inicioMs)),
      fimMs: Math.max(...falas.map(({ fimMs }) => fimMs)),
    }
  })
  const scenes = partes.flatMap(({ cenas }) => cenas).map((cena, i) => ({ ...cena, order: i + 1 }))
  return {
    segmentos,
    projeto: {
      ...projeto,
      scenes,
      narrationAlignment: moverPalavras(projeto.narrationAlignment, segmentos),
      durationMs: scenes.reduce((soma, { durationMs }) => soma + durationMs, 0),
      assets: { totalImages: scenes.filter(({ imagePath }) => imagePath).length, totalClips: 0 },
    },
  }
}
