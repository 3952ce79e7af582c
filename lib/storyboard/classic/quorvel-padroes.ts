import { PALAVRAS_POR_MINUTO_NARRADOR } from '@/comum/constantes'
import { DEFEITOS_DE_ANATOMIA, DEFEITOS_DE_OBJETOS } from '@/comum/imagens/defeitos'

/** Five notes from 0 to 10 that the model gives each of its scenes. */
export interface NotasQualidade {
  semantic_alignment: number
  visual_interest: number
  generation_stability: number
  continuity: number
  documentary_credibility: number
}

/** Pace, prompt length and quality of the documentary channel; a caller may overlay any of them. */
export const CONFIG_PADRAO = {
  palavrasPorMinuto: PALAVRAS_POR_MINUTO_NARRADOR,

  // Seconds that one image stays on screen, by phase of the script.
  ritmoGanchoMinSeg: 3.5,
  ritmoGanchoMaxSeg: 5,
  ritmoDevelopmentMinSeg: 6,
  ritmoDevelopmentMaxSeg: 8,
  ritmoClimaxMinSeg: 4,
  ritmoClimaxMaxSeg: 6,
  ritmoConclusaoMinSeg: 5,
  ritmoConclusaoMaxSeg: 8,

  promptMinPalavras: 70,
  promptMaxPalavras: 130,
  permitirHumanos: false,
  /** How often the model may rewrite a scene whose notes are too low. */
  maxTentativasQC: 3,
  /** What a scene must reach, and what it counts as when the model gives no note. */
  notasMinimas: {
    semantic_alignment: 9,
    visual_interest: 8,
    generation_stability: 8,
    continuity: 8,
    documentary_credibility: 9,
  } as NotasQualidade,
  negativoAtivado: true,
  maxTentativasGeracao: 3,
}

export type ConfigQuorvel = typeof CONFIG_PADRAO

export const QV_ESTILO =
  'Premium scientific cinematic documentary realism, restrained natural color grading, strong atmospheric depth, soft directional cinematic lighting, subtle film grain texture, clean focused composition, physically coherent, 16:9 aspect ratio. No visible people, no faces, no hands, no text, no logos, no watermark.'

/**
 * What no image of a documentary channel may show, with what its own look avoids; and the same for scenes that cannot do
 * without a human figure.
 */
export function negativosDoCanal(...proprios: string[]): [semPessoas: string, comPessoas: string] {
  const entradas = [
    ...['people', 'visible faces', 'close-up hands', 'crowds'],
    ...['distorted anatomy', 'duplicate objects', 'malformed structures', 'impossible perspective'],
    ...['contradictory lighting', 'floating elements', ...proprios],
    ...['generic stock photo', 'staged composition', 'cartoon', 'anime', 'illustration', 'cheap CGI', 'videogame look'],
    ...['glossy artificial surfaces', 'oversaturated colors', 'extreme HDR'],
    ...['text', 'letters', 'numbers', 'labels', 'logo', 'watermark', 'captions', 'subtitles', 'interface'],
    ...['split screen', 'collage', 'infographic', 'map labels'],
    ...['messy composition', 'excessive detail', 'low resolution', 'blur'],
    ...DEFEITOS_DE_ANATOMIA,
    ...DEFEITOS_DE_OBJETOS,
  ]
  return [entradas.join(', '), entradas.filter((entrada) => !['people', 'crowds'].includes(entrada)).join(', ')]
}

export const [QV_NEGATIVE, QV_NEGATIVE_HUMAN_REQUIRED] = negativosDoCanal('random objects')
