/**
 * Builds the negative prompt that goes with a scene's picture. Groups of short phrases are
 * gathered once into TERMOS, and joined whole they suit the bald, clean-shaven protagonist. For
 * another character, negativoPara tests the description for the traits in PERMITE and leaves out
 * the phrases that would forbid them. The result does not pass through limparPromptFinal, so words
 * struck from the positive prompt, such as "no" and "fingers", can stand here.
 */
const LIMITES_DO_CORPO = ['no extra fingers', 'no malformed hands', 'no distorted limbs']

/**
 * PERMITE repeats all of these but the first, word for word. A phrase reworded here has to be
 * reworded there too, or it stays in force for a character with hair or a beard.
 */
const ROSTO = [
  'no changing face structure between scenes',
  'no facial hair',
  'no mustache',
  'no stubble',
  'no goatee',
  'no gray hair',
  'no full head of hair',
  'no hairstyle on top of the head',
  'no young man with hair',
]

const UMA_PESSOA = [
  'solo portrait',
  'exactly one person in frame',
  'no duplicate person',
  'no cloned character',
  'no split screen',
  'no diptych',
  'no collage of portraits',
  'no character sheet',
  'no character turnaround',
  'no mirrored double',
  'another person only when the scene requires one',
  'any other person visibly different from the protagonist',
  'no second bald man',
  'no second clean-shaven man',
  'background groups always blurred',
  'background groups always out of focus',
  'background groups always far away',
  'no dense crowd',
  'no sharp group in front',
  'varied hairstyles in background groups',
]

const SEM_LETRAS = [
  'no text',
  'no writing',
  'no letters',
  'no numbers',
  'no readable signs',
  'no readable posters',
  'no readable certificates',
  'no readable screen content',
  'no logos',
  'no brand names',
  'no watermarks',
  'no tickers',
  'no spreadsheets',
  'no wall text',
  'no stickers',
  'no titles on book spines',
  'signage only blank or abstract',
  'screens only abstract colors or graphs',
  'no multi-monitor setups',
  'no cluttered screens',
]

const MAOS_E_BRACOS = [
  'no exaggerated gestures in focus',
  'no deformed fingers',
  'no clenched fist close-ups',
  'no several objects held at once',
  'no object in each hand',
  'no small scattered objects in the hands',
  'no floating arms',
  'no stretched arms',
  'no isolated raised arms',
]

const LUZ = ['no light beams', 'no laser effects', 'no lens flare', 'no neon glow', 'no flashing lights']

const ACABAMENTO = [
  'no photorealistic skin texture',
  'no 3D render',
  'no semi-realistic rendering',
  'no heavy realistic shading',
  'no painterly drift',
  'no blurred body parts',
  'no duplicated body parts',
  'no floating objects that the scene does not account for',
  'no disconnected deformed props',
]

/**
 * The two lists multiply to 15 phrases, from "extra limbs" to "missing fingers"; one more defect
 * word adds five.
 */
const DEFEITOS = [
  ...['extra', 'duplicate', 'missing'].flatMap((defeito) =>
    ['limbs', 'arms', 'legs', 'hands', 'fingers'].map((parte) => `${defeito} ${parte}`),
  ),
  'fused fingers',
  'twisted neck',
  'head facing the wrong way',
  'bad anatomy',
  'bad proportions',
  'deformed hands',
  'mutated hands',
  'deformed face',
  'crossed eyes',
]

const OBJETOS_NAS_MAOS = [
  'hand clipping through object',
  'object clipping through hand',
  'floating object',
  'disconnected hand',
  'object held incorrectly',
  'mirrored object',
  'inverted object',
  'backwards object',
  'upside-down object',
]

const ACESSORIOS = [
  'no cap',
  'no baseball cap',
  'no sunglasses',
  'no glasses',
  'no eyewear',
  'no jacket accessories unless the scene is explicitly a profile-picture render',
]

/**
 * Kept as a list, not as joined text, so that negativoPara can drop single phrases and leave the
 * order of the others unchanged.
 */
const TERMOS = [
  ...LIMITES_DO_CORPO,
  ...ROSTO,
  ...UMA_PESSOA,
  ...SEM_LETRAS,
  ...MAOS_E_BRACOS,
  ...LUZ,
  ...ACABAMENTO,
  ...DEFEITOS,
  ...OBJETOS_NAS_MAOS,
  ...ACESSORIOS,
]

/** What no scene may show, with the channel's own protagonist: bald, clean-shaven, without glasses. */
export const NEGATIVO_CENA_BRV = TERMOS.join(', ')

/** What another character may have of it. */
const PERMITE: [traco: RegExp, termos: string[]][] = [
  [/(?<!facial )\bhair\b/i, ['no full head of hair', 'no hairstyle on top of the head', 'no young man with hair']],
  [/\bgr[ae]y[^,]*(?<!facial )\bhair\b/i, ['no gray hair']],
  [/\b(?:beard|facial hair|mustache|stubble|goatee)\b/i, ['no facial hair', 'no mustache', 'no stubble', 'no goatee']],
  [/glasses\b/i, ['no glasses', 'no eyewear']],
  [/\bsunglasses\b/i, ['no sunglasses']],
  [/\bcap\b/i, ['no cap', 'no baseball cap']],
]

/** The negative prompt for a character as a prompt describes him or her: it forbids nothing that the prompt asks for. */
export function negativoPara(descricao: string): string {
  // Several traits may apply at once. "gray buzz cut hair, dark facial hair" lifts the bans on
  // head hair, gray hair and beards, while "facial hair" alone does not count as head hair.
  // "sunglasses" also matches the pattern for glasses, so it lifts both bans; plain "glasses"
  // leaves "no sunglasses" in place.
  const permitidos = PERMITE.flatMap(([traco, termos]) => (traco.test(descricao) ? termos : []))
  return TERMOS.filter((termo) => !permitidos.includes(termo)).join(', ')
}
