import { buildGlobalContextBlock } from './context-prompts'
import { VISUAL_DIRECTOR } from './context-request'
import type { DocumentaryContext } from './documentary-context'
import type { CenaPlanejada } from './visual-plan'

export interface SceneToPlan {
  sceneId: string
  narrationText: string
}

const RULES = `PLANNING RULES:
1. Show the narration's concept while staying in the documentary's location, climate and era.
2. Read ambiguous or figurative phrases within the documentary's context.
3. Vary the shot types: establishing, close-up, aerial, detail, reveal, transition, macro.
4. Set the context transition ONLY when the narration explicitly moves to another place, another time or a reconstruction. Its type is then "location", "time", "reconstruction", "comparison" or "metaphor".
5. Make every visualDescription specific: 70 to 100 words on what the camera sees.`

const TEMPLATE = {
  sceneId: 'the id of the scene, as given',
  narrationText: 'the narration of the scene',
  visualDescription: '70 to 100 words: what the camera sees',
  environment: 'the specific environment or setting of the shot',
  location: "the specific location, taken from the documentary's context",
  timePeriod: 'the historical period, or present day',
  shotType: 'establishing | close-up | aerial | detail | reveal | transition | macro',
  connectionToNarration: 'how the visual represents the narrated concept',
  continuityFromPrevious: 'short note on the continuity from the previous scene',
  transitionToNext: 'short note on how the shot leads to the next one',
  hasContextTransition: false,
  contextTransitionType: null,
  contextTransitionReason: null,
} satisfies Record<keyof CenaPlanejada, unknown>

const sceneLine = ({ sceneId, narrationText }: SceneToPlan): string =>
  JSON.stringify({ sceneId, narrationText: narrationText.replaceAll('\n', ' ').slice(0, 200) })

/** Asks for the pictures of some scenes, between the one planned before them and the one that follows. */
export function planRequest(
  context: DocumentaryContext,
  scenes: SceneToPlan[],
  previous: CenaPlanejada | undefined,
  nextNarration: string | undefined,
): string {
  const confusions = context.likelyVisualConfusions.map((confusion) => `\n  • ${confusion}`).join('')
  const sections = [
    VISUAL_DIRECTOR,
    'Pre-plan the visual sequence below. Decide for each scene what the camera shows.',
    buildGlobalContextBlock(context),
    `Narration phrases are read WITHIN this documentary's context, never literally.${confusions}`,
    previous &&
      `PREVIOUS SCENE, for continuity: ${previous.sceneId}: ${previous.visualDescription.slice(0, 120)}\nIt leads on by: ${previous.transitionToNext}`,
    `SCENES TO PLAN (${scenes.length}):\n[\n${scenes.map(sceneLine).join(',\n')}\n]`,
    nextNarration && `AFTER THESE SCENES the narration goes on: "${nextNarration.slice(0, 100)}"`,
    RULES,
    `Return ONLY a JSON array, without markdown, with one object per scene in the given order, each in this shape:\n${JSON.stringify([TEMPLATE], null, 2)}`,
  ]
  return sections.filter(Boolean).join('\n\n')
}
