/*
 * Builds the single text that the model gets for a batch: the visual lock, the documentary's
 * context, what was shown lately, the standing rules, and at the end the blocks to direct as JSON
 * with the shape of the reply. batchPrompt joins these sections; blockForModel and shotForModel
 * turn stored blocks into the JSON, while memorySummary and antiRepetition put the visual memory
 * into words. The rules quote field names of that JSON, so a field renamed here must be renamed
 * there too. A full batch and a retry with fewer shots take the same path.
 */
import type { BlocoStoryboard, MemoriaVisual, ShotStoryboard, StoryboardProfissional } from '@/comum/storyboard'
import { ROLE_CAMERA_GUIDE } from '@/lib/storyboard/clock/roles'
import { buildGlobalContextBlock } from '@/lib/storyboard/context/context-prompts'
import type { DocumentaryContext } from '@/lib/storyboard/context/documentary-context'
import { MAX_PROMPT_VISUAL_CHARS } from '@/lib/storyboard/prompts/prompt-hygiene'
import {
  chooseBestDocumentaryVisualRole,
  isHumanAllowedForType,
  isHumanPresenceNecessary,
  isWeaponVisualJustified,
} from './coherence'
import {
  CINEMATOGRAPHER_RULE,
  DOCUMENTARY_POLICY,
  directionRules,
  languageRule,
  REPLY_SHAPE,
  STYLE_SUFFIX,
} from './director-rules'
import { buildPreGenerationPlan } from './visual-anti-repetition'
import { buildAntiRepetitionBlock } from './visual-anti-repetition-block'
import { extractVisualBeats, type VisualBeat } from './visual-beats'
import { CAMERA_ANGLE_GUIDE, VISUAL_CATEGORY_LABELS } from './visual-categories'
import { demandedBy } from './visual-lock'
import { QV_VISUAL_TYPE_GUIDE } from './visual-types'

/** What is still to be directed in one block. */
export interface BlockToDirect {
  /**
   * Stays whole even when few of its shots are sent, because its full text decides about people,
   * weapons and the visual type.
   */
  block: BlocoStoryboard
  /**
   * Can be fewer than block.shots: askForMissing keeps the block and narrows this list to the
   * shots that an answer left out.
   */
  shots: ShotStoryboard[]
}

const REMEMBERED = 6
/** What the context's block says beyond this, the materials and misleading phrases, comes with the rules. */
const CONTEXT_LENGTH = 1000

/**
 * An empty list of roles is taken to mean that nothing has been shown yet.
 */
function memorySummary(memory: MemoriaVisual): string {
  if (!memory.recentRoles.length) return 'none yet'
  // A list shorter than the limit comes back whole. Motion hints lose their duplicates after this
  // cut, so six entries with two distinct hints give just two.
  const last = <T>(list: readonly T[]) => list.slice(-REMEMBERED)
  const lines = {
    'Recent roles': last(memory.recentRoles).join(', '),
    'Recent motion hints': [...new Set(last(memory.recentCameraAngles))].join(', '),
    'Recent visual categories (A-O)': last(memory.recentCategories)
      .map((category) => `[${category}]${VISUAL_CATEGORY_LABELS[category]}`)
      .join(', '),
    'Recent camera angles': last(memory.recentAngleTypes)
      .map((angle) => CAMERA_ANGLE_GUIDE[angle])
      .join(' → '),
  }
  // A list without entries joins to an empty text, and its label is dropped with it.
  return Object.entries(lines)
    .filter(([, text]) => text)
    .map(([name, text]) => `${name}: ${text}`)
    .join('\n')
}

function antiRepetition(memory: MemoriaVisual, batch: readonly BlockToDirect[], demanded: string): string {
  const { recentPrompts, recentCategories, recentAngleTypes, groupOf10Counters, groupOf10Position } = memory
  // The plan takes one flat list across the blocks, so each shot carries its block's text along.
  const shots = batch.flatMap(({ block, shots }) =>
    shots.map(({ shotId, sourceTextSpan }) => ({ shotId, sourceTextSpan, blockText: block.text })),
  )
  const plan = buildPreGenerationPlan(shots, recentCategories, recentAngleTypes, groupOf10Counters)
  return buildAntiRepetitionBlock(
    recentPrompts,
    recentCategories,
    recentAngleTypes,
    groupOf10Counters,
    groupOf10Position + 1,
    plan,
    demanded,
  )
}

/**
 * `recent` is the list as it stood before the batch and is the same for all its shots: a type
 * suggested for one shot does not count against the next.
 */
function shotForModel(block: BlocoStoryboard, shot: ShotStoryboard, beat: VisualBeat | undefined, recent: string[]) {
  // With || an empty span text also falls through, first to the beat and then to the opening of
  // the block.
  const sourceText = shot.sourceTextSpan?.text || beat?.text || block.text.slice(0, 60)
  const type = chooseBestDocumentaryVisualRole(block.text, sourceText, recent)
  const humanAllowed = isHumanPresenceNecessary(block.text) || isHumanAllowedForType(type)
  return {
    shotId: shot.shotId,
    role: shot.role,
    durationMs: shot.durationMs,
    sourceText,
    beatVerb: beat?.verb || 'show',
    beatAction: beat?.visualAction ?? '',
    suggestedVisualType: type,
    visualTypeGuide: QV_VISUAL_TYPE_GUIDE[type],
    humanAllowed,
    weaponAllowed: isWeaponVisualJustified(block.text),
    negativeHint: humanAllowed ? 'no weapons, no combat' : 'no people, no weapons, no combat',
  }
}

/** What the narration says in the middle of a shot; blocks without times pair both lists in their order. */
function beatOf(shot: ShotStoryboard, k: number, beats: readonly VisualBeat[]): VisualBeat | undefined {
  // Without times this is NaN, every comparison below is false, and the choice falls to the
  // position in the list.
  const middle = (shot.startMs + shot.endMs) / 2
  // The end of a beat is exclusive: a shot from 3000 to 6000 has its middle at 4500, so of the
  // beats 0-4500 and 4500-9000 it gets the second. By position, the fifth shot of a block with
  // three beats gets the third beat; without beats the index is -1 and the result undefined.
  return beats.find(({ startMs, endMs }) => startMs <= middle && middle < endMs) ?? beats[Math.min(k, beats.length - 1)]
}

function blockForModel({ block, shots }: BlockToDirect, recentTypes: string[]) {
  const beats = extractVisualBeats(block)
  return {
    blockId: block.blockId,
    textPt: block.text ?? '',
    durationMs: block.durationMs,
    activeSpeechMs: block.activeSpeechMs,
    importance: block.importance,
    narrativePurpose: block.narrativePurpose,
    visualBeats: beats.map(({ text, visualAction, verb, narrativeFunction, importance }) => ({
      text,
      visualAction,
      verb,
      function: narrativeFunction,
      importance,
    })),
    shots: shots.map((shot, k) => shotForModel(block, shot, beatOf(shot, k, beats), recentTypes)),
  }
}

/** Everything that the text model must know to write the prompts of one batch. */
export function batchPrompt(
  title: string,
  { visualLock, visualMemory }: StoryboardProfissional,
  context: DocumentaryContext,
  batch: readonly BlockToDirect[],
): string {
  const payload = batch.map((toDirect) => blockForModel(toDirect, visualMemory.recentVisualTypes))
  const shotCount = batch.reduce((sum, { shots }) => sum + shots.length, 0)
  const roles = Object.entries(ROLE_CAMERA_GUIDE).map(([role, guide]) => `  ${role}: ${guide}`)
  // The order carries meaning: the policy refers to the plan "above" it, so the anti-repetition
  // section has to come first.
  return [
    `You are a professional cinematic documentary visual director. You direct the pictures of the documentary "${title}".`,
    `VISUAL LOCK (binding on every shot)\n${visualLock}`,
    buildGlobalContextBlock(context).slice(0, CONTEXT_LENGTH),
    `VISUAL MEMORY (already shown: avoid it)\n${memorySummary(visualMemory)}`,
    antiRepetition(visualMemory, batch, demandedBy(visualLock)),
    DOCUMENTARY_POLICY,
    languageRule(context.likelyVisualConfusions.slice(0, 3)),
    directionRules(context.concreteVisualVocabulary),
    CINEMATOGRAPHER_RULE,
    `ROLE GUIDE\n${roles.join('\n')}`,
    `STYLE SUFFIX (add it to every prompt)\n${STYLE_SUFFIX}\nWith it no prompt is longer than ${MAX_PROMPT_VISUAL_CHARS} characters: whatever exceeds them is cut off.`,
    `${batch.length} blocks, ${shotCount} pending micro-shots:\n${JSON.stringify(payload, null, 2)}`,
    REPLY_SHAPE,
  ].join('\n\n')
}
