/** A year in the middle of an age: "19th century", "1940s". The present belongs to no story of its own. */
export function yearOf(age = ''): number | undefined {
  const [, century, isBefore] = /^(\d+)\w\w century( BC)?$/.exec(age) ?? []
  if (century) return isBefore ? 50 - Number(century) * 100 : Number(century) * 100 - 50
  const decade = /^(\d+)s$/.exec(age)?.[1]
  return decade ? Number(decade) + 5 : undefined
}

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
  '1st century': 'Jesus Christ|Nero|Caligula|Vespasiano',
  '15th century': 'Joan of Arc|Gutenberg|Christopher Columbus',
  '16th century': 'Leonardo da Vinci|Michelangelo|Lutero|Henry VIII|Shakespeare|Camoes',
  '17th century': 'Louis XIV|Galileo|Newton|Rembrandt',
  '18th century': 'Mozart|Tiradentes|George Washington|Maria Antonieta|Marques de Pombal',
  '19th century': 'Napoleao|Beethoven|Pedro I|Pedro II|Joao VI|Princess Isabel|Darwin|Abraham Lincoln',
  '1930s': 'Hitler|Mussolini|Getulio Vargas',
}
const PEOPLE = Object.entries(LIVED).map(
  ([age, names]) => [age, new RegExp(`(?:^|, )(?:[A-Z]\\w+ )?(?:${names})(?!\\w| [A-Z])`)] as const, // "bridge George Washington" is none
)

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
