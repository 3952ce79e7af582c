import { ageAt } from './ages'
import { IDIOMS } from './idioms'
import { hasNames, hasProfession, IN, isPhraseAt, materialAt, nameAt, OF, placeAt } from './look-up'
import { isOffice, isPast, listOf, plainOf, type Word } from './read-words'
import { ABSTRACTIONS, COMPARISONS, DENIALS, HEAPS, METAPHORS, OF_ANOTHER, UNAWARE } from './words'

const setOf = (words: string) => new Set(listOf(words).map(plainOf))
const DENIES = setOf(DENIALS)
const UNAWARE_OF = setOf(UNAWARE)
const COMPARES = setOf(COMPARISONS)
const IS_OF_ANOTHER = setOf(OF_ANOTHER)
const IS_HEAP = setOf(HEAPS)
const IS_METAPHOR = setOf(METAPHORS)
const IS_ABSTRACT = setOf(ABSTRACTIONS)

/** What stands behind these is elsewhere, long gone, or only in somebody's mind. */
const KEEP_AWAY = [
  '(?:em vez|ao inves|ao contrario|no lugar|longe|quilometros|livres?|ao (?:norte|sul|leste|oeste)) d[eao]s?',
  'poucos passos|contra|em guerra com|falando em|capa(?:z|zes) de',
  '(?:falt|proib|evit)(?:a|ou|iu|am|aram|iram|ava|avam|ia|iam)', // "proibiu a escavação"
  '(?:resist\\w+|imunes?|(?:acostum|habitu)ad[ao]s?) a(?:os?|s)?', // "resistia ao fungo"
  'o mesmo que uma?',
  '(?:ach|pens|imagin|acredit)\\w+ que (?:ha|havia|era|eram|fosse)',
  '(?:guard|desenh|imagin)\\w+ na (?:cabeca|memoria)',
  'que (?:tinha|havia)m? \\w+[ai]d[ao]s?|onde (?:havia|existia|ficava)', // "que tinha escapado do navio"
]
const KEEPS_AWAY = new RegExp(`^(?:${KEEP_AWAY.join('|')}) `)

/** "O avião se chocou contra a serra" */
const HITS = /^(?:choc|bat|colid|esbarr|explod|arremess|jog|lanc|fogo|atir|dispar|avanc)/

/** How many words are not there to be seen, as one before them denies them: "um coronel sem patente achou petróleo". */
export function deniedAt(words: readonly Word[], at: number): number {
  const next = words.slice(at, at + 4).map(({ plain }) => plain)
  const isHit = next[0] === 'contra' && HITS.test(words[at - 1]?.plain ?? '')
  if (KEEPS_AWAY.test(next.join(' ')) && !isHit) return words.length - at
  if (next[0] === 'se' && words.slice(at, at + 6).some(({ plain }) => /sse[ms]?$/.test(plain))) return words.length - at // "se o Everest fosse"
  if (!DENIES.has(next[0] ?? '')) return 0
  const isWithout = next[0] === 'sem'
  const behind = words.slice(at + 1)
  if (behind.slice(0, 3).some(({ plain }, i) => UNAWARE_OF.has(plain) && behind[i + 1]?.plain === 'que')) return 0
  if (/[ai]d[ao]s?$/.test(next[1] ?? '') && !isWithout) return 2 // "corpos nunca identificados estavam no elevador"
  const place = behind.findIndex(({ plain }, i) => i > 0 && IN.test(plain))
  if (isWithout && place > 0) return place + 1 // "pousou sem combustível na floresta"
  const verb = behind.findIndex(({ text, plain, name }) => plain === 'que' || (!name && isPast(text))) // not "Moscou"
  const goesOn = isWithout && verb >= 0 && behind[verb]?.plain !== 'que'
  return goesOn ? verb + 1 : words.length - at
}

const BECOMES = /\b(?:vir|se torn)(?:a|ar|ou|aram|ava|avam|arem|asse|ando)$|^\S+ torn\w+-se$|\bse sent\w+$/
/** "O morro virou uma cratera" happened: of such things it is no figure of speech. */
const IS_REAL = /^(?:cratera|lago|deserto|ruina|cinza|po|ilha|pasto|represa)s?$/
const CALLS = /^(?:apelid|cham)(?:am?|ou|aram|avam?)$/
const IS = /^(?:é|era|foi|são|eram|foram)$/i

const IS_CALLED = /^chamad[ao]s?$/

/** Somebody, or an idea: whatever one says that it is, it only seems. */
const isNoThing = (word?: Word) => !!word && (!!word.person || IS_ABSTRACT.has(word.plain))

/**
 * Whether the next thing is not there, but only like what is: "mais altos do que prédios", "os preços viraram fumaça",
 * "Foreman era uma locomotiva". Nor is what comes later: "antes dos caminhões".
 */
export function comparesAt(words: readonly Word[], at: number): boolean {
  const [before, { plain = '' } = {}, after, later] = [words.slice(Math.max(0, at - 3), at), ...words.slice(at, at + 3)]
  if (plain === 'feito') return !/^(?:com|por|para|em|d[eao]s?)$/.test(after?.plain ?? '') // "feito gente", but "feito com leite"
  if (COMPARES.has(plain)) return true
  if (BECOMES.test(`${before.at(-1)?.plain} ${plain}`))
    return !/^[ao]s?$/.test(after?.plain ?? '') && ![after, later].some((word) => IS_REAL.test(word?.plain ?? '')) // "virou a página"
  if (plain === 'de' && before.some((word) => CALLS.test(word.plain))) return true // "chamavam o porto de Inferno"
  if (plain === 'de' && /^serv(?:e|em|ia|iam|iu|iram)$/.test(before.at(-1)?.plain ?? '')) return true // "o cacau servia de moeda"
  if (plain === 'de' && IS_CALLED.test(before.at(-1)?.plain ?? '')) return !after?.name
  if (plain === 'que') return before.some((word) => /^(?:mais|menos|maior|menor|melhor|pior)(?:es)?$/.test(word.plain)) // "mais depressa que um cavalo"
  if (plain === 'quanto') return before.some((word) => /^t(?:ao|ant[ao]s?)$/.test(word.plain)) // "tanto quanto um boi"
  if (plain === 'do') return after?.plain === 'que'
  if (plain === 'antes' && /^(?:que|mesmo)$/.test(after?.plain ?? '')) return true // "antes mesmo do café"
  if (plain === 'antes') return OF.test(after?.plain ?? '') && !/(?<!^exist|^hav|^surg)[aei]r$/.test(later?.plain ?? '') // not "antes de entrar"
  const isSaid = IS.test(words[at]?.text ?? '') && /^(?:[ao]s?|uma?)$/.test(after?.text ?? '') // but "foi à Guiana"
  return isSaid && isNoThing(before.at(-1)) // but "Foreman foi visto num trem"
}

type Part = (word: string) => boolean

function partOf(part: string): Part {
  if (part.endsWith('*')) return (word) => word.startsWith(part.slice(0, -1))
  if (part.startsWith('=')) return (word) => word === part.slice(1)
  return part === 'de' ? (word) => OF.test(word) : (word) => word === part
}

/** By the letter that they begin with. */
const IDIOMS_OF = new Map<string, Part[][]>()
for (const idiom of IDIOMS.split(';').map((phrase) => phrase.trim().toLowerCase())) {
  const letter = idiom[0] ?? ''
  IDIOMS_OF.set(letter, [...(IDIOMS_OF.get(letter) ?? []), idiom.split(/\s+/).map(partOf)])
}

/** How many words stand here that together mean something else than each of them: "três quartos" are no bedrooms. */
function idiomAt(words: readonly Word[], at: number): number {
  const idioms = IDIOMS_OF.get(words[at]?.text[0]?.toLowerCase() ?? '') ?? []
  const said = idioms.filter((idiom) => idiom.every((part, i) => part(words[at + i]?.text.toLowerCase() ?? '')))
  return Math.max(0, ...said.map(({ length }) => length))
}

const COUNTS = /^(?:uma?|dois|duas|tres|quatro|cinco|seis|sete|oito|nove|dez|cem|mil|\d+)$/

/** The same for figures of speech: "montanhas de café" are coffee, and "a chave do mistério" opens no door. */
function figureAt(words: readonly Word[], at: number): number {
  const [of = '', whose = ''] = words.slice(at + 1, at + 3).map(({ plain }) => plain)
  if (!OF.test(of) || placeAt(words, at)) return 0
  const singular = (words[at]?.root ?? '').replaceAll(/[´~]/g, '')
  const isSaidOfAnother = IS.test(words[at - 2]?.text ?? '') && /^[ao]s?$/.test(words[at - 1]?.plain ?? '')
  const other = isSaidOfAnother && !hasNames(words[at] as Word) ? placeAt(words, at + 2) : null
  if (other) return 2 + other.taken // "era o porão de Londres"
  // "A filha do presidente" is not he, and "gosto de metal" is no metal.
  if (IS_OF_ANOTHER.has(singular)) {
    const named = COUNTS.test(whose) ? 3 : 2 // "a espessura de duas moedas"
    const next = OF.test(words[at + named + 1]?.plain ?? '') ? named + 2 : named // "o nome de um vento do deserto"
    return next + ((placeAt(words, at + next) ?? nameAt(words, at + next))?.taken ?? 1)
  }
  if (IS_METAPHOR.has(singular) && IS_ABSTRACT.has(whose)) return `${of} ${whose}` === 'de verdade' ? 0 : 3
  return of === 'de' && IS_HEAP.has(singular) && !materialAt(words, at + 1) ? 2 : 0
}

/** Offices, times and undertakings have names, too: "o Partido Comunista". */
function officeAt(words: readonly Word[], at: number): number {
  const isKnown = placeAt(words, at) || isPhraseAt(words, at)
  const name = words[at] && isOffice(words[at]) && !isKnown ? nameAt(words, at) : null
  return name?.taken ?? 0
}

/** "Moscou decidiu" tells of a government, not of a city. */
const DECIDES =
  /^(?:aceit|acus|anunci|autoriz|cort|decid|declar|envi|exig|levant|mand|neg|ofere|orden|ped|pro[ií]b|recus|respond|suspeit|tem)\w*(?:ou|eu|iu|aram|eram|iram|ia|iam|ava|avam)$/
function governmentAt(words: readonly Word[], at: number): number {
  const place = placeAt(words, at)
  return place && DECIDES.test(words[at + place.taken]?.plain ?? '') ? place.taken : 0
}

const SOMEBODY =
  /^(?:menin[ao]|moc[ao]|rapaz|homem|mulher|filh[ao]|garot[ao]|jovem|cacador|soldado|estudante|velh[ao])$/

/** "O que Napoleão havia levado" tells of an earlier time: he is not there. */
function goneAt(words: readonly Word[], at: number): number {
  const name = words[at - 1]?.plain === 'que' ? nameAt(words, at) : null
  return name && /^(?:havia|tinha)m?$/.test(words[at + name.taken]?.plain ?? '') ? name.taken : 0
}

const CAME = /^(?:trazid|vind|chegad|importad)[ao]s?$/
const MADE = /^(?:comprad|feit|fabricad|encomendad|construid)[ao]s?$/

/** "Um pastor dos Urais" and a ship "comprado na Inglaterra" may be anywhere; "o rei da Espanha" is there. */
function originAt(words: readonly Word[], at: number): number {
  const [article, who, { plain: leads = '' } = {}] = [words[at - 2]?.plain ?? '', words[at - 1], words[at]]
  const said = who?.plain ?? ''
  const isSomebody = (/^uma?$/.test(article) && hasProfession(who)) || SOMEBODY.test(plainOf(who?.text ?? ''))
  const cameFrom = OF.test(leads) && (isSomebody || CAME.test(said))
  const madeIn = IN.test(leads) && MADE.test(said) && !/^(?:foi|foram|eram?)$/.test(article)
  const place = cameFrom || madeIn ? placeAt(words, at + 1) : null
  return place ? place.taken + 1 : 0
}

/** How many words from here on show nothing: an age, or words that mean something else. */
export function silentAt(words: readonly Word[], at: number): number {
  const age = ageAt(words, at)
  if (age) return age.taken
  for (const find of [idiomAt, figureAt, officeAt, governmentAt, originAt, goneAt]) {
    const taken = find(words, at)
    if (taken) return taken
  }
  return 0
}
