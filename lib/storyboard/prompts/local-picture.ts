import { namesPlace } from '@/comum/glossary/look-up'
import { ageIn, picturesIn } from '@/comum/glossary/pictures-in'
import { sizeOf } from '@/comum/glossary/sizes'
import type { CameraAngle, PapelVisual } from '@/comum/storyboard'
import { dividirFrases } from '@/comum/texto'
import { LIGHTINGS } from '@/lib/storyboard/classic/prompt-repair'
import { chooseBestDocumentaryVisualRole } from '@/lib/storyboard/director/coherence'
import { CAMERA_ANGLE_SEQUENCE } from '@/lib/storyboard/director/visual-categories'
import { type DocumentaryVisualType, QV_VISUAL_TYPE_GUIDE } from '@/lib/storyboard/director/visual-types'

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
  medium: ['macro'],
  small: ['aerial', 'wide_establishing'],
}

/** Types that are another kind of picture than a view of the thing itself. */
const FORMS: readonly DocumentaryVisualType[] = [
  'location_map',
  'archival_document',
  'classified_file',
  'blueprint',
  'underground_cutaway',
  'radar_scan_visualization',
  'strategic_network_overview',
  'missile_network_conceptual',
]

/** More would crowd the picture. */
const MOST_THINGS = 3

const join = (things: readonly string[]) => things.slice(0, MOST_THINGS).join(', ')

/** A line without the crumbs that the neighbouring sentences left at its edges. */
const withoutCrumbs = (line: string): string =>
  line.replace(/^(?:\S+\s+)?\S+[.!?…]\s+(?=\S)/, '').replace(/(?<=[.!?…])\s+\S+(?:\s+\S+)?(?<![.!?…])$/, '')

/** What a line that names nothing shows: what its sentence names, else one thing of the nearest that names any. */
function subjectAround(line: string, passage: string, position: number): string {
  const start = line.split(' ').slice(0, 3).join(' ')
  const sentences = dividirFrases(passage)
  const own = Math.max(
    0,
    sentences.findIndex((sentence) => sentence.includes(start)),
  )
  const near = sentences
    .map((sentence, i) => ({ things: picturesIn(sentence), distance: Math.abs(i - own) }))
    .filter(({ things }) => things.length)
    .sort((a, b) => a.distance - b.distance)[0]
  if (!near) return ''
  return near.distance ? (near.things[position % near.things.length] ?? '') : join(near.things)
}

interface SpokenLine {
  /** The words heard while the picture is shown, and the passage that they belong to. */
  line: string
  passage: string
  /** Among the pictures of the passage, from 0. */
  position: number
  role: string
}

/**
 * Ways to show a narrated line as a picture, the one that suits its role first: each looks from somewhere else, and the
 * later ones in another light. None where neither the line nor its passage names anything to be seen.
 */
export function* picturesOf({ line, passage, position, role }: SpokenLine): Generator<string> {
  const words = withoutCrumbs(line)
  const own = join(picturesIn(words)) || join(picturesIn(line))
  const subject = own || subjectAround(words, passage, position)
  if (!subject) return
  const type = chooseBestDocumentaryVisualRole('', words, [])
  if (own && FORMS.includes(type)) yield `${QV_VISUAL_TYPE_GUIDE[type].split(' — ')[0]}: ${subject}`

  const first = CAMERA_ANGLE_SEQUENCE.indexOf(ANGLE_OF_ROLE[role as PapelVisual] ?? 'wide_establishing')
  const unfit = UNFIT[sizeOf(subject)]
  const angles = [...CAMERA_ANGLE_SEQUENCE.slice(first), ...CAMERA_ANGLE_SEQUENCE.slice(0, first)].filter(
    (angle) => !unfit.includes(angle),
  )
  for (const light of ['', ...LIGHTINGS.map((lighting) => `, ${lighting}`)]) {
    for (const angle of angles) yield `${VIEWS[angle]} of ${subject}${light}`
  }
}

/** A picture with its place and time; one that names a place of its own is not moved elsewhere. */
export function placed(picture: string, setting: string, age: string | undefined): string {
  return [picture, !namesPlace(picture) && setting, age].filter(Boolean).join(', ')
}

/**
 * The age that each line of a narration belongs to: the one that was named last. A decade after the wars holds for its
 * own line alone, since it may be that of a find, and the story goes on in the past.
 */
export function agesOf(lines: readonly string[]): (string | undefined)[] {
  let lasting: string | undefined
  return lines.map((line) => {
    const own = ageIn(withoutCrumbs(line))
    if (own && !/^(?:19[5-9]|20)\d+s$/.test(own)) lasting = own
    else if (own && lasting !== 'present day') lasting = undefined
    return own ?? lasting
  })
}
