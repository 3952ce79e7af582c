import { ageIn } from '@/comum/glossary/pictures-in'
import { dividirFrases } from '@/comum/texto'

/** Ages further apart than this belong to different stories. */
const SAME_STORY_YEARS = 60

/** The history of glasses leaps through the ages, and not only at its end: each of them lasts for so many more lines. */
const IN_A_CHRONICLE = 2
const CHRONICLE_YEARS = 150
const MAIN_PART = 0.8

/** A decade after the wars may be that of a find, while the story goes on in the past. */
const FINDS_SINCE = 1950

const PRESENT = 'present day'

/** Further on, a story may glance at another age: "no século VI, dois frades levaram ovos", "ele viveu até 2005". */
const BEGINNING = 5
/** "Em maio de 1890", "o rolo chegou em 1890", but not "a lei de 1890". */
const DATED = /^[^,;:]*(?<!\p{L})(?:em|n[ao]) (?:[^,;:]* de )?\d{4}|^Nos anos/iu

/** "A química do século XVII" is older than the scene in which somebody studies it. */
const OF_AN_AGE = /(?<!\p{L})d[oa]s? (?:século|anos)(?!\p{L})/iu

/** The story leaves the age that was named last, for one that nobody names; "dois anos depois" it is still the same. */
const LEAP =
  /(?<!\p{L})(?:hoje|atualmente|existe|continuam?|durante (?:\S+ ){1,3}(?:anos|décadas|séculos)|(?<!(?:um|dois|três|quatro|poucos) )(?:anos|décadas|séculos?|milênios|gerações) (?:depois|antes|atrás|mais tarde))(?!\p{L})/iu

const HAPPENED =
  /(?<!\p{L})(?:foi|eram?|fora|tinham?|havia|vinham?|\p{L}{2,}(?:ou|eu|iu|[aei]ram|avam?|[dtvz]ia|iam))(?!\p{L})/iu
const IS_SO = /(?<!\p{L})(?:é|são|está|estão|há|têm|tem|vivem?|ficam?|pesam?|medem?|crescem?|podem?)(?!\p{L})/iu

/** What is still so today, in a story of the past: "ela está na bandeira do país". */
const isOfToday = (line: string) => IS_SO.test(line) && !HAPPENED.test(line)

/** "Dois mil anos antes dos egípcios", "há milhões de anos" */
const OF_LONG_AGO =
  /(?<!\p{L})(?:(?:mil|milhões de|milhares de|bilhões de) anos|milênios?|pirâmides|faraós?|dinossauros|antes de Cristo|a\.C)(?!\p{L})/iu

/** A story of mostly the present, or of long ago, names the years of finds and studies: each holds for so many more lines. */
const AFTER_A_FIND = 1
const FIRST_FINDS = 1700
const PAST_STORY = 0.5

/** A life goes on from one decade to the next: "Aos setenta, desenhou a cúpula". */
const AT_THE_AGE_OF = /(?<!\p{L})aos (?:vinte|trinta|quarenta|cinquenta|sessenta|setenta|oitenta|noventa|cento)/iu

/** "Na guerra, ele já tinha escapado": the story itself is elsewhere. */
const LOOKS_BACK = /(?<!\p{L})(?:tinha|havia)m? (?:\p{L}+ )?\p{L}+[ai]d[ao]s?(?!\p{L})/iu

/** A year in the middle of an age: "19th century", "1940s". The present belongs to no story of its own. */
function yearOf(age = ''): number | undefined {
  const [, century, isBefore] = /^(\d+)\w\w century( BC)?$/.exec(age) ?? []
  if (century) return isBefore ? 50 - Number(century) * 100 : Number(century) * 100 - 50
  const decade = /^(\d+)s$/.exec(age)?.[1]
  return decade ? Number(decade) + 5 : undefined
}

/** Whether the story stays in the age that a line names, rather than only glancing at it. */
function staysIn(
  year: number | undefined,
  years: readonly (number | undefined)[],
  at: number,
  isDated: boolean,
): boolean {
  if (year === undefined) return true // "Hoje" leads into the present
  const before = years.slice(0, at).findLast((other) => other !== undefined)
  const after = years.slice(at + 1).find((other) => other !== undefined)
  if (before === undefined && after === undefined) return isDated
  const isNear = (other = Number.POSITIVE_INFINITY) => Math.abs(other - year) <= SAME_STORY_YEARS
  if (isNear(before) || isNear(after)) return true
  return isDated && year < FINDS_SINCE && year > (before ?? 0) && year < (after ?? FINDS_SINCE)
}

/** Things that earlier ages did not have, by their first year. */
const SINCE = {
  1830: 'railway|train|locomotive|railroad|steamship|steamboat',
  1840: 'post office|photograph|camera|telegraph|telegram',
  1880: 'telephone|skyscraper|power plant|power lines|elevator|tram|bicycle|typewriter',
  1900: 'car|automobile|truck|bus|taxi|airplane|submarine|film|cinema|motorcycle|tractor',
  1920: 'radio|microphone|loudspeaker|refrigerator|airport|runway|plastic',
  1940: 'television|helicopter|computer|rocket|satellite|spacecraft|space suit|outer space|Brasilia|shipping container|radar|nuclear',
  1980: 'mobile phone|laptop|server racks|fiber optic',
}
const YOUNGER = Object.entries(SINCE).map(
  ([first, things]) => [Number(first), new RegExp(`\\b(?:${things})(?:s|es)?\\b`)] as const,
)

/** When people lived whom stories of other ages mention, too. */
const LIVED = {
  '1st century': 'Jesus Cristo|Nero|Caligula|Vespasiano',
  '15th century': "Joana d'Arc|Gutenberg|Cristovao Colombo",
  '16th century': 'Leonardo da Vinci|Michelangelo|Lutero|Henrique VIII|Shakespeare|Camoes',
  '17th century': 'Luis XIV|Galileu|Newton|Rembrandt',
  '18th century': 'Mozart|Tiradentes|George Washington|Maria Antonieta|Marques de Pombal',
  '19th century': 'Napoleao|Beethoven|Dom Pedro I|Dom Pedro II|Dom Joao VI|Princesa Isabel|Darwin|Abraham Lincoln',
  '1930s': 'Hitler|Mussolini|Getulio Vargas',
}
const PEOPLE = Object.entries(LIVED).map(([age, names]) => [age, new RegExp(`\\b(?:${names})(?!\\w)`)] as const)

/** The age of a picture that shows these things: that of its people, else the story's where it knew all of them. */
export function ageOf(things: string, story: string | undefined): string | undefined {
  const own = PEOPLE.find(([, names]) => names.test(things))?.[0]
  const year = yearOf(story) ?? Number.POSITIVE_INFINITY
  if (own && Math.abs((yearOf(own) ?? 0) - year) > SAME_STORY_YEARS) return own
  const last = year + (story?.endsWith('century') ? 49 : 4)
  return YOUNGER.some(([first, thing]) => last < first && thing.test(things)) ? undefined : story
}

/**
 * The age that the picture of each line belongs to; undefined where that is not certain. A picture shows how its line
 * begins: an age that is named in a later sentence of it only holds from there on. A line that shows nothing of its own
 * shows what came before it: "já constava da Constituição de 1891".
 */
export function agesOf(lines: readonly string[], showsItsOwn = (_line: number) => true): (string | undefined)[] {
  const named = lines.map(ageIn)
  const years = named.map((age, i) => (showsItsOwn(i) ? yearOf(age) : undefined))
  const stays = lines.map((line, i) => staysIn(yearOf(named[i]), years, i, i <= BEGINNING || DATED.test(line)))
  const told = years.slice(0, lines.length * MAIN_PART).filter((year, i) => year !== undefined && stays[i]) as number[]
  const isChronicle = told.some((year, i) => year < FINDS_SINCE && year - (told[i - 1] ?? year) > CHRONICLE_YEARS)
  // A story may begin before it says when.
  const first = named.findIndex(Boolean)
  const ancient = lines.flatMap((line, i) => (OF_LONG_AGO.test(line) ? i : []))
  const tellsOfFinds =
    ancient.length > 1 ||
    (ancient[0] ?? BEGINNING) < BEGINNING ||
    lines.filter(isOfToday).length > lines.length * PAST_STORY
  const beginsThen = first <= BEGINNING && stays[first] && !tellsOfFinds
  let lasting = beginsThen ? named[first] : undefined
  let since = 0
  return lines.map((line, i) => {
    if (!named[i] && lasting !== PRESENT && (isOfToday(line) || (i < first && !HAPPENED.test(line)))) return undefined
    if (isChronicle && i - since > IN_A_CHRONICLE) lasting = undefined
    if (tellsOfFinds && i - since > AFTER_A_FIND && (yearOf(lasting) ?? 0) > FIRST_FINDS) lasting = undefined
    if (lasting?.endsWith('0s') && AT_THE_AGE_OF.test(line)) lasting = undefined
    const isAside = lasting && OF_AN_AGE.test(line)
    const own = !isAside && (stays[i] || showsItsOwn(i)) ? named[i] : undefined
    const [sentence = ''] = dividirFrases(line)
    const before = LEAP.test(sentence) ? undefined : lasting
    if (LOOKS_BACK.test(line) && tellsOfFinds) lasting = undefined
    if (own && lasting && LOOKS_BACK.test(line)) return own
    if (own) [lasting, since] = [stays[i] ? own : undefined, i]
    else if (LEAP.test(line)) lasting = undefined
    // "Em 1930, tudo mudou", but "todos voltaram, alguns em 1955".
    const beginning = showsItsOwn(i) ? sentence : (sentence.split(',')[0] ?? '')
    return (own && ageIn(beginning)) ?? before ?? own
  })
}
