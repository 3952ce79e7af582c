/*
 * Sorts a comma-separated description in English into vast, medium or small by looking at the
 * words in it. sizeOf splits the description, has sizeOfThing judge each thing by itself, and
 * keeps the largest answer. Each thing passes through tests in a fixed order, and the first that
 * fits decides, so the order is part of the result. A thing that no test recognizes counts as
 * medium. The word sets are built once, when the module loads, and are only read afterwards.
 */
import { PLACE_NAMES } from './look-up'
import { listOf } from './read-words'

/** Things too large to be seen from close by. */
const VAST = `
  ocean sea lake lagoon river strait gulf bay cove coast coastline beach island islet archipelago atoll peninsula isthmus cape
  delta swamp marsh reservoir dam waterfall canal harbor mountain mountains range peak summit hill hillside valley canyon cliff
  plateau plain volcano crater desert savanna steppe tundra forest jungle woodland rainforest grassland field cropland plantation
  glacier iceberg sky horizon storm hurricane cloud landscape land countryside continent country city village capital neighborhood
  road highway railway runway airport shipyard fortress castle skyscraper stadium quarry planet sun moon galaxy nebula
  universe orbit ship warship battleship fleet night darkness dawn dusk rain snow flood earth path trail rooftops
`

/** Things that get lost in a wide view. */
const SMALL = `
  coin coins button letter page paper note envelope seal ring key book diary notebook manuscript parchment papyrus map
  document report telegram newspaper photograph photographs poster stamp certificate contract treaty agreement ledger ledgers
  compass watch clock hourglass lens microscope syringe pill vial vials ampoules bottle bottles flask glass cup bowl bowls plate
  spoon knife match cigarette cigar pipe candle lamp lantern mirror mask amulet necklace bracelet jewel diamond gemstone crown
  medal trophy doll toys dice shoes boots gloves glasses spectacles handkerchief scarf comb needle thread screw screws nails tooth
  teeth bone skull fossil claw feather feathers egg seed seeds grains flower flowers petals leaf mushroom insect ant ants bee
  mosquito fly flea beetle spider scorpion butterfly larvae cocoon worm snail frog microchip chip wire screen telephone radio
  microphone keyboard fingerprint gavel instruments tools gears gold silver equations blackboard blackboards crystal pearl amber
  bacteria microbes virus neurons mold pills ball football gloves racket wristwatch stopwatch badge helmet helmets hat bullets
  mattress donkey oil sulfur meat bread cheese potatoes
`

/**
 * Looked up with single lowercase words, so an entry with a capital letter or a space in it could
 * never be found.
 */
const VAST_WORDS = new Set(listOf(VAST))
/**
 * A Set drops repeats, so a word listed twice, as "gloves" is, does no harm.
 */
const SMALL_WORDS = new Set(listOf(SMALL))

/** What is told of a thing after its name does not change its size: "water of lake" is as large as water. */
const AFTER_NAME = /\s(?:of|in|on|at|under|over|with|from|by|full|covered|surrounded|loaded|made)\s.*/
/** Something that happens needs room. */
const HAPPENS = /\b\w+ing\b/

/**
 * Expects one thing without its neighbours. "full moon" gives vast through "moon", "map of ocean"
 * gives small because only "map" is left to judge, and "horse" gives medium because neither set
 * has it.
 */
function sizeOfThing(thing: string): 'vast' | 'medium' | 'small' {
  // Both tests need the thing as it was written: the next step removes capitals and whatever
  // follows the name. "sinking boat" is vast here, though "boat" is in neither set and would
  // otherwise end as medium.
  if (HAPPENS.test(thing) || PLACE_NAMES.includes(thing)) return 'vast'
  // The pattern wants a space on both sides of the word it cuts at, so "full" at the very start of
  // "full moon" stays, while "bowl full of rice" becomes "bowl".
  const words = thing.toLowerCase().replace(AFTER_NAME, '').split(' ')
  // One matching word anywhere in the name is enough. The word is tried as it stands first, which
  // finds "glass", and then without one final "s", so that "lakes" finds "lake". Plurals formed in
  // other ways, such as "teeth", need an entry of their own.
  const isAmong = (sizes: Set<string>) => words.some((word) => sizes.has(word) || sizes.has(word.replace(/s$/, '')))
  // Asked before the small words, so a name with both kinds is vast: "castle key" is decided by
  // "castle".
  if (isAmong(VAST_WORDS)) return 'vast'
  return isAmong(SMALL_WORDS) ? 'small' : 'medium'
}

/** How much room a picture of these things needs: that of the largest. */
export function sizeOf(things: string): 'vast' | 'medium' | 'small' {
  // Only a comma followed by a space parts two things. "coin, lake" becomes small and vast, in
  // that order.
  const sizes = things.split(', ').map(sizeOfThing)
  // The array runs from the largest size down, and find stops at the first one present, so small
  // and vast together give vast. Splitting yields at least one thing even from an empty text, so
  // the fallback is reached only when everything was small. "as const" keeps the two sizes as
  // literal types, which the return type needs.
  return (['vast', 'medium'] as const).find((size) => sizes.includes(size)) ?? 'small'
}
