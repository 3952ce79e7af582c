/*
 * Writes the request for all images of one scene, ending in a JSON skeleton that the model has to
 * complete. The number of images decides the seconds per image, the task lines and the skeleton's
 * entries, so these agree with each other. Each image takes its purpose from a fixed cycle by its
 * position. The documentary's context is optional: with it come a context block and a negative
 * prompt built for that documentary, without it the general one.
 */
import { buildGlobalContextBlock } from '@/lib/storyboard/context/context-prompts'
import type { DocumentaryContext } from '@/lib/storyboard/context/documentary-context'
import type { CenaPlanejada } from '@/lib/storyboard/context/visual-plan'
import type { CenaPlanoGeracao } from './checkpoint'
import { buildDynamicNegativePrompt } from './prompt-repair'
import { QV_ESTILO, QV_NEGATIVE } from './quorvel-padroes'
import { PROMPT_ENDING } from './repair-request'

/**
 * The name appears both in the task list and in the skeleton, the description only in the task
 * list, and the movement only in the skeleton, as the ready motionSuggestion.
 */
interface Proposito {
  nome: string
  descricao: string
  movimento: string
}

/** What each image of a scene is for, in order; an eighth one begins anew. */
const PROPOSITOS_VISUAIS: Proposito[] = [
  {
    nome: 'context',
    descricao: 'wide establishing shot — full location, scale, environment',
    movimento: 'slow push-in',
  },
  {
    nome: 'detail',
    descricao:
      "close-up of a specific concrete object or element explicitly mentioned in this scene's narration text — its texture and material detail",
    movimento: 'subtle left pan',
  },
  {
    nome: 'transition',
    descricao:
      'consequence or transition shot — visually bridges to what happens next, foreshadowing the following scene',
    movimento: 'slow reveal',
  },
  {
    nome: 'macro',
    descricao: 'extreme close-up or macro — hidden detail, texture, pattern',
    movimento: 'zoom in diagonal',
  },
  {
    nome: 'aerial',
    descricao: 'top-down or aerial view — scale contrast, spatial context',
    movimento: 'slow zoom out',
  },
  {
    nome: 'atmosphere',
    descricao: 'abstract or atmospheric — light, shadow, motion blur, texture',
    movimento: 'gentle pan right',
  },
  {
    nome: 'context2',
    descricao: 'alternate establishing shot from different angle or time',
    movimento: 'slow pull back',
  },
]

/**
 * Counts from 0 and wraps, so k = 8 gives "detail" again. A negative or fractional k would find
 * nothing, and the cast would hide it.
 */
export const propositoDaImagem = (k: number): Proposito =>
  PROPOSITOS_VISUAIS[k % PROPOSITOS_VISUAIS.length] as Proposito

/**
 * Pads to at least three digits: 7 becomes QV007, while 1234 stays QV1234.
 */
export const idDaCena = (numero: number): string => `QV${String(numero).padStart(3, '0')}`

/** Of a checkpoint's scene that does not say it. */
const IMAGENS_DE_UMA_CENA = 3

export const imagensDaCena = ({ shots_planejados }: CenaPlanoGeracao): number => shots_planejados ?? IMAGENS_DE_UMA_CENA

/**
 * Counted in comma-separated entries, not characters. The list is repeated for each image of the
 * skeleton, so its length counts several times.
 */
const NEGATIVOS_NO_MODELO = 10

/**
 * Numbers the images from 1, as imageNumber does in the skeleton, while the purposes are looked up
 * from 0.
 */
const umaLinhaPorImagem = (quantas: number): string =>
  Array.from({ length: quantas }, (_, k) => {
    const { nome, descricao } = propositoDaImagem(k)
    return `- Image ${k + 1} (${nome}): ${descricao}`
  }).join('\n')

/** Asks for all images of one scene. */
export function pedidoDaCena(
  titulo: string,
  cena: CenaPlanoGeracao,
  contexto?: DocumentaryContext,
  planejada?: CenaPlanejada,
): string {
  const quantas = imagensDaCena(cena)
  const sceneId = idDaCena(cena.numero)
  // A string with one decimal: 10 seconds over 3 images give "3.3", which the skeleton turns back
  // into the number 3.3. The rounded parts need not add up to the scene's length, here 9.9.
  const segundosPorImagem = (cena.duracao_segundos / quantas).toFixed(1)
  const negativo = contexto ? buildDynamicNegativePrompt(contexto, QV_NEGATIVE) : QV_NEGATIVE
  // Everything but fluxPrompt is already filled in, so the model only has to replace each "..."
  // and copy the rest.
  const modelo = {
    sceneId,
    images: Array.from({ length: quantas }, (_, k) => ({
      imageNumber: k + 1,
      visualPurpose: propositoDaImagem(k).nome,
      fluxPrompt: '...',
      negativePrompt: negativo.split(',').slice(0, NEGATIVOS_NO_MODELO).join(','),
      motionSuggestion: propositoDaImagem(k).movimento,
      durationSec: Number(segundosPorImagem),
    })),
  }
  // A planned scene needs a context beside it: "above" points to the block that is added only when
  // contexto is given.
  const ambiente = planejada
    ? 'the global context lock and the planned visual above'
    : "the documentary's subject and location"
  const partes = [
    'You are the visual director of the premium scientific documentary channel "QUORVEL".',
    `EPISODE: "${titulo.slice(0, 80)}"`,
    contexto && buildGlobalContextBlock(contexto, planejada),
    `SCENE ${sceneId} (${Math.round(cena.duracao_segundos)}s, ${quantas} shots of ~${segundosPorImagem}s each):
${JSON.stringify(cena.narracao.slice(0, 400))}`,
    `VISUAL STYLE:\n${QV_ESTILO}`,
    `CRITICAL RULE: the narration is only context. It does not define the environment, which comes from ${ambiente}.
- Every image shows the narrated concept together with the documentary's correct location, climate, era and subject.
- Figurative phrases are read within that context, never literally.
- A planned visual is the director's brief: follow it.`,
    `TASK: write exactly ${quantas} distinct image prompts, in English only.\n${umaLinhaPorImagem(quantas)}`,
    `RULES:
- 70 to 120 English words for each prompt.
- Physically plausible and hyper-specific: which formation, which material, which physical state.
- Keep the location, climate, era and culture of the documentary.
- End each prompt with "${PROMPT_ENDING}"
- Describe what the camera sees; never copy the narration.
- No Portuguese.
- All ${quantas} prompts are visually distinct: another subject, angle or scale in each.
- Show nothing from the forbidden list.`,
    `Return ONLY this JSON, with every "..." written out:\n${JSON.stringify(modelo, null, 2)}`,
  ]
  return partes.filter(Boolean).join('\n\n')
}
