import { PALAVRAS_POR_MINUTO_NARRADOR } from '@/comum/constantes'
import { negativosDoCanal } from '@/lib/storyboard/classic/quorvel-padroes'

/** Pace and quality of the channel; a caller may overlay any of them. */
export const CONFIG_YRVANA = {
  palavrasPorMinuto: PALAVRAS_POR_MINUTO_NARRADOR,

  // Seconds that one image stays on screen, by phase of the script.
  ritmoGanchoMinSeg: 4,
  ritmoGanchoMaxSeg: 6,
  ritmoDevelopmentMinSeg: 7,
  ritmoDevelopmentMaxSeg: 10,
  ritmoClimaxMinSeg: 5,
  ritmoClimaxMaxSeg: 7,
  ritmoConclusaoMinSeg: 6,
  ritmoConclusaoMaxSeg: 9,

  /** What a scene must reach, and what it counts as when the model gives no note. */
  notasMinimas: {
    semantic_alignment: 9,
    visual_interest: 8,
    generation_stability: 8,
    continuity: 8,
    documentary_credibility: 9,
  },
}

export type ConfigEpisodioYrvana = typeof CONFIG_YRVANA

export const YV_ESTILO =
  'Premium dark institutional documentary realism, deep black and gold palette, dramatic directional lighting, strong atmospheric depth, subtle film grain, clean focused composition, physically coherent, 16:9 aspect ratio. No visible people, no faces, no hands, no text, no logos, no watermark.'

export const [YV_NEGATIVE, YV_NEGATIVE_HUMAN_REQUIRED] = negativosDoCanal('neon colors', 'generic crypto aesthetic')
