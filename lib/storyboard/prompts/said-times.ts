import { TENS } from '@/comum/glossary/ages'

/** How a narration says, without naming a year, that the story moves on, looks back or speaks of today. */
const saidIn = (...phrases: string[]) => new RegExp(`(?<!\\p{L})(?:${phrases.join('|')})(?!\\p{L})`, 'iu')

/** The story leaves the age that was named last, for one that nobody names; "dois anos depois" it is still the same. */
export const LEAP = saidIn(
  '(?<!de )hoje|atualmente|existe|continuam?',
  'há (?:cem|duzentos|trezentos|quinhentos|(?:\\S+ ){1,4}(?:mil|milhões de|bilhões de)) anos',
  '(?:durante|por) (?:\\S+ ){1,3}(?:décadas|séculos)',
  '(?:décadas|séculos?|milênios|gerações) (?:depois|antes|atrás|mais tarde)',
  '(?<!(?<! e )(?:um|dois|três|quatro|cinco|seis|sete|oito|nove|dez|poucos) )anos (?:depois|antes|atrás|mais tarde)',
)

const ROUND = ['dez', ...TENS]
const UNITS = ['um', 'dois', 'três', 'quatro', 'cinco', 'seis', 'sete', 'oito', 'nove']
const YEARS_LATER = new RegExp(
  `(?<!\\p{L})(?:(\\d\\d)|(${ROUND.join('|')})(?: e (${UNITS.join('|')}))?) anos (?:depois|mais tarde)(?!\\p{L}| d)`,
  'iu',
)

const TO_COME = 2030

/** The decade that a story reaches "vinte e nove anos depois". */
export function laterAge(line: string, age: string | undefined): string | undefined {
  const [, figures, tens = '', unit = ''] = YEARS_LATER.exec(line.toLowerCase()) ?? []
  const years = Number(figures ?? (ROUND.indexOf(tens) + 1) * 10 + UNITS.indexOf(unit) + 1)
  const decade = /^(\d+)s$/.exec(age ?? '')?.[1]
  const reached = Math.floor((Number(decade) + 5 + years) / 10) * 10
  return years && reached < TO_COME ? `${reached}s` : undefined
}

/** "Foi", "chegou", "viram", "andava", "vivia", but no "história" nor "energia" */
export const HAPPENED = saidIn(
  'foi|foram|eram?|fora|tinham?|havia|vinham?|veio|vieram|fez|disse|deu|leu|viu|riu|pôs|pôde|teve|esteve|quis|trouxe|soube',
  '(?:qu|ab|cob|cor|mor|fer|prefe)r?ria|(?:sur|fu|exi|diri)gia|(?:reu|u)nia|(?:er|se|conse)guia|[a-zç]{2,}[dtvzbclp]ia',
  '\\p{L}{2,}(?:ou|eu|iu|[aei]ram|avam?|iam|ía)',
)
const IS_SO = saidIn(
  'é|são|está|estão|há|têm|tem|dão?|dá|vai|vão|vem|vêm|sabem?|fazem?|podem?|vivem?|ficam?|pesam?|medem?|crescem?|levam?',
  'usam|precisam?|custam|passam|chegam|moram|trabalham|conhecem?|criam|comem?|bebem?|rompem?|esperam|desenham?|cavam?',
  'movem?|descem?|sobem?|lançam|guardam|continuam?|carregam|mergulham|enchem?|gastam?|amanhecem?',
  'ainda \\p{L}+[ae]m?|\\p{L}{2,}[aei]mos|desde \\d{4}',
)

/** What is still so today, in a story of the past: "ela está na bandeira do país". */
export const isOfToday = (line: string) => IS_SO.test(line) && !HAPPENED.test(line)

/** "Dois mil anos antes dos egípcios", "há milhões de anos" */
export const OF_LONG_AGO = saidIn(
  '(?:mil(?: e \\p{L}+)?|milhões de|milhares de|bilhões de) anos|milênios?|antes de Cristo|a\\.C',
  'pirâmides|faraós?|maias|neandertal|neandertais|sumérios|babilônios|Troia|Esparta|dinossauros',
)

/** "Na guerra, ele já tinha escapado": the story itself is elsewhere. */
export const LOOKS_BACK = saidIn('(?:tinha|havia)m? (?:\\p{L}+ )?\\p{L}+[ai]d[ao]s?')

/** A childhood that is told of within a grown person's story */
export const AS_A_CHILD = saidIn('quando (?:menin[ao]|criança|garot[ao])|na infância')

/** A life goes on from one decade to the next: "Aos setenta, desenhou a cúpula". */
export const GROWS_OLDER = saidIn(`aos (?:${TENS.join('|')}|cento)`)
export const IS_BORN = saidIn('nasc(?:eu|id[ao])')
