import { ageIn, centuryName, PRESENT } from '@/comum/glossary/ages'
import { dividirFrases } from '@/comum/texto'
import { yearOf } from './ages-of-things'
import {
  AS_A_CHILD,
  GROWS_OLDER,
  HAPPENED,
  IS_BORN,
  isOfToday,
  LEAP,
  LOOKS_BACK,
  laterAge,
  OF_LONG_AGO,
} from './said-times'

/** Ages further apart than this belong to different stories. */
const SAME_STORY_YEARS = 60

/** A history of many ages leaves each of them somewhere on its way to the next: for so many more lines it is there. */
const SURELY_STILL = 2

/** What a story tells further on is an outlook. */
const MAIN_PART = 0.8

const THIS_CENTURY = 21

/** The first year may come late: the lines before it belong to it, too. */
const BEGINNING = 5

/** A story of the present, or of long ago, names the years of finds and studies: each holds for so many more lines. */
const AFTER_A_FIND = 1
const FIRST_FINDS = 1700
/** A story with more of them is a history, whatever it says of long ago. */
const FEW_YEARS = 3
/** A decade after the wars may be that of a find, while the story goes on in the past. */
const FINDS_SINCE = 1950

const isNear = (one: number, other: number | undefined, years: number) =>
  other !== undefined && Math.abs(other - one) <= years

/** What the years of a story have in common: its century, where all of them lie in one. */
function centuryOf(years: readonly (number | undefined)[]): string | undefined {
  const centuries = new Set(years.flatMap((year) => (year === undefined ? [] : Math.ceil(year / 100))))
  const [only = 0] = centuries
  if (centuries.size !== 1 || only >= THIS_CENTURY) return undefined
  return only > 0 ? centuryName(only) : `${centuryName(1 - only)} BC`
}

/** The age that the picture of each line belongs to; undefined where that is not certain. */
export function agesOf(lines: readonly string[], title = ''): (string | undefined)[] {
  let latest = Number.POSITIVE_INFINITY
  const scenes = lines.map((line) => {
    const told = ageIn(line)
    const year = yearOf(told?.age) ?? latest
    const isNews = year > latest && isNear(year, latest, SAME_STORY_YEARS) // "uma lei de 1952" in a story of 1920
    if (!told?.isScene && !isNews) return undefined
    latest = year
    return told?.age
  })
  const years = scenes.map(yearOf)
  const ancient = [title, ...lines].flatMap((line, i) => (OF_LONG_AGO.test(line) ? i : []))
  const tellsOfFinds =
    ancient.length > 1 ||
    ((ancient[0] ?? BEGINNING) < BEGINNING && years.filter(Boolean).length < FEW_YEARS) ||
    lines.filter(isOfToday).length > lines.length / 2
  const told = years.filter((year) => year !== undefined)
  const isChronicle = told.filter((year, i) => year - (told[i - 1] ?? year) > SAME_STORY_YEARS).length > 1
  const first = scenes.findIndex(Boolean)
  // "A cidade dormiu por dezessete séculos": the year of its find is not its own.
  const isLater = lines.slice(0, Math.max(first, 0)).some((line) => LEAP.test(line))
  const isAside = first > lines.length / 2 // "No século dezenove, moíam múmias para fazer tinta"
  const ofAll = tellsOfFinds || isLater || isAside ? undefined : centuryOf(years)

  /** Whether the story stays in the age of a line, rather than only glancing at it. */
  function staysIn(i: number): boolean {
    const year = years[i]
    if (year === undefined) return true // the present
    const before = years.slice(0, i).findLast((other) => other !== undefined)
    const after = years.slice(i + 1).find((other) => other !== undefined)
    if (before === undefined || isNear(year, before, SAME_STORY_YEARS) || isNear(year, after, SAME_STORY_YEARS))
      return true
    return year > before && year < FINDS_SINCE // a history of many ages
  }

  /** Whether the age that was named last may be over by now. */
  function isOver(i: number, since: number, year: number): boolean {
    if (tellsOfFinds && year > FIRST_FINDS) return i - since > AFTER_A_FIND
    // What a story tells at its end is an outlook.
    const next = years.slice(i, lines.length * MAIN_PART).find((other) => other !== undefined)
    const isOnItsWay = next !== undefined && next - year > SAME_STORY_YEARS
    return i - since > SURELY_STILL && ((isChronicle && isOnItsWay) || IS_BORN.test(lines[since] ?? ''))
  }

  const isSoon = first <= BEGINNING && !tellsOfFinds && !IS_BORN.test(lines[first] ?? '')
  let lasting = ageIn(title)?.age ?? (isSoon ? scenes[first] : undefined) // "O terremoto de 1755"
  let [since, hasLeapt] = [0, false]
  return lines.map((line, i) => {
    const [sentence = ''] = dividirFrases(line)
    const before = lasting
    if (scenes[i] && before && LOOKS_BACK.test(line)) return scenes[i]
    if (scenes[i]) {
      ;[lasting, since] = [staysIn(i) ? scenes[i] : undefined, i]
      return ageIn(sentence)?.isScene ? scenes[i] : (before ?? scenes[i]) // a picture shows how its line begins
    }
    const later = laterAge(line, lasting)
    if (later) {
      ;[lasting, since] = [later, i]
      return lasting
    }
    if (lasting === PRESENT) return lasting
    if (isOfToday(line) || AS_A_CHILD.test(line) || (i < first && !HAPPENED.test(line))) return undefined
    if (LEAP.test(line) || GROWS_OLDER.test(line) || isOver(i, since, yearOf(lasting) ?? 0)) lasting = undefined
    hasLeapt ||= LEAP.test(line)
    return LEAP.test(sentence) ? undefined : (lasting ?? (hasLeapt ? undefined : ofAll))
  })
}
