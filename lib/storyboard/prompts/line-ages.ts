import { ageIn, centuryName, PRESENT } from '@/comum/glossary/ages'
import { dividirFrases } from '@/comum/texto'

/** Ages further apart than this belong to different stories. */
const SAME_STORY_YEARS = 60

/** A history of many ages leaves each of them somewhere on its way to the next: for so many more lines it is there. */
const SURELY_STILL = 2

/** What a story tells further on is an outlook. */
const MAIN_PART = 0.8

const THIS_CENTURY = 21

/** The first year may come late: the lines before it belong to it, too. */
const BEGINNING = 5

/** The story leaves the age that was named last, for one that nobody names; "dois anos depois" it is still the same. */
const LEAP =
  /(?<!\p{L})(?:hoje|atualmente|existe|continuam?|há (?:\S+ ){1,4}(?:mil|milhões de|bilhões de) anos|(?:durante|por) (?:\S+ ){1,3}(?:décadas|séculos)|(?:(?<!(?<! e )(?:um|dois|três|quatro|cinco|seis|sete|oito|nove|dez|poucos) )anos|décadas|séculos?|milênios|gerações) (?:depois|antes|atrás|mais tarde))(?!\p{L})/iu

const TENS = ['dez', 'vinte', 'trinta', 'quarenta', 'cinquenta', 'sessenta', 'setenta', 'oitenta', 'noventa']
const UNITS = ['um', 'dois', 'três', 'quatro', 'cinco', 'seis', 'sete', 'oito', 'nove']
const YEARS_LATER = new RegExp(
  `(?<!\\p{L})(?:(\\d\\d)|(${TENS.join('|')})(?: e (${UNITS.join('|')}))?) anos (?:depois|mais tarde)(?!\\p{L}| d)`,
  'iu',
)

const TO_COME = 2030

/** The decade that a story reaches "vinte e nove anos depois". */
function laterAge(line: string, age: string | undefined): string | undefined {
  const [, figures, tens = '', unit = ''] = YEARS_LATER.exec(line.toLowerCase()) ?? []
  const years = Number(figures ?? (TENS.indexOf(tens) + 1) * 10 + UNITS.indexOf(unit) + 1)
  const decade = /^(\d+)s$/.exec(age ?? '')?.[1]
  const reached = Math.floor((Number(decade) + 5 + years) / 10) * 10
  return years && reached < TO_COME ? `${reached}s` : undefined
}

/** "Foi", "chegou", "viram", "andava", "vivia", but no "história" nor "energia" */
const HAPPENED =
  /(?<!\p{L})(?:foi|foram|eram?|fora|tinham?|havia|vinham?|veio|vieram|fez|disse|deu|leu|viu|riu|pôs|pôde|teve|esteve|quis|trouxe|soube|(?:qu|ab|cob|cor|mor|fer|prefe)r?ria|(?:sur|fu|exi|diri)gia|(?:reu|u)nia|(?:er|se|conse)guia|[a-zç]{2,}[dtvzbclp]ia|\p{L}{2,}(?:ou|eu|iu|[aei]ram|avam?|iam|ía))(?!\p{L})/iu
const IS_SO =
  /(?<!\p{L})(?:é|são|está|estão|há|têm|tem|dão?|dá|vai|vão|vem|vêm|sabem?|fazem?|podem?|vivem?|ficam?|pesam?|medem?|crescem?|levam?|usam|precisam?|custam|passam|chegam|moram|trabalham|conhecem?|criam|comem?|bebem?|rompem?|esperam|desenham?|cavam?|movem?|descem?|sobem?|lançam|guardam|continuam?|carregam|mergulham|enchem?|gastam?|amanhecem?|ainda \p{L}+[ae]m?|\p{L}{2,}[aei]mos|desde \d{4})(?!\p{L})/iu

/** What is still so today, in a story of the past: "ela está na bandeira do país". */
const isOfToday = (line: string) => IS_SO.test(line) && !HAPPENED.test(line)

/** "Dois mil anos antes dos egípcios", "há milhões de anos" */
const OF_LONG_AGO =
  /(?<!\p{L})(?:(?:mil(?: e \p{L}+)?|milhões de|milhares de|bilhões de) anos|milênios?|pirâmides|faraós?|maias|neandertais|neandertal|sumérios|babilônios|Troia|Esparta|dinossauros|antes de Cristo|a\.C)(?!\p{L})/iu

/** A story of the present, or of long ago, names the years of finds and studies: each holds for so many more lines. */
const AFTER_A_FIND = 1
const FIRST_FINDS = 1700
/** A story with more of them is a history, whatever it says of long ago. */
const FEW_YEARS = 3
/** A decade after the wars may be that of a find, while the story goes on in the past. */
const FINDS_SINCE = 1950

/** "Na guerra, ele já tinha escapado": the story itself is elsewhere. */
const LOOKS_BACK = /(?<!\p{L})(?:tinha|havia)m? (?:\p{L}+ )?\p{L}+[ai]d[ao]s?(?!\p{L})/iu

/** A childhood that is told of within a grown person's story */
const AS_A_CHILD = /(?<!\p{L})(?:quando (?:menin[ao]|criança|garot[ao])|na infância)(?!\p{L})/iu

/** A life goes on from one decade to the next: "Aos setenta, desenhou a cúpula". */
const GROWS_OLDER = /(?<!\p{L})aos (?:vinte|trinta|quarenta|cinquenta|sessenta|setenta|oitenta|noventa|cento)/iu
const IS_BORN = /(?<!\p{L})nasc(?:eu|id[ao])(?!\p{L})/iu

/** A year in the middle of an age: "19th century", "1940s". The present belongs to no story of its own. */
function yearOf(age = ''): number | undefined {
  const [, century, isBefore] = /^(\d+)\w\w century( BC)?$/.exec(age) ?? []
  if (century) return isBefore ? 50 - Number(century) * 100 : Number(century) * 100 - 50
  const decade = /^(\d+)s$/.exec(age)?.[1]
  return decade ? Number(decade) + 5 : undefined
}

const isNear = (one: number, other: number | undefined, years: number) =>
  other !== undefined && Math.abs(other - one) <= years
/** Things that earlier ages did not have, by their first year. */
const SINCE = {
  1830: 'railway|train|locomotive|railroad|steamship|steamboat',
  1840: 'post office|photograph|camera|telegraph|telegram',
  1880: 'telephone|skyscraper|power plant|power lines|elevator|tram|bicycle|typewriter',
  1900: 'car|automobile|truck|bus|taxi|airplane|submarine|film|cinema|motorcycle|tractor',
  1920: 'radio|microphone|loudspeaker|refrigerator|airport|runway|plastic',
  1940: 'television|helicopter|computer|rocket|satellite|spacecraft|space probe|space station|space suit|outer space|Brasilia|shipping container|radar|nuclear',
  1980: 'mobile phone|laptop|server racks|fiber optic',
}
const YOUNGER = Object.entries(SINCE).map(
  ([first, things]) => [Number(first), new RegExp(`\\b(?:${things})(?:s|es)?\\b`)] as const,
)

/** Somebody of one century may well have lived in the next. */
const LIVES_ON = 100

/** When people lived whom stories of other ages mention, too. */
const LIVED = {
  '1st century BC': 'Cleopatra',
  '1st century': 'Jesus Cristo|Nero|Caligula|Vespasiano',
  '15th century': "Joana d'Arc|Gutenberg|Cristovao Colombo",
  '16th century': 'Leonardo da Vinci|Michelangelo|Lutero|Henrique VIII|Shakespeare|Camoes',
  '17th century': 'Luis XIV|Galileu|Newton|Rembrandt',
  '18th century': 'Mozart|Tiradentes|George Washington|Maria Antonieta|Marques de Pombal',
  '19th century': 'Napoleao|Beethoven|Pedro I|Pedro II|Joao VI|Princess Isabel|Darwin|Abraham Lincoln',
  '1930s': 'Hitler|Mussolini|Getulio Vargas',
}
const PEOPLE = Object.entries(LIVED).map(([age, names]) => [age, new RegExp(`\\b(?:${names})(?!\\w| [A-Z])`)] as const)

/** Whether an age did not have a thing yet: a "carro" of 1887 is no car. */
export function isTooYoung(thing: string, age: string | undefined): boolean {
  const last = (yearOf(age) ?? Number.POSITIVE_INFINITY) + (age?.endsWith('0s') ? 4 : 49)
  return YOUNGER.some(([first, things]) => last < first && things.test(thing))
}

/** The age of a picture that shows these things: that of its people, else the story's. */
export function ageOf(things: string, story: string | undefined): string | undefined {
  const own = PEOPLE.find(([, names]) => names.test(things))?.[0]
  const year = yearOf(story) ?? Number.POSITIVE_INFINITY
  return own && Math.abs((yearOf(own) ?? 0) - year) > LIVES_ON ? own : story
}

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
