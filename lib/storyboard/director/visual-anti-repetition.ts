import type { CameraAngle, GroupOf10Counters, VisualCategory } from '@/comum/storyboard'
import { contemPalavra } from '@/comum/texto'
import { longWords, wordOverlap } from '@/lib/storyboard/prompts/word-sets'
import { STYLE_SUFFIX } from './director-rules'
import {
  ANGLE_NEGATIVES,
  ANGLE_RULES,
  CAMERA_ANGLE_SEQUENCE,
  CATEGORY_NEGATIVES,
  CATEGORY_RULES,
} from './visual-categories'

/** Words that every documentary prompt shares, whatever it shows. */
const STOP_WORDS = new Set(
  `wide shot view with from into over through across below above showing featuring documentary cinematic realistic
  natural camera light lighting premium realism depth composition historical accurate textures scene visual image
  slowly gentle dramatic toward against`.split(/\s+/),
)

/** Words that may come back in prompt after prompt; the style is asked of every one. */
const WELCOME_WORDS = new Set([
  ...['documentary', 'cinematic', 'natural', 'ancient', 'environment', 'structure'],
  ...longWords(STYLE_SUFFIX),
])

const DUNES = ['dunes?', 'sandy.desert', 'sand.dune', 'arid.expanse']
const CIRCULAR_RUINS = [
  '(circular|circle|round)(?![\\p{L}\\p{N}_]).{0,20}(?<![\\p{L}\\p{N}_])(ruin|stone|monument|structure|crater)',
]
const RECONSTRUCTIONS = ['reconst*', 'historical', 'period.+(cloth|dress)', 'ancient.+people', 'tribe', 'settlers?']

export const classifyPromptCategory = (prompt: string): VisualCategory =>
  CATEGORY_RULES.find(([, patterns]) => contemPalavra(prompt, patterns))?.[0] ?? 'A'

export const detectCameraAngle = (prompt: string): CameraAngle =>
  ANGLE_RULES.find(([, patterns]) => contemPalavra(prompt, patterns))?.[0] ?? 'wide_establishing'

const tellingWords = (prompt: string): Set<string> =>
  new Set([...longWords(prompt)].filter((word) => !STOP_WORDS.has(word)))

/** How much two prompts share beyond the words of every prompt, 0 to 1. */
export const computePromptSimilarity = (a: string, b: string): number => wordOverlap(tellingWords(a), tellingWords(b))

/** Compares a prompt with the newest ones of a history; `worstIndex` counts within those, −1 when nothing is shared. */
export function checkGlobalSimilarity(prompt: string, history: readonly string[], window = 12, threshold = 0.72) {
  const words = tellingWords(prompt)
  const scores = history.slice(-window).map((earlier) => wordOverlap(words, tellingWords(earlier)))
  const maxScore = Math.max(0, ...scores)
  return { tooSimilar: maxScore >= threshold, maxScore, worstIndex: maxScore > 0 ? scores.indexOf(maxScore) : -1 }
}

export const createGroupOf10Counters = (): GroupOf10Counters => ({
  total: 0,
  aerialCount: 0,
  duneCount: 0,
  circularCount: 0,
  humanCount: 0,
  closeupCount: 0,
  scienceCount: 0,
  reconstrCount: 0,
  groundCount: 0,
})

/** The counters after one more prompt. */
export function updateGroupCounters(
  counters: GroupOf10Counters,
  prompt: string,
  category: VisualCategory,
  angle: CameraAngle,
): GroupOf10Counters {
  const human = category === 'C' || category === 'M'
  return {
    total: counters.total + 1,
    aerialCount: counters.aerialCount + Number(category === 'B' || angle === 'aerial'),
    duneCount: counters.duneCount + Number(contemPalavra(prompt, DUNES)),
    circularCount: counters.circularCount + Number(contemPalavra(prompt, CIRCULAR_RUINS)),
    humanCount: counters.humanCount + Number(human),
    closeupCount: counters.closeupCount + Number(category === 'E' || angle === 'close_up' || angle === 'macro'),
    scienceCount: counters.scienceCount + Number(category === 'F' || category === 'K'),
    reconstrCount: counters.reconstrCount + Number(human && contemPalavra(prompt, RECONSTRUCTIONS)),
    groundCount: counters.groundCount + Number(angle === 'ground_level'),
  }
}

/** The entry that the last two places of a history hold, if they agree. */
function repeatedTwice<T>(history: readonly T[]): T | undefined {
  const [earlier, last] = history.slice(-2)
  return history.length >= 2 && earlier === last ? last : undefined
}

/** Words that nearly every recent prompt holds without having been asked to, the most frequent first. */
function wornWords(recentPrompts: readonly string[], demanded: string): string[] {
  const welcome = new Set([...WELCOME_WORDS, ...longWords(demanded)])
  const counts = new Map<string, number>()
  for (const prompt of recentPrompts) {
    for (const word of tellingWords(prompt)) counts.set(word, (counts.get(word) ?? 0) + 1)
  }
  const limit = Math.max(3, recentPrompts.length - 1)
  return [...counts]
    .filter(([word, count]) => count >= limit && word.length > 5 && !welcome.has(word))
    .sort(([, a], [, b]) => b - a)
    .slice(0, 4)
    .map(([word]) => word)
}

/**
 * What the next picture's negative prompt adds, so that it does not repeat the latest ones; may be empty. `demanded` is
 * what every picture of the documentary has to show.
 */
export function buildDynamicNegativeAdditions(
  recentPrompts: readonly string[],
  recentCategories: readonly VisualCategory[],
  recentAngles: readonly CameraAngle[],
  window = 6,
  demanded = '',
): string {
  const category = repeatedTwice(recentCategories)
  const angle = repeatedTwice(recentAngles)
  return [
    category && CATEGORY_NEGATIVES[category],
    angle && ANGLE_NEGATIVES[angle],
    ...wornWords(recentPrompts.slice(-window), demanded).map((word) => `no repeated ${word}`),
  ]
    .filter(Boolean)
    .join(', ')
}

export interface PlannedVariation {
  shotId: string
  narrationBeat: string
  suggestedCat: VisualCategory
  suggestedAngle: CameraAngle
  forbidden: string[]
}

/** Aerial views come by themselves and are never suggested. */
const CATEGORY_ROTATION: readonly VisualCategory[] = [...'ACDEFGHIJKLMNO'] as VisualCategory[]

/** A category that the group of ten still lacks, else the next of the rotation. */
function suggestCategory(counters: GroupOf10Counters, blocked: VisualCategory | undefined, position: number) {
  const lacking: [VisualCategory, boolean][] = [
    ['C', counters.humanCount < 2],
    ['E', counters.closeupCount < 1],
    ['F', counters.scienceCount < 1],
    ['L', counters.groundCount < 1],
  ]
  const wanted = lacking.find(([category, lacks]) => lacks && category !== blocked)
  if (wanted) return wanted[0]
  const rotation = CATEGORY_ROTATION.filter((category) => category !== blocked)
  return rotation[position % rotation.length] as VisualCategory
}

function forbiddenNow({ aerialCount, duneCount, circularCount }: GroupOf10Counters): string[] {
  const notes: [boolean, string][] = [
    [aerialCount >= 2, 'no aerial/satellite view'],
    [duneCount >= 2, 'no dunes/desert sand'],
    [circularCount >= 1, 'no circular centralized ruins'],
  ]
  return notes.filter(([applies]) => applies).map(([, note]) => note)
}

/** A category and an angle for each coming shot, so that they vary before any prompt is written. */
export function buildPreGenerationPlan(
  shots: readonly { shotId: string; sourceTextSpan?: { text?: string }; blockText?: string }[],
  recentCategories: readonly VisualCategory[],
  recentAngles: readonly CameraAngle[],
  counters: GroupOf10Counters,
): PlannedVariation[] {
  const categories = recentCategories.slice(-6)
  let lastAngle = recentAngles.at(-1) ?? 'aerial'
  let used = counters
  return shots.map(({ shotId, sourceTextSpan, blockText }, position) => {
    const suggestedCat = suggestCategory(used, repeatedTwice(categories), position)
    const angles = CAMERA_ANGLE_SEQUENCE.filter((angle) => angle !== lastAngle)
    const suggestedAngle = angles[position % angles.length] as CameraAngle
    const forbidden = forbiddenNow(used)
    categories.push(suggestedCat)
    lastAngle = suggestedAngle
    used = updateGroupCounters(used, '', suggestedCat, suggestedAngle)
    return {
      shotId,
      narrationBeat: (sourceTextSpan?.text || blockText || '').slice(0, 100),
      suggestedCat,
      suggestedAngle,
      forbidden,
    }
  })
}
