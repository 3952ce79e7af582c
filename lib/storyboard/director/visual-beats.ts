import { frasesFaladas, safeString } from '@/comum/texto'
import { commaBefore } from '@/lib/storyboard/words/phrases'

/** One thing that the narration says, with the picture it asks for. */
export interface VisualBeat {
  beatId: string
  text: string
  startMs: number
  endMs: number
  durationMs: number
  visualAction: string
  verb: string
  narrativeFunction: string
  importance: 'high' | 'normal' | 'low'
}

interface BeatSource {
  blockId: string
  text: string
  startMs?: number
  endMs?: number
  durationMs?: number
}

const RADAR = /radar.*(atravess|penetr|varr)/s
const ICE = /gelo|neve|polar|glaci|gelad|geleira|ártico|antárt|ice|snow|glacier|arctic/

/** The first row whose patterns all match the lower-case text gives the action. */
const VISUAL_ACTIONS: readonly [RegExp[], string][] = [
  [[/sobrevo|voo sobre/], 'Aircraft seen actively flying over terrain from behind or beside'],
  [[RADAR, ICE], 'Radar waves visually penetrating downward through ice layers'],
  [[RADAR], 'Radar or scanning waves visually penetrating downward through the terrain or surface material'],
  [
    [/encontr.*algo|encontraram|descobriram/s],
    'Detection event — anomalous shape appearing on readout or cross-section',
  ],
  [[/não.*estrada|sem estrada/s], 'Aerial view showing terrain with zero roads, paths, or infrastructure'],
  [[/sem.*vida|imensidão|vazio|infinito/s], 'Vast empty landscape extending to the horizon with no civilization'],
  [[/camada de gelo|gelo abaixo|sub.*gelo/s], 'Cross-section cutaway showing what lies beneath the ice surface'],
  [[/estrutura|anomalia|objeto.*abaixo/s], 'Geometric structure or anomaly becoming visible in subsurface view'],
  [[/base.*militar|instalação/s], 'Military base or facility seen from documentary perspective'],
  [[/imagine|pense/], 'Dramatic establishing shot of the environment being described'],
]

const VERBS =
  `sobrevoar voar ver olhar encontrar descobrir revelar mostrar atravessar penetrar detectar esconder ocultar
  construir criar destruir explodir aparecer surgir desaparecer confirmar provar suspeitar investigar analisar medir
  calcular registrar fotografar`.split(/\s+/)

const VERB_FORM = /(?<![\p{L}\p{N}_])[a-záéíóúàâêôãõç]{4,}(?:ar|er|ir|ou|am|em)(?![\p{L}\p{N}_])/iu

const FUNCTIONS: readonly [RegExp, string][] = [
  [/mas|porém|entretanto|no entanto/, 'narrative_contrast'],
  [/encontr|descobr|revelou|detectou/, 'revelation'],
  [/resultado|portanto|então|assim/, 'consequence'],
]

const REVEALING = /encontr|descobr|revelou|segredo|oculto|secreto/

const BEFORE_A_TURN = commaBefore([
  ...['mas', 'porém', 'entretanto', 'quando', 'enquanto', 'porque', 'pois', 'então', 'assim'],
])

const visualActionOf = (text: string): string | undefined =>
  VISUAL_ACTIONS.find(([patterns]) => patterns.every((pattern) => pattern.test(text)))?.[1]

const verbOf = (text: string): string =>
  VERBS.find((verb) => text.includes(verb)) ?? VERB_FORM.exec(text)?.[0] ?? 'show'

function functionOf(text: string, i: number, count: number): string {
  if (i === 0 && count > 1) return 'establish_location'
  if (i === count - 1) return 'conclude_thought'
  return FUNCTIONS.find(([pattern]) => pattern.test(text))?.[1] ?? 'continue_narrative'
}

function importanceOf(text: string): VisualBeat['importance'] {
  if (REVEALING.test(text)) return 'high'
  return text.length < 35 ? 'low' : 'normal'
}

/** Cuts a block's narration into what each moment should show, each part timed by its length. */
export function extractVisualBeats(block: BeatSource): VisualBeat[] {
  const startMs = block.startMs ?? 0
  const endMs = block.endMs ?? block.durationMs ?? 0
  const text = safeString(block.text)
  if (!text) return []
  const pieces = frasesFaladas(text)
    .flatMap((sentence) => sentence.split(BEFORE_A_TURN))
    .map((piece) => piece.trim())
    .filter((piece) => piece.length > 6)
  if (pieces.length === 0) pieces.push(text)

  const length = pieces.reduce((sum, piece) => sum + piece.length, 0)
  let cursor = startMs
  return pieces.map((piece, i) => {
    const start = cursor
    const share = Math.round(((endMs - startMs) * piece.length) / length)
    cursor = i === pieces.length - 1 ? endMs : Math.min(start + share, endMs)
    const lower = piece.toLowerCase()
    return {
      beatId: `${block.blockId}_beat_${String(i + 1).padStart(2, '0')}`,
      text: piece,
      startMs: start,
      endMs: cursor,
      durationMs: cursor - start,
      visualAction: visualActionOf(lower) ?? `Documentary shot showing: ${piece.slice(0, 60)}`,
      verb: verbOf(lower),
      narrativeFunction: functionOf(lower, i, pieces.length),
      importance: importanceOf(lower),
    }
  })
}
