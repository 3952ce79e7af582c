import type { CenaBRV, CenaComImagemBRV } from '@/comum/bravelo'
import { checkGlobalSimilarity, computePromptSimilarity } from '@/lib/storyboard/director/visual-anti-repetition'
import type { ConstrutorPromptBRV } from './construtor'
import { ENQUADRAMENTOS } from './enquadramento'
import { LUZES } from './pela-cena'

export type PromptPronto = Pick<CenaComImagemBRV, 'texto' | 'promptFinal' | 'negativo'>

/** So many scenes a viewer still remembers. */
const CENAS_LEMBRADAS = 8
const PARECIDO_DEMAIS = 0.72
const QUASE_IGUAL = 0.9

/** Writes the prompt of each scene. One that would show what was just seen is written once more. */
export function montarPromptsCenas(cenas: CenaBRV[], construtor: ConstrutorPromptBRV): PromptPronto[] {
  const vistos: string[] = []
  return cenas.map((cena, i) => {
    let escrito = construtor(cena, i)
    if (checkGlobalSimilarity(escrito.proprio, vistos, CENAS_LEMBRADAS, PARECIDO_DEMAIS).tooSimilar) {
      console.warn(
        `[audio-first] preview de prompts — cena ${i + 1}/${cenas.length}: prompt similar demais a uma cena recente, pedindo variação.`,
      )
      escrito = construtor(cena, i, true)
    }
    vistos.push(escrito.proprio)
    const { promptFinal, negativo } = escrito
    return { texto: cena.texto, promptFinal, negativo }
  })
}

const ENQUADRAMENTO_E_LUZ = [...Object.values(ENQUADRAMENTOS), ...Object.values(LUZES)]

/** What a prompt says that another one does not say too, however either is framed and lit. */
const proprioDe = (prompt: string, outro: string): string => {
  const partes = ENQUADRAMENTO_E_LUZ.reduce((resto, trecho) => resto.replace(trecho, ''), prompt).split(/,\s*/)
  return partes.filter((parte) => parte && !outro.includes(parte)).join(', ')
}

/** Most of what an episode's scenes are asked for is alike in all: what tells two of them apart is compared. */
function semelhanca(um: string, outro: string): number {
  const proprios = [proprioDe(um, outro), proprioDe(outro, um)] as const
  return proprios.some(Boolean) ? computePromptSimilarity(...proprios) : 1
}

/**
 * The prompts as they are ordered: never one that is nearly that of the scene before, be it the user's own. A scene that
 * has its picture keeps the prompt of that.
 */
export function evitarRepeticoes(
  cenas: CenaBRV[],
  prompts: PromptPronto[],
  existentes: (CenaComImagemBRV | null)[],
  construtor: ConstrutorPromptBRV,
): Pick<PromptPronto, 'promptFinal' | 'negativo'>[] {
  const finais: Pick<PromptPronto, 'promptFinal' | 'negativo'>[] = []
  for (const [i, cena] of cenas.entries()) {
    const escrito = existentes[i] ?? (prompts[i] as PromptPronto)
    const anterior = finais.at(-1)
    const igual = anterior ? semelhanca(anterior.promptFinal, escrito.promptFinal) : 0
    const repete = !existentes[i] && igual >= QUASE_IGUAL
    if (repete) {
      console.warn(
        `[audio-first] ETAPA 4 — BLOQUEIO: prompt da cena ${i + 1}/${cenas.length} está ${Math.round(igual * 100)}% similar ao da cena anterior (score>=0.90) — não enviado ao Together no escuro. Forçando variação.`,
      )
    }
    finais.push(repete ? construtor(cena, i, true) : escrito)
  }
  return finais
}
