/*
 * Builds the text that asks a model to rewrite one rejected image prompt. A fixed role comes
 * first, then the documentary's facts, the planned scene if there is one, the narration, the
 * rejected prompt with its problems, and last the rules with the JSON shape of the answer. Nothing
 * is sent or parsed here: the function only joins its arguments into one string. The closing
 * sentence is exported because scene-request.ts demands the same ending of new prompts.
 */
import type { DocumentaryContext } from '@/lib/storyboard/context/documentary-context'
import type { CenaPlanejada } from '@/lib/storyboard/context/visual-plan'
import type { PromptValidation } from './prompt-validation'

/** How a prompt ends, whoever writes it. */
export const PROMPT_ENDING = 'Premium scientific documentary realism, 16:9, cinematic depth.'

const CONTINUITY_SUPERVISOR = `You are a DOCUMENTARY CONTINUITY SUPERVISOR.
You APPROVE a prompt that:
- shows the narration's concept in the documentary's real environment
- keeps geographic, climatic and cultural coherence
- is specific and distinct
- holds at least two contextual anchors
You REJECT a prompt that:
- shows another geographic or cultural context
- takes metaphors for physical objects
- could belong to any documentary
- changes place, era or climate without justification
- invents facts that the script does not hold
You return ONLY valid JSON.`

/** Asks for a rejected prompt to be rewritten. */
export function repairRequest(
  prompt: string,
  context: DocumentaryContext,
  scene: CenaPlanejada | undefined,
  narration: string,
  { problems, repairInstructions }: PromptValidation,
  shotType: string,
): string {
  const { forbiddenBiomes, forbiddenOutOfContextElements, likelyVisualConfusions } = context
  // The two lists are never mixed: forbiddenBiomes is used whole when it holds anything, and only
  // when it is missing or empty do the first five out-of-context elements stand in.
  const forbidden = forbiddenBiomes?.length ? forbiddenBiomes : forbiddenOutOfContextElements.slice(0, 5)
  const sections = [
    CONTINUITY_SUPERVISOR,
    `DOCUMENTARY: "${context.title}"
Subject: ${context.primarySubject}
Locations: ${context.primaryLocations.join(', ')}
Climate: ${context.predominantClimate.join(', ')}
Period: ${context.timePeriods.join(', ')}`,
    `DOMINANT BIOME (the repaired prompt must not leave it): ${context.dominantBiome}
FORBIDDEN ENVIRONMENTS (must not appear): ${forbidden.join(', ')}
ABSTRACT FALLBACK VISUAL (use it exactly when the narration is abstract or metaphorical): "${context.abstractFallbackVisual}"`,
    scene &&
      `PLANNED SCENE:
Environment: ${scene.environment}
Location: ${scene.location}
Visual: ${scene.visualDescription.slice(0, 200)}
Connection to the narration: ${scene.connectionToNarration}`,
    `NARRATION (Brazilian Portuguese): "${narration.slice(0, 250)}"`,
    `REJECTED PROMPT: "${prompt.slice(0, 400)}"`,
    `PROBLEMS:\n${problems.join('\n')}`,
    `REPAIR INSTRUCTIONS:\n${repairInstructions.join('\n')}`,
    `REQUIRED ANCHORS (include at least 2): ${context.requiredContextualAnchors.join(', ')}`,
    likelyVisualConfusions.length > 0 && `SEMANTIC CORRECTIONS:\n${likelyVisualConfusions.slice(0, 3).join('\n')}`,
    `SHOT TYPE: ${shotType}`,
    `RULES:
1. 70 to 120 words, in English.
2. Show the narration's concept inside the dominant biome.
3. Include at least two anchors.
4. Use no word of a forbidden environment.
5. For abstract narration show the fallback visual.
6. End with "${PROMPT_ENDING}"
7. Return ONLY this JSON: {"repairedPrompt": "..."}`,
  ]
  // A missing scene leaves undefined in the list and an empty list of confusions leaves false.
  // Both are dropped before joining, or they would cost an empty section or print the word "false"
  // into the request.
  return sections.filter(Boolean).join('\n\n')
}
