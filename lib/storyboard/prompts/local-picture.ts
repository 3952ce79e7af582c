import { ageIn } from '@/comum/glossary/ages'
import { IN, namesPlace } from '@/comum/glossary/look-up'
import { englishOf, type Picture, picturesOf, withoutTraces } from '@/comum/glossary/pictures-in'
import { isPast, tellsOfField, type Word, wordsOf } from '@/comum/glossary/read-words'
import { sizeOf } from '@/comum/glossary/sizes'
import type { CameraAngle, PapelVisual } from '@/comum/storyboard'
import { CAMERA_ANGLE_SEQUENCE } from '@/lib/storyboard/director/visual-categories'
import { ageOf, isTooYoung } from './ages-of-things'
import { agesOf } from './line-ages'
import { COULD_BE_ANY, isGeneral, recurringIn, topicsOf } from './story-topics'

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
  /** The words heard while the picture is shown. */
  line: string
  role: string
}

/** What a line shows, and what its picture can show where that is nothing, the surest first. */
interface Told {
  shown: readonly Picture[]
  /** What the story is about. */
  topics: readonly string[]
  /** What goes with somebody whom the line only names: things of its sentence. */
  beside: readonly string[]
  thread: readonly string[]
  /** Where the story is by then, as far as it has just said so. */
  place?: string
}

/** Without mere names and places, which tell little of what is to be seen. */
const thingsOf = (pictures: readonly Picture[]): string[] =>
  englishOf(pictures.filter(({ kind }) => kind === 'thing' || kind === 'trace'))

/** Of a sentence that only begins or ends in a line, so few words are a crumb there. */
const CRUMB = 2

/** The sentences to which a line belongs, without those that left it only a crumb. */
function sentencesOf(words: readonly Word[]): number[] {
  const spoken = words.filter(({ pause }) => !pause)
  const sentences = [...new Set(spoken.map(({ sentence }) => sentence))]
  const isCrumb = (of: number | undefined) => spoken.filter(({ sentence }) => sentence === of).length <= CRUMB
  const endsWhole = /[.!?]/.test(words.at(-1)?.text ?? '')
  if (sentences.length > 1 && isCrumb(sentences[0])) sentences.shift()
  if (sentences.length > 1 && !endsWhole && isCrumb(sentences.at(-1))) sentences.pop()
  return sentences
}

/** Before a place where the story goes on; "da Síria" only tells whence somebody came. */
const IS_THERE = /^(?:em|n[ao]s?|para|ate|[ao]s?|ao)$/

/** Further back, or ahead, a story may be about something else. */
const NEAR_SENTENCES = 6

/** Reads a narration as a whole: a name or a turn of phrase may begin in one line and end in the next. */
function tell(title: string, lines: readonly SpokenLine[]): Told[] {
  const words = wordsOf(
    [`${title}.`, ...lines.map(({ line }) => line)].map((line) => line.replaceAll('\n', ' ')).join('\n'),
  )
  const pictures = picturesOf(words)
  const topics = topicsOf(title, pictures, words)
  const recurring = recurringIn(pictures, words)
  const clear = recurring.filter((thing) => !COULD_BE_ANY.test(thing))
  const places = pictures.flatMap(({ kind, english }) => (kind === 'place' ? english : []))
  const isHome = (place: string) => places.indexOf(place) !== places.lastIndexOf(place)
  const titled = pictures.filter(({ at }) => words[at]?.line === 0)
  // The story comes back to it, or it tells what a passage is about.
  const isClear = ({ noun = '', at }: Picture) => recurring.includes(noun) || tellsOfField(words[at])
  const picturesIn: Picture[][] = lines.map(() => [])
  const wordsIn: Word[][] = lines.map(() => [])
  for (const word of words) wordsIn[word.line - 1]?.push(word)
  const picturesOfSentence = new Map<number, Picture[]>()
  for (const picture of pictures) {
    const { line, sentence } = words[picture.at] as Word
    if (line === 0) continue // the title
    picturesIn[line - 1]?.push(picture)
    picturesOfSentence.set(sentence, [...(picturesOfSentence.get(sentence) ?? []), picture])
  }
  const around = Array.from({ length: NEAR_SENTENCES }, (_, far) => far + 1)

  return wordsIn.map((own, i) => {
    const sentences = sentencesOf(own)
    const all = picturesIn[i] ?? []
    const whole = all.filter(({ at }) => sentences.includes(words[at]?.sentence ?? -1))
    const at = sentences[0] ?? 0
    const ofKind = (kind: Picture['kind'], places: readonly number[]) =>
      places.flatMap((place) => picturesOfSentence.get(place) ?? []).filter((picture) => picture.kind === kind)
    const before = around.map((far) => at - far)
    const ownThings = englishOf(ofKind('thing', [at]).filter(({ doubtful }) => !doubtful))
    // "Ele" is who was named last.
    const people = [at, at - 1, at - 2].flatMap((near) => englishOf(ofKind('name', [near])).slice(-1))
    const stays = englishOf(
      ofKind('place', [at, ...before]).filter((place) => IS_THERE.test(words[place.at - 1]?.plain ?? '')),
    )
    return {
      place: stays[0],
      shown: surestOf(withoutTraces(whole.length ? whole : all), words, isClear, topics.length > 0),
      topics: topics.length ? topics : clear,
      beside: ownThings,
      thread: [
        ...ownThings,
        ...topics,
        ...stays.filter(isHome).slice(0, 1),
        ...clear,
        ...people.filter((name) => name.includes(' ')),
        ...thingsOf(titled),
        ...stays,
        ...englishOf(ofKind('thing', [...before, ...around.map((far) => at + far)])),
      ],
    }
  })
}

/** From one thing of a list to the next there are fewer words. */
const LIST_STEP = 4

/** "Redes, tridentes e espadas": who lists things means each of them. */
function isListed(one: number, other: number, words: readonly Word[]): boolean {
  const between = words.slice(Math.min(one, other) + 1, Math.max(one, other))
  const joins = between.some(({ text }) => text === ',' || text === 'e')
  return joins && between.length < LIST_STEP && !between.some(({ text }) => isPast(text))
}
/**
 * What is surely meant: of nameless things one, and another that is as clear. Each may be misread, and most pictures need no
 * second one. "No porto, um farol guiava os navios" shows the lighthouse first of all.
 */
function surestOf(
  pictures: readonly Picture[],
  words: readonly Word[],
  isClear: (picture: Picture) => boolean,
  hasTopic: boolean,
): Picture[] {
  const isNameless = ({ kind, name }: Picture) => !name && (kind === 'thing' || kind === 'trace')
  const nameless = pictures.filter(isNameless)
  const sure = nameless.filter(({ doubtful }) => !doubtful)
  const told = sure.length || hasTopic ? sure : nameless
  const particular = told.filter(({ noun }) => !isGeneral(noun))
  const isWhere = ({ at }: Picture) => IN.test(words[at - 1]?.plain ?? '')
  const first = particular.find((picture) => !isWhere(picture)) ?? particular[0] ?? told[0]
  const second = told.find(
    (picture) => picture !== first && (isClear(picture) || isListed(first?.at ?? 0, picture.at, words)),
  )
  return pictures.filter((picture) => !isNameless(picture) || picture === first || picture === second)
}

/** Whether a thing is none of these, by any of its words: "Ademar" is Ademar Ferreira da Silva. */
function isOther(thing: string, things: readonly string[]): boolean {
  const partsOf = (one: string) => one.split(' ').map((word) => word.replace(/s$/, ''))
  const known = things.flatMap(partsOf)
  return !partsOf(thing).some((part) => known.includes(part))
}

/** For so many pictures nothing stands for somebody again: four deaths in a row are not four graves. */
const TRACE_RESTS = 3

/** What a line's people and events have left behind, where one of the last pictures shows the same. */
function wornIn(shown: readonly Picture[], recent: readonly (readonly string[])[]): string[] {
  const one = (thing: string) => thing.replace(/s$/, '')
  const seen = recent.flat().map(one)
  return englishOf(shown.filter(({ kind, english }) => kind === 'trace' && seen.includes(one(english))))
}

/**
 * What the picture of a line shows: what its words name, else what the story has just spoken of. Where that is only
 * somebody, or could be anywhere, or is the very thing of the picture before, something else of the story joins it.
 */
function subjectAfter(recent: readonly (readonly string[])[], { shown, topics, beside, thread }: Told): string[] {
  const before = recent.at(-1) ?? []
  const worn = wornIn(shown, recent)
  const isFresh = (thing: string) => !worn.includes(thing)
  const isNew = (things: readonly string[]) => things.join() !== before.join()
  const withOther = (subject: readonly string[], others: readonly string[]) => {
    const fits = (thing: string) => isFresh(thing) && isOther(thing, subject)
    const hasPlace = subject.some(namesPlace)
    return [...subject, ...others.filter((thing) => fits(thing) && !(hasPlace && namesPlace(thing))).slice(0, 1)]
  }

  const named = englishOf(shown).filter(isFresh)
  const few = named.slice(0, MOST_THINGS - 1)
  if (!named.length) {
    const subject = [...thread, ...before].filter(isFresh).slice(0, 1)
    return isNew(subject) ? subject : withOther(subject, topics)
  }
  if (!isNew(named) || named.every(isGeneral)) return withOther(few, topics)
  const isEnough = thingsOf(shown).some(isFresh)
  return isEnough ? named.slice(0, MOST_THINGS) : withOther(few, [...beside, ...topics])
}

/**
 * Composes pictures for the lines of a narration without the text model. For each line, by its place, there are several:
 * the one that suits its role first, then others that look from somewhere else. None where neither the line nor those
 * around it name anything to be seen.
 */
export function createLocalPictures(lines: readonly SpokenLine[], whereabouts: string, title = '') {
  const stories = tell(title, lines)
  const ages = agesOf(
    lines.map(({ line }) => line),
    title,
  )
  const subjects: string[][] = []
  for (const told of stories) subjects.push(subjectAfter(subjects.slice(-TRACE_RESTS), told))

  return function* picturesOf(at: number): Generator<string> {
    const things = subjects[at] ?? []
    const known = things.filter((thing) => !isTooYoung(thing, ages[at]))
    const subject = (known.length ? known : things).join(', ')
    if (!subject) return
    // A picture that names a place of its own is not moved elsewhere, nor one of a story that has gone there.
    const { place = whereabouts } = stories[at] ?? {}
    const isThere = !namesPlace(subject) && whereabouts.includes(place)
    const ofPeople = ageOf(subject, ages[at])
    // "Em 1942, trezentos anos depois da morte de Galileu" names its own age.
    const isDated = ofPeople !== ages[at] && ageIn(lines[at]?.line ?? '')?.isScene
    const age = isDated ? ages[at] : ofPeople
    const placed = [subject, isThere && whereabouts, known.length > 0 && age].filter(Boolean).join(', ')
    const role = ANGLE_OF_ROLE[lines[at]?.role as PapelVisual] ?? 'wide_establishing'
    const first = CAMERA_ANGLE_SEQUENCE.indexOf(role)
    const unfit = UNFIT[sizeOf(subjects[at]?.[0] ?? '')]
    const angles = [...CAMERA_ANGLE_SEQUENCE.slice(first), ...CAMERA_ANGLE_SEQUENCE.slice(0, first)]
    for (const light of LIGHTS) {
      for (const angle of angles) if (!unfit.includes(angle)) yield `${VIEWS[angle]} of ${placed}${light}`
    }
  }
}
