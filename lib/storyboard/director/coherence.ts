import type { IncoherentShot } from '@/comum/contratos/linha-do-tempo'
import { DEFEITOS_DE_ANATOMIA, DEFEITOS_DE_OBJETOS } from '@/comum/imagens/defeitos'
import type { StoryboardProfissional } from '@/comum/storyboard'
import { acharPalavras, contemPalavra } from '@/comum/texto'
import { longWords, wordOverlap } from '@/lib/storyboard/prompts/word-sets'
import {
  COLD_TERMS,
  COMBAT_TERMS,
  CROWD_TERMS,
  DESERT_TERMS,
  FIGHTING,
  FILLER_TERMS,
  PEOPLE_AT_WORK,
  VISUAL_TYPE_RULES,
  WEAPON_TERMS,
  WEAPONS_AND_COMBAT,
} from './coherence-terms'
import type { DocumentaryVisualType } from './visual-types'

export interface DocumentaryPolicies {
  humanPresencePolicy: string
  weaponsPolicy: string
  documentaryStrictMode: boolean
  explainWithImagesMode: boolean
  fluxPromptMode: boolean
  maxShotDurationMs: number
}

/** A documentary explains with its pictures; people and weapons appear only where the narration needs them. */
export const QV_DOCUMENTARY_POLICIES: DocumentaryPolicies = {
  humanPresencePolicy: 'minimal_by_default',
  weaponsPolicy: 'forbidden_by_default',
  documentaryStrictMode: true,
  explainWithImagesMode: true,
  fluxPromptMode: true,
  maxShotDurationMs: 4000,
}

const TYPES_WITH_PEOPLE: readonly string[] = [
  'scientist_at_work',
  'briefing_room',
  'human_for_scale',
  'soldier_presence',
]

/** The type of picture that the narration asks for; one of the last three shots' types has to be asked for louder. */
export function chooseBestDocumentaryVisualRole(
  blockText: string,
  sourceText: string,
  recentTypes: readonly string[],
): DocumentaryVisualType {
  const text = `${blockText} ${sourceText}`
  const recent = recentTypes.slice(-3)
  let best: { type: DocumentaryVisualType; score: number } = { type: 'generic_environment', score: 0 }
  for (const { type, priority, words } of VISUAL_TYPE_RULES) {
    const score = priority - (recent.includes(type) ? 20 : 0)
    if (score > best.score && contemPalavra(text, words)) best = { type, score }
  }
  return best.type
}

export const isHumanPresenceNecessary = (narration: string): boolean => contemPalavra(narration, PEOPLE_AT_WORK)

export const isWeaponVisualJustified = (narration: string): boolean => contemPalavra(narration, FIGHTING)

export const isHumanAllowedForType = (type: string): boolean => TYPES_WITH_PEOPLE.includes(type)

/** A prompt without what it says not to show: "no weapons" is what the text model is told, and often repeats. */
const shownBy = (prompt: string): string => prompt.replace(/\b(?:no|without)\s.*?(?=[,.;:]|\s[-—]\s|$)/gi, '')

export interface CoherenceCheck {
  isCoherent: boolean
  issues: string[]
  hasBadWeapon: boolean
  hasBadHuman: boolean
  hasLowInfo: boolean
  hasCombat: boolean
}

/** Whether an English prompt shows only what its Portuguese narration justifies. */
export function validateDocumentaryCoherence(
  prompt: string,
  narration = '',
  policies = QV_DOCUMENTARY_POLICIES,
): CoherenceCheck {
  const shown = shownBy(prompt)
  const hasBadWeapon =
    policies.weaponsPolicy === 'forbidden_by_default' &&
    contemPalavra(shown, WEAPON_TERMS) &&
    !isWeaponVisualJustified(narration)
  const hasCombat = contemPalavra(shown, COMBAT_TERMS)
  const hasBadHuman =
    policies.humanPresencePolicy === 'minimal_by_default' &&
    contemPalavra(shown, CROWD_TERMS) &&
    !isHumanPresenceNecessary(narration)
  const hasLowInfo = contemPalavra(shown, FILLER_TERMS)
  const issues = [
    hasBadWeapon && 'unjustified weapon/soldier in prompt',
    hasCombat && 'combat/action visual in documentary context',
    hasBadHuman && 'unjustified human crowd in prompt',
    hasLowInfo && 'low-information abstract filler shot',
  ].filter((issue) => issue !== false)
  return { isCoherent: issues.length === 0, issues, hasBadWeapon, hasBadHuman, hasLowInfo, hasCombat }
}

function severityOf({ hasBadWeapon, hasCombat, hasBadHuman }: CoherenceCheck): IncoherentShot['severity'] {
  if (hasBadWeapon || hasCombat) return 'high'
  return hasBadHuman ? 'medium' : 'low'
}

/** The shots whose prompts break the policies, in storyboard order. */
export const detectIncoherentShots = (
  { blocks }: StoryboardProfissional,
  policies = QV_DOCUMENTARY_POLICIES,
): IncoherentShot[] =>
  blocks.flatMap(({ blockId, text = '', shots }) =>
    shots.flatMap(({ shotId, promptFinalEn, sourceTextSpan }) => {
      if (!promptFinalEn) return []
      const check = validateDocumentaryCoherence(promptFinalEn, `${text} ${sourceTextSpan?.text ?? ''}`, policies)
      if (check.isCoherent) return []
      return {
        shotId,
        blockId,
        blockText: text.slice(0, 100),
        reason: check.issues,
        severity: severityOf(check),
        currentPrompt: promptFinalEn.slice(0, 120),
      }
    }),
  )

const WORD_CHARACTER = /[\p{L}\p{N}_]/u

/** Whether a text holds this phrase as it stands, not as a part of longer words. */
function holdsPhrase(text: string, phrase: string): boolean {
  for (let at = text.indexOf(phrase); at >= 0; at = text.indexOf(phrase, at + 1)) {
    const edges = `${text[at - 1] ?? ''}${text[at + phrase.length] ?? ''}`
    if (!WORD_CHARACTER.test(edges)) return true
  }
  return false
}

/** A text without this phrase, where it stands by itself. */
function withoutPhrase(text: string, phrase: string): string {
  if (!phrase || !holdsPhrase(text, phrase)) return text
  const edge = (part = '') => WORD_CHARACTER.test(part)
  return text
    .split(phrase)
    .reduce((before, after) => before + (edge(before.at(-1)) || edge(after[0]) ? phrase : ' ') + after)
}

interface Surroundings {
  dominantBiome?: string
  geography?: readonly string[]
  predominantClimate?: readonly string[]
  forbiddenBiomes?: readonly string[]
  /** The materials that the script names: an iceberg's ice is not foreign to the sea that it drifts in. */
  concreteVisualVocabulary?: readonly string[]
}

/** Whether a prompt stays in the documentary's own climate and landscape. */
export function validateThemeCoherence(prompt: string, context: Surroundings): { ok: boolean; reason?: string } {
  const { dominantBiome = '', geography = [], predominantClimate = [], forbiddenBiomes = [] } = context
  const { concreteVisualVocabulary = [] } = context
  const shown = shownBy(prompt).toLowerCase()
  // "Ice machine" allows that machine, but no glacier.
  const text = concreteVisualVocabulary.reduce((rest, named) => withoutPhrase(rest, named.toLowerCase()), shown)
  const forbidden = forbiddenBiomes.find((biome) => biome.length > 2 && holdsPhrase(shown, biome.toLowerCase()))
  if (forbidden) return { ok: false, reason: `forbidden biome term do projeto: "${forbidden}"` }

  const surroundings = [dominantBiome, ...geography, ...predominantClimate].join(' ')
  const foreign = (terms: readonly string[]) =>
    contemPalavra(surroundings, terms) ? undefined : acharPalavras(text, terms)[0]?.palavra
  const cold = foreign(COLD_TERMS)
  if (cold) return { ok: false, reason: `sinal de clima frio/polar hardcoded ("${cold}") em projeto não-polar` }
  const desert = foreign(DESERT_TERMS)
  if (desert) {
    return { ok: false, reason: `sinal de deserto/clima quente hardcoded ("${desert}") em projeto não-desértico` }
  }
  return { ok: true }
}

/** How much a prompt shows that the last four did not. */
export function validateVisualInformationGain(
  prompt: string,
  previousPrompts: readonly string[],
): 'high' | 'medium' | 'low' {
  const words = longWords(prompt)
  const overlap = Math.max(0, ...previousPrompts.slice(-4).map((previous) => wordOverlap(words, longWords(previous))))
  if (overlap > 0.65) return 'low'
  return overlap > 0.4 ? 'medium' : 'high'
}

const ALWAYS_LEFT_OUT = [
  ...WEAPONS_AND_COMBAT,
  ...['fantasy', 'sci-fi elements', 'cartoon', 'anime', 'illustration', 'watermark', 'logo'],
  ...['heavy motion blur', 'oversaturated colors', 'extreme HDR', 'generic stock photo', 'cheap CGI', 'videogame look'],
  ...[
    'low resolution',
    'pixelation',
    'compression artifacts',
    'plastic textures',
    'warped perspective',
    'tilted horizon',
  ],
  ...DEFEITOS_DE_ANATOMIA,
  ...DEFEITOS_DE_OBJETOS,
].join(', ')

/** Maps and plans may carry lettering. */
const TYPES_WITH_LETTERING: readonly string[] = ['location_map', 'strategic_network_overview', 'blueprint']

/** What the image model is told to leave out of a shot. */
export const buildFluxNegativePrompt = (peopleAllowed: boolean, weaponsAllowed: boolean, visualType: string): string =>
  [
    ALWAYS_LEFT_OUT,
    !peopleAllowed && 'people, person, human figure, crowd, faces, hands, body parts',
    !weaponsAllowed && 'gun, rifle, weapon, combat gear, military action, armed figure',
    !TYPES_WITH_LETTERING.includes(visualType) && 'readable text, labels',
    'subtitles, captions, interface elements',
  ]
    .filter(Boolean)
    .join(', ')
