import type { CameraAngle, GroupOf10Counters, VisualCategory } from '@/comum/storyboard'
import { buildDynamicNegativeAdditions, type PlannedVariation } from './visual-anti-repetition'
import {
  CAMERA_ANGLE_GUIDE,
  CAMERA_ANGLE_SEQUENCE,
  SHORT_CATEGORY_LABELS,
  VISUAL_CATEGORY_LABELS,
} from './visual-categories'

const BAR = '═'.repeat(51)

const PROGRESSION_AND_PROHIBITIONS = `
NARRATIVE PROGRESSION — every shot answers at least one of these questions:
1. What happened next?  2. Who did it?  3. How was it discovered?  4. Where did it happen?  5. What was found?
6. What did it look like in the past?  7. How did it change?  8. What is the evidence?  9. How did it affect people?
10. What is still hidden?

ABSOLUTELY FORBIDDEN between consecutive shots:
- the same camera angle
- the same main subject
- the same centred, symmetric composition (use asymmetric, foreground or lateral framing)
- the same dominant colour palette (shift between warm, cool and neutral)
- the same viewing distance twice, such as two aerials or two close-ups (alternate near and far)

SIMILARITY: a prompt that is more than 72 % word-similar to any of the last 8 prompts must be rewritten. Change its subject, its camera distance, its setting and at least one more element.`

/** A list of labels over several lines, `perLine` on each. */
function inLines(entries: string[], perLine: number, separator: string): string[] {
  const lines = Array.from({ length: Math.ceil(entries.length / perLine) }, (_, i) =>
    entries.slice(i * perLine, (i + 1) * perLine),
  )
  return lines.map((line) => line.join(separator))
}

/** What the group of ten has had enough of, and what it still lacks as it nears its end. */
function groupWarnings(counters: GroupOf10Counters, remaining: number): string[] {
  const { aerialCount, duneCount, circularCount, humanCount, closeupCount, scienceCount, groundCount } = counters
  const missing = 2 - humanCount
  const warnings: [boolean, string][] = [
    [aerialCount >= 2, 'NO MORE aerial or satellite views: the limit of 2 in 10 is reached.'],
    [duneCount >= 2, 'NO MORE dunes or sandy desert: the limit of 2 in 10 is reached.'],
    [circularCount >= 1, 'NO MORE centred circular ruins: the limit of 1 in 10 is reached.'],
    [missing > 0 && remaining <= 4, `PRIORITY: ${missing} more shot(s) with people, ${remaining} shot(s) remaining.`],
    [closeupCount < 1 && remaining <= 3, 'PRIORITY: one close-up of an object or a detail.'],
    [scienceCount < 1 && remaining <= 3, 'PRIORITY: one scientific, map or radar shot.'],
    [groundCount < 1 && remaining <= 3, 'PRIORITY: one ground-level framing.'],
  ]
  return warnings.filter(([applies]) => applies).map(([, warning]) => `- ${warning}`)
}

function planLine({ shotId, suggestedCat, suggestedAngle, forbidden }: PlannedVariation): string {
  const blocked = forbidden.length > 0 ? ` | BLOCKED: ${forbidden.join(', ')}` : ''
  const label = VISUAL_CATEGORY_LABELS[suggestedCat]
  return `  ${shotId}: [${suggestedCat}] ${label} | cam: ${CAMERA_ANGLE_GUIDE[suggestedAngle]}${blocked}`
}

/** The part of the model's instructions that keeps the coming pictures from repeating the latest ones. */
export function buildAntiRepetitionBlock(
  recentPrompts: readonly string[],
  recentCategories: readonly VisualCategory[],
  recentAngles: readonly CameraAngle[],
  counters: GroupOf10Counters,
  groupPosition: number,
  plan: readonly PlannedVariation[],
  demanded = '',
): string {
  const letters = Object.entries(SHORT_CATEGORY_LABELS).map(([letter, label]) => `${letter}=${label}`)
  const categories = recentCategories.slice(-8).map((cat, i) => `${i + 1}. [${cat}] ${VISUAL_CATEGORY_LABELS[cat]}`)
  const angles = recentAngles.slice(-6).map((angle) => CAMERA_ANGLE_GUIDE[angle])
  const warnings = groupWarnings(counters, 10 - groupPosition)
  const negatives = buildDynamicNegativeAdditions(recentPrompts, recentCategories, recentAngles, 8, demanded)
  const sections = [
    [BAR, 'GLOBAL ANTI-REPETITION SYSTEM — MANDATORY', BAR],
    ['VISUAL CATEGORIES — choose exactly one of these 15 for each shot:', ...inLines(letters, 4, '  ')],
    [
      `RECENT CATEGORIES: ${categories.join('  ') || 'none yet'}`,
      'RULE: never use the same category in three shots in a row.',
    ],
    [
      `RECENT CAMERA ANGLES: ${angles.join(' → ') || 'none yet'}`,
      'RULE: never use the same camera angle twice in a row.',
    ],
    ['CAMERA ROTATION:', ...inLines(CAMERA_ANGLE_SEQUENCE, 6, ' → ')],
    warnings.length > 0 && [`GROUP OF TEN — ${groupPosition} of 10 shots used:`, ...warnings],
    negatives && [`ADD TO EVERY SHOT OF THIS BATCH: ${negatives}`],
    [PROGRESSION_AND_PROHIBITIONS.trim()],
    plan.length > 0 && [
      'PRE-GENERATION PLAN — follow this sequence, and override your own default wherever it would repeat:',
      ...plan.map(planLine),
    ],
  ]
  return sections.flatMap((lines) => (lines ? lines.join('\n') : [])).join('\n\n')
}
