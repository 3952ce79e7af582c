import { IN_OR_OF, PLACE_NAMES } from './look-up'
import { picturesOf } from './pictures-in'
import { wordsOf } from './read-words'

/** Environments with the things that tell of them. */
const ENVIRONMENTS: Record<string, string> = {
  'polar ice landscape':
    'ice|snow|glacier|iceberg|ice sheet|pack ice|polar ice cap|blizzard|tundra|Antarctica|Arctic|Greenland|South Pole|North Pole',
  'desert landscape': 'desert|dune|sand|oasis|Sahara|caravan',
  'open ocean':
    'ocean|sea|wave|ship|boat|seabed|ocean floor|ocean trench|submarine|reef|whale|island|current|shipwreck|hull',
  'outer space':
    'planet|star|galaxy|orbit|space probe|spacecraft|Mars|Jupiter|Saturn|Venus|moon|comet|outer space|rocket|black hole|solar system',
  'dense forest': 'forest|jungle|tree|root|Amazon rainforest|forest canopy|jaguar|ant|anthill',
  'volcanic landscape': 'volcano|lava|crater|eruption|magma|ash',
  'mountain landscape': 'mountain|mountain range|valley|mountain peak|summit|plateau|canyon',
  'historic city': 'city|street|square|church|cathedral|bridge|palace|narrow alley|facade|quay|harbor|convent',
  'ancient ruins': 'temple|pyramid|tomb|pharaoh statue|sphinx|ruins|hieroglyphs|mummy case|sarcophagus|obelisk',
  'muddy mining land': 'gold|gold nugget|gold pan|gold mine|mine shaft|coal mine|quarry|ore|pickaxe',
  'underground passages': 'cave|tunnel|mine|crypt|catacombs|labyrinth|underground',
  'scientific laboratory': 'laboratory|sample|microscope|bacteria|microbes|living cells|test tube|molecular model',
  'open countryside': 'field|village|farm|harvest|plantation|cropland|cattle|plowed field|rice field',
}

const countOf = (english: string, things: string): number =>
  (english.match(new RegExp(`\\b(?:${things})(?:s|es)?\\b`, 'g')) ?? []).length

/** What a text speaks of, the most frequent first. */
const byFrequency = (english: string, things: readonly (readonly [name: string, words: string])[]) =>
  things
    .map(([name, words]) => ({ name, count: countOf(english, words) }))
    .filter(({ count }) => count > 0)
    .sort((a, b) => b.count - a.count)

/** A place that is named less often may be where somebody only passed; a short story names it once. */
const OFTEN = 3
const PICTURES_A_NAME = 5

/** The place that a documentary is about: its title names it, or its narration speaks of it more than of all others. */
function mainPlace(title: string, pictures: readonly string[]): string | undefined {
  const titleWords = wordsOf(title)
  const [titled, another] = picturesOf(titleWords).filter(({ kind }) => kind === 'place')
  const named = byFrequency(
    pictures.join(', '),
    PLACE_NAMES.map((name) => [name, name] as const),
  )
  // "De Santos a Lisboa", "O canal que arruinou a França" and "A bolha do Mississippi" take place elsewhere.
  const isThere = titled && !another && (titled.at === 0 || IN_OR_OF.test(titleWords[titled.at - 1]?.plain ?? ''))
  const isToldOf = named.length < OFTEN || named.some(({ name }) => name === titled?.english)
  if (isThere && isToldOf) return titled.english
  const mentions = named.reduce((sum, { count }) => sum + count, 0)
  // A life that begins on a farm and goes on in Paris takes place in neither.
  const enough = Math.min(OFTEN, pictures.length / PICTURES_A_NAME)
  return named.find(({ count }) => count >= enough && count > mentions / 2)?.name
}

export interface Setting {
  /** "historic city of Lisbon" */
  setting: string
  place?: string
  geography: string[]
}

/** Where pictures take place, by what they are described to show in English. Null where that is too little. */
export function settingShown(pictures: readonly string[], title = ''): Setting | null {
  const english = pictures.join(', ').replace(/depth[ -]of[ -]field/gi, '') // no countryside
  const environments = byFrequency(english, Object.entries(ENVIRONMENTS))
  const environment = environments.find(({ count }) => count > 1)?.name // one planet makes no outer space
  const place = environment === 'outer space' ? undefined : mainPlace(title, pictures)
  const near = environment === 'open ocean' ? 'near' : 'of'
  const setting = environment && place ? `${environment} ${near} ${place}` : (environment ?? place)
  return setting
    ? { setting, place, geography: environments.filter(({ count }) => count > 1).map(({ name }) => name) }
    : null
}

/** Where a narration takes place, by what it names. Null where it names too little. */
export function settingOf(narration: readonly string[], title = ''): Setting | null {
  // A ship that is called after a city leads nowhere near it, even in the title.
  const pictures = picturesOf(wordsOf(narration.join('\n')))
  const isShip = (word: string) => pictures.some(({ noun, name }) => noun && name === word)
  const places = title.split(' ').some(isShip) ? '' : title
  return settingShown(
    pictures.map(({ english, noun, name }) => (noun && name ? noun : english)),
    places,
  )
}
