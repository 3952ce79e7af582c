import type { Cena } from '@/comum/episodio'
import type { TempoFalado } from '@/lib/narracao/ler-alinhamento'
import { lerAlinhamentoFalado } from '@/lib/narracao/word-timings'
import { carregarProjeto } from '@/lib/storage/projetos'

/** The shortest part of an effect that is worth hearing: its attack. */
export const SFX_DURACAO_MINIMA_ATAQUE_MS = 150
/** Silence between an effect that is cut short and the next word. */
export const SFX_MARGEM_DEPOIS_CORTE_MS = 80
/** The same after an effect that is played whole. */
export const SFX_MARGEM_DEPOIS_MS = 350
/** Silence between a word and the effect after it. */
export const SFX_MARGEM_ANTES_MS = 250

const ABERTURA_MS = 30_000
const MENOR_DISTANCIA_MS = 60_000
/** The kinds of effects, which take turns. */
const TIPOS = ['whoosh', 'impacto'] as const

/** A cut of the picture in a pause of the narration, on whose clock all its times are. */
export interface CandidatoSfx {
  tipo: (typeof TIPOS)[number]
  /** Where an effect may begin that fits behind the cut. */
  atMs: number
  motivo: string
  palavraAntesFimMs: number | null
  palavraDepoisInicioMs: number | null
}

/** When each shot of a scene begins. */
export function iniciosDasTomadas({ inicioSeg, fimSeg, tomadas }: Cena): number[] {
  let t = inicioSeg
  return tomadas.map(({ durationSec }) => {
    const inicio = t
    t += durationSec ?? (fimSeg - inicioSeg) / tomadas.length
    return Math.round(1000 * inicio)
  })
}

/** Where one picture of a project gives way to the next. */
export async function fronteirasDeCorteReal(slug: string): Promise<number[]> {
  const cenas = (await carregarProjeto(slug))?.episodio?.cenas ?? []
  return cenas
    .toSorted((a, b) => a.numero - b.numero)
    .flatMap(iniciosDasTomadas)
    .filter((ms) => ms > 0)
}

/** When a word or sentence is heard. */
export type Falado = Pick<TempoFalado, 'startMs' | 'endMs'>

interface CorteNaPausa {
  corteMs: number
  pausaMs: number
}

/** For each pause between two sentences the cut in it that is nearest to its middle. */
function cortesNasPausas(frases: Falado[], cortes: number[]): CorteNaPausa[] {
  return frases.slice(1).flatMap(({ startMs: ate }, i) => {
    const de = frases[i]?.endMs ?? ate
    const longe = (ms: number) => Math.abs(ms - (de + ate) / 2)
    const [corteMs] = cortes.filter((ms) => ms >= de && ms <= ate).sort((a, b) => longe(a) - longe(b))
    return corteMs === undefined || !(ate > de) ? [] : [{ corteMs, pausaMs: ate - de }]
  })
}

/** The longest pauses of the beginning, later one a minute at most. */
function espalhar(cortes: CorteNaPausa[], maximoInicial: number): CorteNaPausa[] {
  const escolhidos = cortes
    .filter(({ corteMs }) => corteMs <= ABERTURA_MS)
    .sort((a, b) => b.pausaMs - a.pausaMs)
    .slice(0, maximoInicial)
    .sort((a, b) => a.corteMs - b.corteMs)
  for (const corte of cortes.filter(({ corteMs }) => corteMs > ABERTURA_MS)) {
    if (corte.corteMs - (escolhidos.at(-1)?.corteMs ?? 0) >= MENOR_DISTANCIA_MS) escolhidos.push(corte)
  }
  return escolhidos
}

/** The moments of a project that can bear an effect: a cut, in a pause that has room for one between two words. */
export async function construirTimelineSfx(slug: string, maximoInicial = 6): Promise<CandidatoSfx[]> {
  const [{ words, sentences }, cortes] = await Promise.all([lerAlinhamentoFalado(slug), fronteirasDeCorteReal(slug)])
  const pontos = espalhar(cortesNasPausas(sentences, cortes), maximoInicial)
  return pontos.flatMap(({ corteMs, pausaMs }, i): CandidatoSfx[] => {
    const antes = Math.max(...words.map(({ endMs }) => endMs).filter((fim) => fim <= corteMs))
    // A word that is being spoken at the cut counts as the next one, too.
    const seguintes = words.filter(({ startMs, endMs }) => startMs >= corteMs || endMs > corteMs)
    const depois = Math.min(...seguintes.map(({ startMs }) => startMs))
    const seguro = (Number.isFinite(antes) ? antes : corteMs) + SFX_MARGEM_ANTES_MS
    if (depois - SFX_MARGEM_DEPOIS_CORTE_MS - seguro < SFX_DURACAO_MINIMA_ATAQUE_MS) return []
    return [
      {
        tipo: TIPOS[i % TIPOS.length] ?? 'whoosh',
        atMs: Math.max(corteMs, seguro),
        motivo: `corte real na pausa de ${(pausaMs / 1000).toFixed(1)}s`,
        palavraAntesFimMs: Number.isFinite(antes) ? antes : null,
        palavraDepoisInicioMs: Number.isFinite(depois) ? depois : null,
      },
    ]
  })
}
