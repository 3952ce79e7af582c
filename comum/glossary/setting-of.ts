import { PLACE_NAMES } from './look-up'
import { picturesIn } from './pictures-in'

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
  'ancient ruins':
    'temple|pyramid|tomb|pharaoh statue|sphinx|ruins|hieroglyphs|mummy case|sarcophagus|ancient writing|obelisk',
  'muddy mining land': 'gold|gold nugget|gold pan|gold mine|mine shaft|coal mine|quarry|ore|pickaxe',
  'underground passages': 'cave|tunnel|mine|crypt|catacombs|labyrinth|underground',
  'scientific laboratory': 'laboratory|sample|microscope|laboratory experiment|under a microscope|molecular model',
  'open countryside': 'field|village|farm|harvest|plantation|cropland|cattle|plowed field|rice field',
}

const countOf = (english: string, things: string): number =>
  (english.match(new RegExp(`\\b(?:${things})(?:s|es)?\\b`, 'g')) ?? []).length

function mostFrequent(english: string, things: readonly (readonly [string, string])[]): string[] {
  return things
    .map(([name, words]) => ({ name, count: countOf(english, words) }))
    .filter(({ count }) => count > 0)
    .sort((a, b) => b.count - a.count)
    .map(({ name }) => name)
}

/** The place that a documentary is about: its title names it, or its narration comes back to it. */
function mainPlace(title: string, english: string): string | undefined {
  const titled = PLACE_NAMES.find((name) => countOf(picturesIn(title).join(', '), name))
  if (titled) return titled
  const named = PLACE_NAMES.map((name) => ({ name, count: countOf(english, name) })).sort((a, b) => b.count - a.count)
  const [first, second] = named
  return first && first.count > (second?.count ?? 0) ? first.name : undefined
}

export interface Setting {
  /** "historic city of Lisbon" */
  setting: string
  place?: string
  geography: string[]
}

/** Where a narration takes place, by what it names. Null where it names too little. */
export function settingOf(narration: readonly string[], title = ''): Setting | null {
  const english = narration.flatMap(picturesIn).join(', ')
  const geography = mostFrequent(english, Object.entries(ENVIRONMENTS))
  const [environment] = geography
  if (!environment) return null
  const place = environment === 'outer space' ? undefined : mainPlace(title, english)
  const near = environment === 'open ocean' ? 'near' : 'of'
  return { setting: place ? `${environment} ${near} ${place}` : environment, place, geography }
}
