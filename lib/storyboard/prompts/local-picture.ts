import { namesPlace } from '@/comum/glossary/look-up'
import { picturesIn, thingsIn, tracesIn } from '@/comum/glossary/pictures-in'
import { sizeOf } from '@/comum/glossary/sizes'
import type { CameraAngle, PapelVisual } from '@/comum/storyboard'
import { contarPalavras, dividirFrases } from '@/comum/texto'
import { CAMERA_ANGLE_SEQUENCE } from '@/lib/storyboard/director/visual-categories'
import { agesOf } from './line-ages'

export const VIEWS: Record<CameraAngle, string> = {
  aerial: 'Aerial view',
  wide_establishing: 'Wide establishing shot',
  medium: 'Medium shot',
  close_up: 'Close-up',
  macro: 'Extreme close-up',
  ground_level: 'Low-angle shot',
  behind_character: 'Backlit view',
  first_person_pov: 'Point-of-view shot',
  underground_cutaway: 'Top-down view',
  lateral: 'Side view',
  asymmetric: 'Off-center view',
  foreground_depth: 'Shallow depth-of-field view',
}

/** From where a still image of each role is taken; the last four are those of a flat timeline. */
const ANGLE_OF_ROLE: Record<PapelVisual | 'establishing' | 'medium' | 'closeup' | 'reveal', CameraAngle> = {
  establishing_context: 'wide_establishing',
  geographic_location: 'aerial',
  aerial_overview: 'aerial',
  medium_action: 'medium',
  close_detail: 'macro',
  scientific_evidence: 'close_up',
  archival_document: 'close_up',
  strategic_map: 'aerial',
  underground_cutaway: 'underground_cutaway',
  technical_explanation: 'lateral',
  human_reaction: 'first_person_pov',
  consequence: 'wide_establishing',
  tension_build: 'ground_level',
  secret_reveal: 'behind_character',
  cliffhanger: 'asymmetric',
  transition: 'foreground_depth',
  establishing: 'wide_establishing',
  medium: 'medium',
  closeup: 'macro',
  reveal: 'behind_character',
}

/** Nobody sees an ocean close up, nor a coin from the air. */
const UNFIT: Record<ReturnType<typeof sizeOf>, readonly CameraAngle[]> = {
  vast: ['close_up', 'macro'],
  medium: ['macro', 'aerial', 'underground_cutaway'],
  small: ['aerial', 'wide_establishing'],
}

/** They suit every hour of the day, which the narration may name. */
const LIGHTS = ['', ', soft diffused light', ', strong directional light', ', hazy air']

/** More would crowd the picture. */
const MOST_THINGS = 3

interface SpokenLine {
  /** The words heard while the picture is shown, and the passage that they belong to. */
  line: string
  passage: string
  role: string
}

/** A line without the crumbs that the neighbouring sentences left at its edges. */
function withoutCrumbs(line: string): string {
  const sentences = dividirFrases(line)
  const isCrumb = (sentence = '') => sentences.length > 1 && contarPalavras(sentence) <= 2
  if (isCrumb(sentences[0])) sentences.shift()
  if (isCrumb(sentences.at(-1)) && !/[.!?…]$/.test(line)) sentences.pop()
  return sentences.join(' ')
}

/** The things of a line's own sentence, of those before it, the nearest first, and of those after it. */
function thingsOfPassage(line: string, passage: string): { own: string[]; earlier: string[]; later: string[] } {
  const start = line.split(' ').slice(0, 3).join(' ')
  const things = dividirFrases(passage).map((sentence) => ({ sentence, things: thingsIn(sentence) }))
  const at = Math.max(
    0,
    things.findIndex(({ sentence }) => sentence.includes(start)),
  )
  const of = (part: typeof things) => part.flatMap((entry) => entry.things)
  return { own: things[at]?.things ?? [], earlier: of(things.slice(0, at).reverse()), later: of(things.slice(at + 1)) }
}

const nounOf = (thing: string) => thing.split(' ').at(-1)

/** For so many pictures nothing stands for somebody again: four deaths in a row are not four graves. */
const TRACE_RESTS = 3

/** What a line's people and events have left behind, where one of the last pictures shows the same. */
function wornIn(line: string, recent: readonly (readonly string[])[]): string[] {
  const one = (thing: string) => thing.replace(/s$/, '')
  const shown = recent.flat().map(one)
  return tracesIn(line).filter((trace) => shown.includes(one(trace)))
}

/** What a line itself names. */
function namedBy(line: string): string[] {
  const named = picturesIn(withoutCrumbs(line))
  return named.length ? named : picturesIn(line)
}

/**
 * What the picture of a line shows: what its words name, else what the story has just spoken of. Where that is only
 * somebody, or the very thing of the picture before, something else of the passage joins it.
 */
function subjectAfter(
  recent: readonly (readonly string[])[],
  { line, passage }: SpokenLine,
  recurring: readonly string[],
): string[] {
  const before = recent.at(-1) ?? []
  const worn = wornIn(line, recent)
  const isFresh = (thing: string) => !worn.includes(thing)
  const isNew = (things: readonly string[]) => things.join() !== before.join()
  const named = namedBy(line).filter(isFresh)
  const isEnough = thingsIn(line).some(isFresh) || named.some(namesPlace)
  if (isEnough && isNew(named)) return named.slice(0, MOST_THINGS)

  const { own, earlier, later } = thingsOfPassage(withoutCrumbs(line), passage)
  const around = [...own, ...earlier, ...before, ...later, ...recurring].filter(isFresh)
  const thread = named.length ? named.slice(0, MOST_THINGS - 1) : around.slice(0, 1)
  if (!named.length && isNew(thread)) return thread
  const known = [...thread, ...before].map(nounOf)
  const other = around.find((thing) => !known.includes(nounOf(thing)))
  return other ? [...thread, other] : thread
}

/** The things that a narration comes back to, the most frequent first; all that it names where it never does. */
function recurringIn(lines: readonly SpokenLine[]): string[] {
  const counts = new Map<string, number>()
  for (const { line } of lines) {
    for (const thing of thingsIn(line)) counts.set(thing, (counts.get(thing) ?? 0) + 1)
  }
  const byCount = [...counts].sort(([, a], [, b]) => b - a)
  const often = byCount.filter(([, count]) => count > 1)
  return (often.length > 2 ? often : byCount).map(([thing]) => thing)
}

/**
 * Composes pictures for the lines of a narration without the text model. For each line, by its place, there are several:
 * the one that suits its role first, then others that look from somewhere else. None where neither the line nor its
 * passage names anything to be seen.
 */
export function createLocalPictures(lines: readonly SpokenLine[], whereabouts: string) {
  const ages = agesOf(lines.map(({ line }) => line))
  const recurring = recurringIn(lines)
  const subjects: string[][] = []
  for (const line of lines) subjects.push(subjectAfter(subjects.slice(-TRACE_RESTS), line, recurring))

  return function* picturesOf(at: number): Generator<string> {
    const subject = subjects[at]?.join(', ')
    if (!subject) return
    // A picture that names a place of its own is not moved elsewhere.
    const placed = [subject, !namesPlace(subject) && whereabouts, ages[at]].filter(Boolean).join(', ')
    const role = ANGLE_OF_ROLE[lines[at]?.role as PapelVisual] ?? 'wide_establishing'
    const first = CAMERA_ANGLE_SEQUENCE.indexOf(role)
    const unfit = UNFIT[sizeOf(subjects[at]?.[0] ?? '')]
    const angles = [...CAMERA_ANGLE_SEQUENCE.slice(first), ...CAMERA_ANGLE_SEQUENCE.slice(0, first)]
    for (const light of LIGHTS) {
      for (const angle of angles) if (!unfit.includes(angle)) yield `${VIEWS[angle]} of ${placed}${light}`
    }
  }
}
