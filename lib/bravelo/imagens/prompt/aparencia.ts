import type { CenaBRV, EstagioBRV, PersonagemBRV } from '@/comum/bravelo'
import { sanitizeTextTriggers } from './limpeza'

/** What prompts need to know of a character; older ones lack the single traits. */
export type PersonagemDoPrompt = Pick<
  PersonagemBRV,
  'identityBlock' | 'gender' | 'workOutfit' | 'casualOutfit' | 'paletaAcento'
> &
  Partial<Pick<PersonagemBRV, 'age' | 'skinTone' | 'hair' | 'facialHair' | 'face' | 'accessory'>>

/** A character as one scene shows him or her. */
interface AparenciaNaCena {
  identidade: string
  hair?: string
  facialHair?: string
  outfit: string
}

const CRIANCA = /\b(?:boy|girl|child|kid)\b/i

/** A stage of the told life may have its own age, hair and clothes; face and skin stay those of the character. */
export function aparenciaNaCena(
  personagem: PersonagemDoPrompt,
  estagio: EstagioBRV,
  wardrobe: CenaBRV['wardrobeContext'],
): AparenciaNaCena {
  const { identityBlock, gender, age, skinTone, face, accessory, workOutfit, casualOutfit } = personagem
  const outfit = estagio.wardrobe_estagio?.trim() || (wardrobe === 'casual' ? casualOutfit : workOutfit)
  const idade = estagio.idade_estagio?.trim()
  const cabelo = estagio.cabelo_estagio?.trim()
  if (!(idade || cabelo) || !skinTone || !face || !personagem.hair) {
    return { identidade: identityBlock, hair: personagem.hair, facialHair: personagem.facialHair, outfit }
  }
  const hair = cabelo || personagem.hair
  const facialHair = CRIANCA.test(idade ?? '') ? '' : personagem.facialHair
  const quem = idade || `${age || '40 year old'} ${gender === 'male' ? 'man' : 'woman'}`
  const tracos = [hair, facialHair, face, accessory].filter(Boolean).join(', ')
  return { identidade: sanitizeTextTriggers(`a ${quem} with ${skinTone}, ${tracos}`), hair, facialHair, outfit }
}
