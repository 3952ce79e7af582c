import type { PapelVisual } from '@/comum/storyboard'
import type { EstiloKenBurns } from '@/lib/animacao/ken-burns'
import type { CenaCanonica } from './projeto'

export interface MovimentoDaCena {
  /** As `gerarClipe` numbers them. */
  variacao: number
  nivel: EstiloKenBurns
  avisos: string[]
}

const VARIACOES = 6

/** How a picture moves that plays this part, and how when the one before has moved so. */
const POR_PAPEL: Record<PapelVisual, [primaria: number, alternativa: number]> = {
  establishing_context: [0, 5],
  geographic_location: [2, 3],
  aerial_overview: [0, 1],
  medium_action: [2, 3],
  close_detail: [5, 0],
  scientific_evidence: [1, 4],
  archival_document: [4, 2],
  strategic_map: [1, 4],
  underground_cutaway: [2, 3],
  technical_explanation: [0, 5],
  human_reaction: [5, 0],
  consequence: [3, 2],
  tension_build: [0, 5],
  secret_reveal: [4, 2],
  cliffhanger: [1, 4],
  transition: [3, 2],
}

const POR_DIRECAO: Record<string, number | undefined> = {
  'push-in': 0,
  'pull-out': 1,
  'pan-right': 2,
  'pan-left': 3,
  'pan-up': 4,
  static: 0,
}

function variacaoDoPapel({ narrativeFunction, order }: CenaCanonica, anterior: number | null): number {
  const doPapel = POR_PAPEL[narrativeFunction] as (typeof POR_PAPEL)[PapelVisual] | undefined
  if (!doPapel) return order % VARIACOES
  const [primaria, alternativa] = doPapel
  return anterior !== null && anterior % VARIACOES === primaria ? alternativa : primaria
}

function nivelPedido(maximo: number): EstiloKenBurns {
  if (maximo <= 0.34) return 'estatico'
  return maximo > 0.7 ? 'cinematografico' : 'suave'
}

/** How a scene's picture moves without losing the character. `anterior` is the motion of the scene before. */
export function escolherMovimento(cena: CenaCanonica, anterior: number | null): MovimentoDaCena {
  const { maxZoomIntensity = 0.5, allowAggressiveZoom, preferredDirection, neverCrop } = cena.movementRestrictions
  const avisos: string[] = []

  const daDirecao = POR_DIRECAO[preferredDirection]
  if (daDirecao === undefined && preferredDirection !== 'auto') {
    avisos.push(`direção "${preferredDirection}" desconhecida — mantido o movimento do papel da cena.`)
  }
  let nivel = nivelPedido(maxZoomIntensity)
  if (nivel === 'cinematografico' && (!allowAggressiveZoom || neverCrop.some((parte) => /^(head|face)$/.test(parte)))) {
    nivel = 'suave'
    avisos.push('movimento cinematográfico reduzido para suave — o enquadramento do personagem é protegido.')
  }
  if (cena.protectedSubjectArea.source === 'default-heuristic') {
    avisos.push(
      'protectedSubjectArea usa heurística padrão (sem análise real de imagem) — seleção conservadora aplicada por precaução.',
    )
  }
  return { variacao: daDirecao ?? variacaoDoPapel(cena, anterior), nivel, avisos }
}
