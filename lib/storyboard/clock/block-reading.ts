import type { BlockImportance } from '@/comum/storyboard'
import { acharPalavras, contemPalavra, frasesFaladas } from '@/comum/texto'

// What a block's Portuguese text says about itself. Entries are written as `contemPalavra` takes them.

/** Where the thought turns. */
export const CONTRAST_WORDS = ['mas', 'porém', 'entretanto', 'no entanto', 'todavia', 'contudo']

const REVEAL_WORDS = ['segredo', 'revelou', 'descoberta', 'oculto', 'escondido', 'surpreend*']

const OBJECT_WORDS = [
  ...['radar', 'avião', 'base', 'túnel', 'mapa', 'documento', 'satélite', 'submarino', 'foguete', 'míssil'],
  ...['laboratório', 'instalação', 'estrutura', 'relatório', 'arquivo', 'equipamento'],
]

const PLACE_WORDS = [
  ...['groenlândia', 'ártico', 'alaska', 'sibéria', 'polo', 'ártica', 'glaciar', 'tundra', 'floresta', 'deserto'],
  ...['oceano', 'cidade', 'país', 'continente'],
]

/** These two lists count wherever they stand, also inside longer words. */
const CLIMAX_PHRASES = [
  ...['segredo', 'revelou', 'descoberta', 'chocante', 'inacreditável', 'impressionante', 'impossível'],
  ...['surpreendente', 'oculto', 'escondido', 'encontraram algo', 'não deveria estar', 'jamais visto', 'único'],
  ...['primeiro', 'histórico', 'revolucionário'],
]

const IMPORTANT_PHRASES = [
  ...['mas ', 'porém', 'entretanto', 'no entanto', 'todavia', 'descobriram', 'encontraram', 'revelou', 'provou'],
  ...['guerra', 'militar', 'secreto', 'classificado', 'missão', 'operação', 'crise', 'perigo', 'ameaça', 'ataque'],
]

/** The first row that the text matches tells what the block is for. */
const PURPOSES: readonly [string[], string][] = [
  [['imagine', 'pense', 'considere', 'visualize'], 'immersive intro'],
  [['mas', 'porém', 'entretanto', 'no entanto'], 'narrative contrast'],
  [['resultado', 'consequência', 'tornaram'], 'show consequence'],
  [['descobriram', 'encontraram', 'revelou'], 'discovery moment'],
  [['mapa', 'território', 'localiz*'], 'geographic context'],
  [['tecnologia', 'científico', 'pesquisa', 'radar'], 'technical evidence'],
  [['guerra', 'militar', 'operação', 'missão'], 'historical military context'],
]

/** A text's sentences. What is hardly more than a mark is left out. */
export const sentencesOf = (text: string): string[] => frasesFaladas(text).filter((sentence) => sentence.length > 5)

export const countSentences = (text: string): number => Math.max(1, frasesFaladas(text).length)

/** How many different pictures a text suggests. */
export function countVisualIdeas(text: string): number {
  const count = (words: readonly string[]) => acharPalavras(text, words).length
  const things = Math.min(count(OBJECT_WORDS), 3) + Math.min(count(PLACE_WORDS), 2)
  return countSentences(text) + count(CONTRAST_WORDS) + count(REVEAL_WORDS) + Math.floor(things / 2)
}

export function importanceOf(text: string): BlockImportance {
  const lower = text.toLowerCase()
  if (CLIMAX_PHRASES.some((phrase) => lower.includes(phrase))) return 'climax'
  if (IMPORTANT_PHRASES.some((phrase) => lower.includes(phrase))) return 'important'
  return text.length < 60 ? 'simple' : 'normal'
}

export function purposeOf(text: string, importance: BlockImportance): string {
  if (importance === 'climax') return 'dramatic revelation'
  return PURPOSES.find(([words]) => contemPalavra(text, words))?.[1] ?? 'narrative context'
}
