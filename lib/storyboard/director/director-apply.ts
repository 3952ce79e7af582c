import { picturesIn } from '@/comum/glossary/pictures-in'
import type { BlocoStoryboard, ShotStoryboard } from '@/comum/storyboard'
import { ifEnglish } from '@/lib/storyboard/prompts/language'
import {
  hasPortugueseWords,
  MAX_PROMPT_VISUAL_CHARS,
  normalizarPromptVisual,
} from '@/lib/storyboard/prompts/prompt-hygiene'
import { longWords, partHeld, wordOverlap } from '@/lib/storyboard/prompts/word-sets'
import {
  buildFluxNegativePrompt,
  isHumanPresenceNecessary,
  isWeaponVisualJustified,
  QV_DOCUMENTARY_POLICIES,
  validateDocumentaryCoherence,
  validateThemeCoherence,
  validateVisualInformationGain,
} from './coherence'
import type { AnsweredBlock, AnsweredShot } from './director-answer'
import {
  clean,
  composeLocally,
  type Direction,
  finishShot,
  guardAgainstTwin,
  setPrompt,
  varyPrompt,
} from './director-fallback'
import { SHORT_STYLE_SUFFIX, STYLE_SUFFIX } from './director-rules'
import { buildDynamicNegativeAdditions, checkGlobalSimilarity } from './visual-anti-repetition'
import { demandedBy } from './visual-lock'

/** Two shots of one block that share more than this show the same picture. */
const TOO_ALIKE_IN_BLOCK = 0.6
/** More of the technique's words than this at a prompt's beginning: it opens with the technique already. */
const OPENS_WITH_TECHNIQUE = 0.4

/** The prompt with its technique as the dominant idea, which image models give the most weight in front. */
function techniqueFirst(prompt: string, technique: string | undefined): string {
  if (!technique) return prompt
  const opening = prompt.slice(0, Math.ceil(1.3 * technique.length) + 40)
  if (partHeld(longWords(technique), longWords(opening)) > OPENS_WITH_TECHNIQUE) return prompt
  // A capital after the dash would count as a new sentence, and the cleaning would join both without a mark.
  const rest = prompt.replace(/^[A-Z](?=[a-z ])/, (letter) => letter.toLowerCase())
  return `${technique.trim().replace(/\.$/, '')} — ${rest}`
}

/** Accepts the model's prompt, or composes another one where it breaks the documentary's policies. */
function checkCoherence(
  direction: Direction,
  block: BlocoStoryboard,
  shot: ShotStoryboard,
  prompt: string,
  shown: readonly string[],
): void {
  const narration = `${block.text} ${shot.sourceTextSpan?.text ?? ''}`
  const negative = () =>
    buildFluxNegativePrompt(
      isHumanPresenceNecessary(narration),
      isWeaponVisualJustified(narration),
      shot.visualType || 'generic_environment',
    )
  const { isCoherent, issues } = validateDocumentaryCoherence(prompt, narration, QV_DOCUMENTARY_POLICIES)
  if (!isCoherent) {
    composeLocally(direction, block, shot)
    shot.fallbackReason = `coherence-rejected: ${issues.join(', ')}`
    shot.negativePrompt = negative()
    shot.coherenceScore = 'low'
    shot.informationGain = 'medium'
    return
  }

  const { visualLock, visualMemory } = direction.storyboard
  const { recentCategories, recentAngleTypes } = visualMemory
  // The very prompt of the shot before is left to the last guard, which says so.
  const repeated =
    prompt !== shown.at(-1) &&
    (direction.shown.has(prompt) || checkGlobalSimilarity(prompt, shown, 12, 0.72).tooSimilar)
  const additions = buildDynamicNegativeAdditions(shown, recentCategories, recentAngleTypes, 6, demandedBy(visualLock))
  setPrompt(shot, (repeated && varyPrompt(direction, block, shot, prompt)) || prompt)
  shot.negativePrompt = [negative(), additions].filter(Boolean).join(', ')
  shot.coherenceScore = 'high'
  shot.informationGain = validateVisualInformationGain(prompt, shown)
  shot.promptSource = 'gemini'
  delete shot.fallbackReason
  if (shot.informationGain === 'low') console.log(`[director] ${shot.shotId}: acrescenta pouco aos anteriores`)
}

/** Brings a prompt that names a foreign environment back to the documentary's own. */
function guardTheme({ context }: Direction, block: BlocoStoryboard, shot: ShotStoryboard): void {
  const theme = validateThemeCoherence(shot.promptFinalEn ?? '', context)
  if (theme.ok) return
  const words = shot.sourceTextSpan?.text || block.text
  const line = ifEnglish(words, 140) || picturesIn(words).slice(0, 3).join(', ')
  const subject = line && ` — specifically depicting: ${line}`
  setPrompt(shot, clean(`${context.abstractFallbackVisual}${subject}, ${SHORT_STYLE_SUFFIX}`))
  shot.coherenceScore = 'low'
  shot.promptSource = 'fallback'
  shot.fallbackReason = `theme-guard: ${theme.reason}`
}

/** The order of the checks matters: each one sees what the one before it has left. */
function applyShot(
  direction: Direction,
  block: BlocoStoryboard,
  shot: ShotStoryboard,
  answer: AnsweredShot,
  shown: string[],
): void {
  if (hasPortugueseWords(answer.prompt)) console.warn(`[director] ${shot.shotId}: restou português no prompt`)
  shot.narrativePurpose = answer.narrativePurpose
  shot.visualTechnique = answer.visualTechnique
  const prompt = normalizarPromptVisual(techniqueFirst(answer.prompt, answer.visualTechnique), MAX_PROMPT_VISUAL_CHARS)

  checkCoherence(direction, block, shot, prompt, shown)
  guardTheme(direction, block, shot)
  shot.promptPtDebug = block.text
  if (answer.motionHint) shot.motionHint = answer.motionHint
  guardAgainstTwin(direction, block, shot, shown.at(-1))
  finishShot(direction, shot)
}

const STYLE_WORDS = longWords(STYLE_SUFFIX)

/** What a prompt says beyond the style, which every prompt of a documentary is asked to end with. */
const shownWords = (prompt: string): Set<string> =>
  new Set([...longWords(prompt)].filter((word) => !STYLE_WORDS.has(word)))

/** Composes anew what was just written where it looks too much like another shot of its block. Pictures that are there stay. */
function separateShots(direction: Direction, block: BlocoStoryboard, written: ReadonlySet<ShotStoryboard>): void {
  const done = block.shots.filter(({ status, promptFinalEn }) => status === 'done' && promptFinalEn)
  const wordsOf = ({ promptFinalEn = '' }: ShotStoryboard) => shownWords(promptFinalEn)
  const others = done.filter((shot) => !written.has(shot)).map(wordsOf)
  for (const shot of done.filter((one) => written.has(one))) {
    if (others.some((words) => wordOverlap(wordsOf(shot), words) > TOO_ALIKE_IN_BLOCK)) {
      composeLocally(direction, block, shot)
      direction.shown.add(shot.promptFinalEn ?? '')
    }
    others.push(wordsOf(shot))
  }
}

export function closeBlock(block: BlocoStoryboard): void {
  if (block.shots.every(({ status }) => status === 'done')) block.status = 'done'
}

/** Gives the answered shots their prompts, and says how many took one. */
export function applyAnswer(direction: Direction, answer: readonly AnsweredBlock[]): number {
  const { storyboard } = direction
  const shown = [...storyboard.visualMemory.recentPrompts]
  let applied = 0
  for (const { blockId, shots } of answer) {
    const block = storyboard.blocks.find((candidate) => candidate.blockId === blockId)
    if (!block) continue
    const written = new Set<ShotStoryboard>()
    for (const answered of shots) {
      const shot = block.shots.find(({ shotId, status }) => shotId === answered.shotId && status !== 'done')
      if (!shot) continue
      applyShot(direction, block, shot, answered, shown)
      shown.push(shot.promptFinalEn as string)
      written.add(shot)
    }
    applied += written.size
    separateShots(direction, block, written)
    closeBlock(block)
  }
  return applied
}
