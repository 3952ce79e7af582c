import { BEAR_NAMES, IN_OR_OF } from '@/comum/glossary/look-up'
import { englishOf, type Picture } from '@/comum/glossary/pictures-in'
import type { Word } from '@/comum/glossary/read-words'
import { semAcentos } from '@/comum/texto'

/** Of what only the story tells: the leaves of which plant, the streets of which city. */
export const COULD_BE_ANY =
  /(?:^| )(?:animal|wing|skeleton|parasite|bird|insect|larva|egg|leaf|beak|claw|eye|horn|fin|tail|fruit|seed|grain|flower|plant|tree|city|village|town|house|building|tower|street|room|wall|door|window|roof|machine|box|tube|wheel|metal|wood|stone|rock|water|dust|(?<!black )hole|food|book|paper|tool|material|night|light|dawn|sunset|sky|sun)(?:e?s|e)?$|(?:^| )(?:leaves|larvae|grains)$/

/** Where or when something happens, rather than what is to be seen there. */
const SETTING =
  /^(?:sea|ocean|river|lake|coast|beach|shore|riverbank|morning light|hour before dawn|rain|snow|sand|island|mountain|hill|hillside|forest|dense forest|open plain|valley|desert|harbor|quay|road|public square|neighborhood|park|backyard|farm|factory|laboratory|kitchen|hospital ward|ship's deck|table|shop front|bar counter)s?$/

/** Whether a thing tells little of what one sees: of a street full of little flags it is these that matter. */
export const isGeneral = (noun = ''): boolean => SETTING.test(noun) || (!noun.includes(' ') && COULD_BE_ANY.test(noun))

/** What is named so often is no aside. */
const OFTEN = 3

/** The things to which so many sentences of a narration come back, the most frequent first. */
export function recurringIn(pictures: readonly Picture[], words: readonly Word[], often = 2): string[] {
  const sentences = new Map<string, Set<number | undefined>>()
  for (const { noun, at } of pictures) {
    if (noun) sentences.set(noun, (sentences.get(noun) ?? new Set()).add(words[at]?.sentence))
  }
  return [...sentences]
    .filter(([, { size }]) => size >= often)
    .sort(([, a], [, b]) => b.size - a.size)
    .map(([noun]) => noun)
}

/** "Garrincha, a alegria do povo", "Apollo 11: oito dias", or only "Mozart" */
const CALLED = /^(\p{Lu}\p{L}+(?: \d+)?)(, [ao]s? |: |$)/u

/**
 * Of whom a story tells, or of what has a name. "A tragédia de Mariana" is about a town, "a queda do Concorde" about what has
 * the name. Where a title says nothing, the first sentence tells.
 */
function heroesOf(title: string, pictures: readonly Picture[], words: readonly Word[]): string[] {
  const titled = pictures.filter(({ at }) => words[at]?.line === 0)
  const isToldAgain = (name: string) => words.some(({ text, sentence }) => sentence > 1 && semAcentos(text) === name)
  const [, called = '', follows] = CALLED.exec(title) ?? []
  const isWord = words.some(({ text, root }) => root === words[0]?.root && /^\p{Ll}/u.test(text)) // "Sangue, o rio …" has no name
  if (called && !isWord && (follows || isToldAgain(semAcentos(called))) && !titled.some(({ at }) => at === 0)) {
    const { noun = '' } = titled[0] ?? {}
    const kind = follows && BEAR_NAMES.test(noun) ? noun : '' // "Cacareco, o rinoceronte"
    if (/\p{Lu}/u.test(kind)) return [kind] // "Marte, o planeta vermelho"
    return [`${kind} ${semAcentos(called)}`.trim()]
  }
  const names = (from: readonly Picture[]) => from.filter(({ kind }) => kind === 'name')
  if (titled.length) {
    const ofTown = titled.length > 1 ? IN_OR_OF : /^(?:de|das?|dos|em|na)$/
    return englishOf(
      names(titled).filter(({ at, english }) => english.includes(' ') || !ofTown.test(words[at - 1]?.plain ?? '')),
    )
  }
  const first = pictures.filter(({ at }) => words[at]?.sentence === 1)
  return englishOf(
    names(first).filter(({ english }) => english.includes(' ') && isToldAgain(english.split(' ').at(-1) ?? '')),
  )
}

const COMPARES = /^(?:como|parec|feito)/

/** What a story is about, the surest first. Its first line is the title. */
export function topicsOf(title: string, pictures: readonly Picture[], words: readonly Word[]): string[] {
  const titled = pictures.filter(({ at }) => words[at]?.line === 0)
  const isCompared = (at: number) => words.slice(Math.max(0, at - 3), at).some(({ plain }) => COMPARES.test(plain))
  // "A doença das estátuas vivas" tells of no statue, and its narration of none.
  const isToldOf = ({ noun, at }: Picture) =>
    pictures.some((other) => other.noun === noun && words[other.at]?.line !== 0) ||
    words.some(({ root, line }, i) => line !== 0 && root === words[at]?.root && !isCompared(i))
  const isList = titled.filter(({ kind }) => kind === 'thing').length > 2 // "O galo, o pato e a ovelha"
  const things = [
    ...(isList ? [] : titled.filter(isToldOf)).flatMap(({ noun, name, english }) => (name ? english : (noun ?? []))),
    ...recurringIn(pictures, words, OFTEN),
  ]
  return [
    ...heroesOf(title, pictures, words),
    ...things.filter((thing) => !COULD_BE_ANY.test(thing)),
    ...englishOf(titled.filter(({ kind }) => kind === 'place')),
  ]
}
