import path from 'node:path'
import type { GeneroBRV, PersonagemBRV } from '@/comum/bravelo'
import type { ColetorCusto } from '@/comum/custo'
import { aparar, semPontoFinal } from '@/comum/texto'
import { escreverJsonAtomico } from '@/lib/base/json'
import { sanitizeTextTriggers } from '../imagens/prompt/limpeza'
import { cortarPalavras } from '../imagens/prompt/orcamento'
import { pedirTextoBRV } from '../roteiro/pedir-texto'
import { narradorDe } from '../roteiro/prompt-comum'
import { sortearGeneroBRV } from './genero'

const TONS_PELE = ['light skin', 'medium brown skin', 'dark brown skin']
const CABELOS: Record<GeneroBRV, string[]> = {
  male: ['completely bald shaved head', 'very short gray buzz cut hair', 'very short black buzz cut hair'],
  female: ['black hair in a tight low bun', 'gray hair in a tight low bun', 'very short black pixie cut hair'],
}
const BARBAS = ['smooth clean-shaven face', 'full thick dark beard']
const ROSTOS = ['friendly oval face', 'friendly round face']
/** Half of the characters wear nothing on their face. */
const ACESSORIOS = ['', '', 'round black-framed glasses', 'thin rectangular glasses']
const PALETAS_ACENTO = [
  'warm amber accent lighting',
  'soft teal accent lighting',
  'gentle golden hour tones',
  'cool morning light tones',
]

const sortear = (lista: string[]) => lista[Math.floor(Math.random() * lista.length)] as string

const pedidoDeRoupas = (genero: GeneroBRV, papel: string) =>
  `Você é figurinista de uma série de ilustrações 2D em estilo cartoon editorial, de cores chapadas. A personagem é ${narradorDe(genero).quem} cujo papel no episódio é "${papel}".

Descreva duas roupas, em inglês:
- "workOutfit": a roupa típica de quem trabalha nesse papel, com no máximo 15 palavras. Exemplo: "white cotton baker shirt with rolled sleeves, plain navy blue apron and gray pants"
- "casualOutfit": a mesma pessoa fora do trabalho, com no máximo 10 palavras. Exemplo: "plain olive green sweater and dark blue jeans"

Regras para as duas:
- Só cores sólidas, sempre ditas pelo nome (white, navy blue, olive green...).
- Nada de estampas, listras, logotipos ou texto.
- Nenhum item pequeno à vista: nem crachá, caneta, botões ou etiquetas.

Responda APENAS com JSON, sem markdown: {"workOutfit": "...", "casualOutfit": "..."}`

const roupaDe = (resposta: unknown, maximoPalavras: number, padrao: string) =>
  sanitizeTextTriggers(cortarPalavras(semPontoFinal(aparar(resposta)), maximoPalavras)) || padrao

const gerarOutfits = (genero: GeneroBRV, papel: string, coletor?: ColetorCusto) =>
  pedirTextoBRV(
    { prompt: pedidoDeRoupas(genero, papel), temperatura: 0.7, maxTokens: 512, etapa: 'personagem', coletor },
    ({ workOutfit, casualOutfit }) => ({
      workOutfit: roupaDe(workOutfit, 15, 'plain solid-color work uniform'),
      casualOutfit: roupaDe(casualOutfit, 10, 'plain solid-color shirt and pants'),
    }),
  )

/** Draws the one person that all pictures of an episode show. Nothing is stored. */
export async function sortearCharacterBRV(
  genero: string,
  papel: string,
  coletor?: ColetorCusto,
): Promise<PersonagemBRV> {
  const gender = sortearGeneroBRV(genero)
  const age = '40 year old'
  const skinTone = sortear(TONS_PELE)
  const hair = sortear(CABELOS[gender])
  const facialHair = gender === 'male' ? sortear(BARBAS) : ''
  const face = sortear(ROSTOS)
  const accessory = sortear(ACESSORIOS)
  const { workOutfit, casualOutfit } = await gerarOutfits(gender, papel, coletor)
  const tracos = [hair, facialHair, face, accessory].filter(Boolean).join(', ')
  const identityBlock = `a ${age} ${gender === 'male' ? 'man' : 'woman'} with ${skinTone}, ${tracos}`
  const paletaAcento = sortear(PALETAS_ACENTO)
  const roupas = `trabalho="${workOutfit}" casual="${casualOutfit}"`
  console.log(
    `[BRV][character] sorteado: ${gender}, ${hair}, ${facialHair || '(sem barba)'}, ${accessory || '(nenhum)'}, ${roupas}, ${paletaAcento} — ${identityBlock}`,
  )
  return {
    gender,
    age,
    skinTone,
    hair,
    facialHair,
    face,
    accessory,
    workOutfit,
    casualOutfit,
    identityBlock,
    paletaAcento,
    seedBase: Math.floor(Math.random() * 1_000_000),
  }
}

export const salvarCharacterBRV = (pasta: string, personagem: PersonagemBRV): Promise<void> =>
  escreverJsonAtomico(path.join(pasta, 'character.json'), personagem)
