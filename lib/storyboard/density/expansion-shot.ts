import { picturesIn } from '@/comum/glossary/pictures-in'
import { settingShown } from '@/comum/glossary/setting-of'
import type { BlocoStoryboard, PapelVisual, ShotStoryboard, StoryboardProfissional } from '@/comum/storyboard'
import { ROLE_MOTION_HINT } from '@/lib/storyboard/clock/roles'
import { timedSpan } from '@/lib/storyboard/clock/timed-span'
import { validateThemeCoherence } from '@/lib/storyboard/director/coherence'
import { settingOf } from '@/lib/storyboard/director/visual-lock'
import type { DensityBeat } from './density-beats'
import { categoryForRole, DENSITY_CATEGORY_TEMPLATES, type DensityCategory } from './density-templates'

const RECENT = 12

/** What an expansion knows of the project, and of the pictures that come before the next one. */
export interface Expansion {
  /** What the pictures are about. */
  context: string
  /** The project's own landscape. */
  biome: string
  recentCategories: string[]
  recentPrompts: string[]
  /** Of the last shot that was added. */
  lastNumber: number
}

const ADDED = /_exp_(\d+)$/

/** A project that was never given a name has nothing to say in a prompt. */
const ONLY_A_NUMBER = /^novo-projeto(-\d+)*$/

/** Where no lock names it: what the narration speaks of, and the pictures show that were not added here. */
function settingSeen({ blocks }: StoryboardProfissional, subject: string): string | undefined {
  const shots = blocks.flatMap((block) => block.shots).filter(({ shotId }) => !ADDED.test(shotId))
  const shown = shots.map(({ promptFinalEn, prompt }) => promptFinalEn || prompt || '')
  const told = blocks.flatMap(({ text }) => picturesIn(text))
  return settingShown([...told, ...shown], subject)?.setting
}

export function beginExpansion(slug: string, storyboard: StoryboardProfissional): Expansion {
  const subject = slug.replaceAll('-', ' ').replace(/(?<!\S)\S/g, (letter) => letter.toUpperCase())
  return {
    context: ONLY_A_NUMBER.test(slug) ? '' : subject,
    biome:
      settingOf(storyboard.visualLock) || settingSeen(storyboard, subject) || "the documentary's primary environment",
    recentCategories: [],
    recentPrompts: [],
    lastNumber: storyboard.blocks
      .flatMap(({ shots }) => shots)
      .reduce((highest, { shotId }) => Math.max(highest, Number(ADDED.exec(shotId)?.[1] ?? 0)), 0),
  }
}

export function remember({ recentCategories, recentPrompts }: Expansion, category: string, prompt: string): void {
  recentCategories.push(category)
  recentPrompts.push(prompt.slice(0, 50))
  for (const list of [recentCategories, recentPrompts]) list.splice(0, list.length - RECENT)
}

/** Puts a shot that is there already into the recent past. `asRole`: by its role, whatever it was directed to show. */
export function rememberShot(expansion: Expansion, shot: ShotStoryboard, asRole = false): void {
  const category = (!asRole && shot.visualType) || categoryForRole(shot.role)
  remember(expansion, category, shot.promptFinalEn || (asRole ? '' : (shot.prompt ?? '')))
}

/** The first kind of picture that has not been seen too often of late, else the one seen least. */
export function chooseDensityCategory(
  candidates: DensityCategory[],
  recent: readonly string[],
): DensityCategory | undefined {
  const seen = (category: string) => recent.filter((other) => other === category).length
  const fresh = candidates.find((category) => seen(category) < (category === 'corridor' ? 1 : 2))
  const least = Math.min(...candidates.map(seen))
  return fresh ?? candidates.find((category) => seen(category) === least)
}

const FRAMINGS = [
  'wide establishing view, full environment, sense of scale',
  'medium shot, key structural elements prominent',
  'close-up detail, critical technical element',
]
const OTHER_VIEWS = ['alternative angle, ', 'different perspective, ', 'opposite viewpoint, ']

function promptOf(beat: DensityBeat, variant: number, { context, biome, recentPrompts }: Expansion): string {
  const { possibleVisualCategories: candidates, mandatoryEntities, mainVerb, sourceText } = beat
  const category = candidates[Math.min(variant, candidates.length - 1)] ?? 'underground_cutaway'
  const words: Record<string, string> = {
    context: context || "the documentary's main subject",
    biome,
    detail: mandatoryEntities.slice(0, 2).join(', ') || `${mainVerb} visible in scene`,
  }
  const scene = DENSITY_CATEGORY_TEMPLATES[category].replace(/\{(\w+)\}/g, (_, name) => words[name] ?? '')
  const framing = FRAMINGS[Math.min(variant, FRAMINGS.length - 1)]
  const prompt = `${scene}, ${framing}, realistic documentary reconstruction, no people, no weapons, no text, no flags.`
  const seen = recentPrompts.some((recent) => recent.startsWith(prompt.slice(0, 40)))
  const whole = seen ? OTHER_VIEWS[variant % OTHER_VIEWS.length] + prompt : prompt

  const { ok, reason } = validateThemeCoherence(whole, { dominantBiome: biome })
  if (ok) return whole
  console.error(
    `🚨 [HighRetention][theme-guard] Prompt de expansão contradiz o bioma do projeto (${reason}) — usando fallback ancorado no texto da cena`,
  )
  const shown = sourceText && `specifically depicting: ${sourceText.slice(0, 140)}, `
  return `Wide cinematic documentary establishing shot of ${biome}, ${shown}atmospheric natural light, realistic documentary photography, no people, no weapons, no text, no flags.`
}

/** A further picture for a beat of a block; `variant` counts those that its block gets. */
export function createExpansionShot(
  { blockId }: BlocoStoryboard,
  { startMs, endMs }: Pick<ShotStoryboard, 'startMs' | 'endMs'>,
  beat: DensityBeat,
  { variant, role }: { variant: number; role: PapelVisual },
  expansion: Expansion,
): ShotStoryboard {
  expansion.lastNumber++
  const prompt = promptOf(beat, variant, expansion)
  const { semanticStartMs, semanticEndMs } = beat
  return {
    shotId: `${blockId}_exp_${String(expansion.lastNumber).padStart(3, '0')}`,
    role,
    ...timedSpan(startMs, endMs),
    sourceTextSpan: { text: beat.sourceText, startMs: semanticStartMs, endMs: semanticEndMs },
    prompt,
    promptFinalEn: prompt,
    motionHint: ROLE_MOTION_HINT[role],
    visualCertainty: 'reconstruction',
    status: 'pending',
    imageStatus: 'pending',
    imagePath: null,
    attempts: 0,
    sourceWordStartIndex: beat.startWordIndex,
    sourceWordEndIndex: beat.endWordIndex,
    semanticAnchorStartMs: semanticStartMs,
    semanticAnchorEndMs: semanticEndMs,
    wordLocked: true,
    informationAdded: beat.visualMeaning,
  }
}
