import { lerSeculo } from '@/comum/seculos'
import { listOf, plainOf, type Word, wordsOf } from './read-words'
import { TIMES } from './words'

/** The age of what is told of today. */
export const PRESENT = 'present day'

export const centuryName = (century: number) =>
  `${century}${{ 1: 'st', 2: 'nd', 3: 'rd', 21: 'st' }[century] ?? 'th'} century`
const centuryOfYear = (year: string) => centuryName(Math.ceil(Number(year) / 100))

/** From twenty on. */
export const TENS = ['vinte', 'trinta', 'quarenta', 'cinquenta', 'sessenta', 'setenta', 'oitenta', 'noventa']

/** "Nos anos trinta", "a década de 70", but not "anos 30 vezes". */
function decadeAt(words: readonly Word[], at: number): number {
  const { plain = '' } = words[at] ?? {}
  return /^[2-9]0$/.test(plain) ? Number(plain) : TENS.includes(plain) ? (TENS.indexOf(plain) + 2) * 10 : 0
}

const NO_YEAR_BEHIND =
  /^(?:com|mais|menos|cerca|quase|uns|umas|[ao]s|postal|numero|codigo|alarme|sala|apartamento|voo|por)$/
const YEAR_BEHIND = /^(?:em|desde|ate|ano|apos|entre)$/

/** "1500 homens" and "a caixa postal 1663" name no year. */
function isYearAt(words: readonly Word[], at: number): boolean {
  const [before = '', after = ''] = [words[at - 1]?.plain, words[at + 1]?.plain]
  const isCount = after.length > 3 && after.endsWith('s')
  return YEAR_BEHIND.test(before) || !(NO_YEAR_BEHIND.test(before) || isCount)
}

const MONTH = /^(?:janeiro|fevereiro|marco|abril|maio|junho|julho|agosto|setembro|outubro|novembro|dezembro)$/

/** "No ano 80", "no ano de 828", "em junho de 793", "Em 845, …", but not "em 300 navios" nor "a noite de 26 de abril" */
function isEarlyYearAt(words: readonly Word[], at: number): boolean {
  const text = words[at]?.text ?? ''
  if (!/^\d{1,3}$/.test(text)) return false
  const [before = '', earlier = ''] = [words[at - 1]?.plain, words[at - 2]?.plain]
  if (before === 'ano' || (before === 'de' && earlier === 'ano')) return true
  if (text.length < 3) return false
  return (before === 'de' && MONTH.test(earlier)) || (before === 'em' && (words[at + 1]?.pause ?? true))
}

/** The age that a picture belongs to: "1755", "século XVIII" and "século dezoito" are the 18th century, "1983" the 1980s. */
export function ageAt(words: readonly Word[], at: number): { english: string; taken: number } | null {
  const { text = '', root, plain = '' } = words[at] ?? {}
  const isBefore = (from: number) => words[from]?.plain === 'antes' && words[from + 2]?.plain === 'cristo'
  if (/^\d+$/.test(text) && isBefore(at + 1)) return { english: `${centuryOfYear(text)} BC`, taken: 4 }
  if (isEarlyYearAt(words, at)) return { english: centuryOfYear(text), taken: 1 }
  if (/^\d{4}$/.test(text) && !isYearAt(words, at)) return null
  if (/^1[0-8]\d\d$/.test(text)) return { english: centuryOfYear(text), taken: 1 }
  if (/^20[3-9]\d$/.test(text)) return { english: PRESENT, taken: 1 } // what is expected
  if (/^(19|20)\d\d$/.test(text)) return { english: `${text.slice(0, 3)}0s`, taken: 1 }
  const decade = /^(?:anos|decada)$/.test(plain) ? decadeAt(words, plain === 'anos' ? at + 1 : at + 2) : 0
  if (decade) return { english: `19${decade}s`, taken: plain === 'anos' ? 2 : 3 }
  const behind = words.slice(at + 1, at + 4).map((word) => word.text)
  const century = root === 'seculo' ? lerSeculo(behind.join(' ')) : 0
  if (!century) return null
  return isBefore(at + 2)
    ? { english: `${centuryName(century)} BC`, taken: 5 }
    : { english: centuryName(century), taken: 2 }
}

/** "A Segunda Guerra Púnica" and "a Primeira Guerra do Ópio" are others. */
const WORLD_WAR = /(?<!\p{L})(?:primeira|segunda) guerra(?! (?:d[aeo]s?|púnica)(?!\p{L}))/iu

/** Wars and revolutions by which a story is dated as well as by a year. */
const DATED_BY: Record<string, string> = {
  'guerra dos cem anos': '14th century',
  'revolução francesa': '18th century',
  'guerra da crimeia': '19th century',
  'guerra do paraguai': '19th century',
  'guerra de canudos': '19th century',
  'primeira guerra': '1910s',
  'revolução russa': '1910s',
  'guerra civil espanhola': '1930s',
  'segunda guerra': '1940s',
  'guerra da coreia': '1950s',
  'guerra do vietnã': '1960s',
  'revolução cultural': '1960s',
  'guerra das malvinas': '1980s',
  'guerra do golfo': '1990s',
}
const OTHER_WAR = new RegExp(
  Object.keys(DATED_BY)
    .filter((war) => !WORLD_WAR.test(war))
    .join('|'),
  'iu',
)

/** An age that a line names, and whether the line takes place then. */
export interface ToldAge {
  age: string
  isScene: boolean
}

const IS_TIME = new Set(listOf(TIMES).map(plainOf))
const LEADS_THERE = /^(?:em|n[ao]s?|numa?|às?|era|entre|durante|após|antes|depois|por|para)$/
const BEGINS_THERE = /^(?:até|foi|só)$/
const IN_A_CLAUSE = /^(?:que|cuj[ao]s?|onde|desde|ja)$/

/** "Em maio de 1890" is when a line takes place; "a lei de 1890" and "um avião que caiu em 1945" are only older than it. */
function isSceneAt(words: readonly Word[], at: number): boolean {
  if (words[at + 1]?.plain === 'foi' && LEADS_THERE.test(words[at + 2]?.plain ?? '')) return true // "a final de 1936 foi em Berlim"
  let before = at - 1
  while (IS_TIME.has(words[before]?.plain ?? '') || /^\d{1,2}(?:º|h\d*)?$/.test(words[before]?.text ?? '')) before--
  let clause = at
  while (words[clause - 1] && !words[clause - 1]?.pause) clause--
  const begins = words[clause]?.text.toLowerCase() ?? '' // "Nas férias da Páscoa de 1856, …", "Até 1960, o lago …"
  const isLed =
    LEADS_THERE.test(words[before]?.text.toLowerCase() ?? '') || LEADS_THERE.test(begins) || BEGINS_THERE.test(begins)
  const isModel = before === at - 1 && !LEADS_THERE.test(words[before]?.text.toLowerCase() ?? '') // "um Ford 1929"
  if (before >= clause && (isModel || !isLed)) return false
  // "Gases criados em 1928 por um químico", "um homem nascido em 1904"
  const made = words[before - 1]?.plain ?? ''
  const isOlder =
    /^nascid/.test(made) || (/[ai]d[ao]s?$/.test(made) && /^(?:por|pel[ao]s?)$/.test(words[at + 1]?.plain ?? ''))
  if (isOlder && !/^(?:foi|foram|eram?|havia|tinha)$/.test(words[before - 2]?.plain ?? '')) return false
  // "Já se falava disso em 1791", but not "Já em 1791"
  return !words.slice(clause, Math.max(clause, before - 1)).some(({ plain }) => IN_A_CLAUSE.test(plain))
}

/**
 * The age that a line speaks of, where it names one. "Hoje" at a sentence's beginning leads the story into the present;
 * elsewhere it is an aside.
 */
export function ageIn(text: string): ToldAge | undefined {
  const words = wordsOf(text)
  const named = words.flatMap((word, at) => {
    const age = ageAt(words, at)?.english
    if (age) return { age, isScene: isSceneAt(words, at) }
    const begins = !words[at - 1] || /[.!?]/.test(words[at - 1]?.text ?? '')
    return begins && word.plain === 'hoje' ? { age: PRESENT, isScene: true } : []
  })
  const war = (OTHER_WAR.exec(text) ?? WORLD_WAR.exec(text))?.[0].toLowerCase()
  const ofWar = war && DATED_BY[war]
  return named.find(({ isScene }) => isScene) ?? (ofWar ? { age: ofWar, isScene: true } : named[0])
}
