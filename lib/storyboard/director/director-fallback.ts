import type {
  BlocoStoryboard,
  CameraAngle,
  ShotStoryboard,
  StoryboardProfissional,
  VisualCategory,
} from '@/comum/storyboard'
import { ROLE_CAMERA_GUIDE } from '@/lib/storyboard/clock/roles'
import type { DocumentaryContext } from '@/lib/storyboard/context/documentary-context'
import { whereaboutsOf } from '@/lib/storyboard/context/local-context'
import { ifEnglish } from '@/lib/storyboard/prompts/language'
import { createLocalPictures, VIEWS } from '@/lib/storyboard/prompts/local-picture'
import { MAX_PROMPT_VISUAL_CHARS, sanitizeEnglishPrompt } from '@/lib/storyboard/prompts/prompt-hygiene'
import { chooseBestDocumentaryVisualRole, validateThemeCoherence } from './coherence'
import { STYLE_SUFFIX } from './director-rules'
import { classifyPromptCategory, detectCameraAngle } from './visual-anti-repetition'
import { CAMERA_ANGLE_GUIDE, CAMERA_ANGLE_SEQUENCE, VISUAL_CATEGORY_LABELS } from './visual-categories'
import { settingOf } from './visual-lock'
import { updateVisualMemory } from './visual-memory'
import { QV_VISUAL_TYPE_GUIDE } from './visual-types'

/** One run of the director over a storyboard, which it changes in place. */
export interface Direction {
  storyboard: StoryboardProfissional
  context: DocumentaryContext
  /** How many entries the visual memory keeps. */
  window: number
  /** Every prompt of the storyboard so far. */
  shown: Set<string>
  /** Pictures composed for a shot, the best first. */
  picturesOf: (shot: ShotStoryboard) => Iterable<string>
}

export function createDirection(
  storyboard: StoryboardProfissional,
  context: DocumentaryContext,
  window: number,
): Direction {
  const shots = storyboard.blocks.flatMap((block) => block.shots)
  const lines = shots.map(({ sourceTextSpan, role }) => ({ line: sourceTextSpan?.text ?? '', role }))
  const places = new Map(shots.map(({ shotId }, i) => [shotId, i]))
  const picturesAt = createLocalPictures(lines, whereaboutsOf(context), context.title)
  return {
    storyboard,
    context,
    window,
    shown: new Set(shots.map(({ promptFinalEn }) => promptFinalEn ?? '')),
    picturesOf: ({ shotId }) => picturesAt(places.get(shotId) ?? -1),
  }
}

const UNKNOWN_SETTING = "the documentary's primary environment"

/** A rewrite shorter than this says too little to be used. */
const SHORTEST_REWRITE = 31

export const clean = (prompt: string): string => sanitizeEnglishPrompt(prompt, MAX_PROMPT_VISUAL_CHARS)

export function setPrompt(shot: ShotStoryboard, prompt: string): void {
  shot.prompt = prompt
  shot.promptFinalEn = prompt
}

/** The words spoken during a shot, or where its block begins. */
const spokenWords = (block: BlocoStoryboard, shot: ShotStoryboard): string =>
  shot.sourceTextSpan?.text || (block.text ?? '').slice(0, 80)

/** The first picture of a shot's words that the storyboard does not show yet and that stays in its setting. */
function pictureInSetting(
  { storyboard, context, shown, picturesOf }: Direction,
  shot: ShotStoryboard,
  unlike?: string,
): string {
  const previous = storyboard.visualMemory.recentAngleTypes.at(-1)
  for (const picture of picturesOf(shot)) {
    const prompt = clean(`${picture}, ${STYLE_SUFFIX}`)
    // A setting that was guessed from the words cannot forbid what they name.
    if (context._fromLLM !== false && !validateThemeCoherence(prompt, context).ok) return ''
    if (!shown.has(prompt) && prompt !== unlike && detectCameraAngle(prompt) !== previous) return prompt
  }
  return ''
}

/** Composes a shot's prompt from its role, its narration and the documentary's context. */
export function composeLocally(direction: Direction, block: BlocoStoryboard, shot: ShotStoryboard): void {
  const { storyboard, context } = direction
  const location = context.dominantBiome || settingOf(storyboard.visualLock) || UNKNOWN_SETTING
  const source = spokenWords(block, shot)
  const type = chooseBestDocumentaryVisualRole(block.text, source, storyboard.visualMemory.recentVisualTypes)
  shot.visualType = type
  shot.promptSource = 'fallback'

  const line = ifEnglish(source, 140)
  const picture = line ? '' : pictureInSetting(direction, shot)
  if (picture) {
    setPrompt(shot, picture)
    return
  }
  const lead =
    type === 'generic_environment'
      ? context.abstractFallbackVisual || `documentary establishing shot of ${location}`
      : QV_VISUAL_TYPE_GUIDE[type]
  const subject = line && ` — specifically depicting: ${line}`
  const composed = `${lead} — ${ROLE_CAMERA_GUIDE[shot.role]} in ${location}${subject}, ${STYLE_SUFFIX}`
  const views = Object.values(VIEWS).map((view) => `${view}: ${composed}`)
  const prompt = [composed, ...views].map(clean).find((candidate) => !direction.shown.has(candidate)) ?? clean(composed)
  const theme = validateThemeCoherence(prompt, context)
  setPrompt(shot, theme.ok ? prompt : clean(`${context.abstractFallbackVisual}${subject}, ${STYLE_SUFFIX}`))
  if (!theme.ok) shot.fallbackReason = `theme-guard: ${theme.reason}`
}

const VARIATION_ORDER: readonly VisualCategory[] = [...'CEFGKLMNDJHIOAB'] as VisualCategory[]

/** Another view of the same words, away from a prompt's category and camera angle; null when it says too little. */
export function varyPrompt(
  direction: Direction,
  block: BlocoStoryboard,
  shot: ShotStoryboard,
  prompt: string,
): string | null {
  const { storyboard } = direction
  const line = ifEnglish(spokenWords(block, shot).slice(0, 100), 100)
  const picture = line ? '' : pictureInSetting(direction, shot, prompt)
  if (picture) return picture

  const used = new Set([classifyPromptCategory(prompt), ...storyboard.visualMemory.recentCategories.slice(-3)])
  const category = VARIATION_ORDER.find((candidate) => !used.has(candidate)) ?? 'E'
  const current = detectCameraAngle(prompt)
  const angle = CAMERA_ANGLE_SEQUENCE.find((candidate) => candidate !== current) as CameraAngle
  const subject = line && `: ${line}`
  const setting = settingOf(storyboard.visualLock) || UNKNOWN_SETTING
  const rewritten = clean(
    `${CAMERA_ANGLE_GUIDE[angle]} documentary shot — ${VISUAL_CATEGORY_LABELS[category]}${subject} in ${setting}, ${STYLE_SUFFIX}`,
  )
  return rewritten.length >= SHORTEST_REWRITE ? rewritten : null
}

/** Keeps a shot from showing the very picture of the shot before it. */
export function guardAgainstTwin(
  direction: Direction,
  block: BlocoStoryboard,
  shot: ShotStoryboard,
  previous: string | undefined,
): void {
  const prompt = shot.promptFinalEn
  if (!prompt || prompt !== previous) return
  const rewritten = varyPrompt(direction, block, shot, prompt)
  if (!rewritten || rewritten === prompt) {
    console.error(`[director] ${shot.shotId}: prompt igual ao anterior — revise antes de gerar a imagem`)
    return
  }
  setPrompt(shot, rewritten)
  shot.fallbackReason = shot.fallbackReason
    ? `${shot.fallbackReason} + dup-guard`
    : 'dup-guard: identical to previous shot'
}

/** A shot with its prompt is done, and the next ones know what it shows. */
export function finishShot({ storyboard, window, shown }: Direction, shot: ShotStoryboard): void {
  shot.status = 'done'
  shown.add(shot.promptFinalEn ?? '')
  updateVisualMemory(storyboard.visualMemory, shot, window)
}

/** Everything that a shot without a usable answer gets: a composed prompt, and the reason for it. */
export function directLocally(
  direction: Direction,
  block: BlocoStoryboard,
  shot: ShotStoryboard,
  reason: string,
): void {
  composeLocally(direction, block, shot)
  shot.promptPtDebug = block.text
  shot.fallbackReason = reason
  guardAgainstTwin(direction, block, shot, direction.storyboard.visualMemory.recentPrompts.at(-1))
  finishShot(direction, shot)
}
