import type { EstiloKenBurns } from '@/lib/animacao/ken-burns'
import { type CenaCanonica, falaDaCena } from './projeto'

export type IdZona = 'identificacao' | 'coldOpen' | 'desenvolvimento' | 'encerramento'

export interface ZonaNarrativa {
  id: IdZona
  inicioMs: number
  fimMs: number
  /** The same as shares of the film. */
  inicioProporcao: number
  fimProporcao: number
  nivelKenBurnsAlvo: EstiloKenBurns
}

export interface ZonasNarrativas {
  totalDurationMs: number
  zonas: ZonaNarrativa[]
}

/** What the zones at both ends take of a film, within limits. What they leave is the development's. */
const PONTAS = {
  identificacao: { parte: 0.005, minMs: 2500, maxMs: 4000 },
  coldOpen: { parte: 0.081, minMs: 35_000, maxMs: 60_000 },
  encerramento: { parte: 0.008, minMs: 15_000, maxMs: 45_000 },
}
const PARTE_DAS_PONTAS = 0.95

const NIVEL: Record<IdZona, EstiloKenBurns> = {
  identificacao: 'estatico',
  coldOpen: 'cinematografico',
  desenvolvimento: 'suave',
  encerramento: 'estatico',
}

export function resolverZonasNarrativas(totalDurationMs: number): ZonasNarrativas {
  if (!(totalDurationMs > 0)) throw new Error('resolverZonasNarrativas: totalDurationMs precisa ser > 0.')
  const medir = ({ parte, minMs, maxMs }: (typeof PONTAS)['coldOpen']) =>
    Math.min(maxMs, Math.max(minMs, totalDurationMs * parte))
  const pontas = [PONTAS.identificacao, PONTAS.coldOpen, PONTAS.encerramento].map(medir)
  const soma = pontas.reduce((total, ponta) => total + ponta, 0)
  const escala = Math.min(1, (PARTE_DAS_PONTAS * totalDurationMs) / soma)
  const [identificacao = 0, coldOpen = 0, encerramento = 0] = pontas.map((ponta) => ponta * escala)

  const aberta = identificacao + coldOpen
  const limites: [IdZona, fimMs: number][] = [
    ['identificacao', identificacao],
    ['coldOpen', aberta],
    ['desenvolvimento', Math.max(aberta, totalDurationMs - encerramento)],
    ['encerramento', totalDurationMs],
  ]
  const zonas = limites.map(([id, fimMs], i) => {
    const inicioMs = limites[i - 1]?.[1] ?? 0
    const [inicioProporcao, fimProporcao] = [inicioMs / totalDurationMs, fimMs / totalDurationMs]
    return { id, inicioMs, fimMs, inicioProporcao, fimProporcao, nivelKenBurnsAlvo: NIVEL[id] }
  })
  return { totalDurationMs, zonas }
}

export const zonaEm = ({ zonas }: ZonasNarrativas, tMs: number): IdZona =>
  zonas.find(({ inicioMs, fimMs }) => inicioMs <= tMs && tMs < fimMs)?.id ?? 'encerramento'

export type Importancia = 'climax' | 'important' | 'normal' | 'simple'

export function importanciaDa({ intensity }: CenaCanonica): Importancia {
  if (intensity >= 0.8) return 'climax'
  if (intensity >= 0.6) return 'important'
  return intensity >= 0.35 ? 'normal' : 'simple'
}

const BASE: Record<IdZona, number> = { identificacao: 0.35, coldOpen: 0.85, desenvolvimento: 0.45, encerramento: 0.2 }
const ALTURA_DO_PICO: Record<Importancia, number> = { simple: 0, normal: 0, important: 0.2, climax: 0.4 }
const ALCANCE_DO_PICO_MS = 3500

/** How intense the film is at each moment: as its zone, and more so around the scenes that matter. */
export function criarOnda(zonas: ZonasNarrativas, cenas: CenaCanonica[]): (tMs: number) => number {
  const picos = cenas
    .map((cena) => ({ meioMs: falaDaCena(cena).meioMs, altura: ALTURA_DO_PICO[importanciaDa(cena)] }))
    .filter(({ altura }) => altura > 0)
  return (tMs) => {
    const alturas = picos.map(
      ({ meioMs, altura }) => altura * Math.max(0, 1 - Math.abs(meioMs - tMs) / ALCANCE_DO_PICO_MS),
    )
    return Math.min(1, BASE[zonaEm(zonas, tMs)] + Math.max(0, ...alturas))
  }
}
