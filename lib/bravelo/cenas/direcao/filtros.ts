import { acharPalavras, contarPalavras, contemPalavra } from '@/comum/texto'
import {
  CONTATO_FISICO,
  GATILHOS_TEXTO,
  LUZ_DINAMICA,
  MULTIPLOS_OBJETOS,
  PALAVRAS_CABELO,
  PALAVRAS_GRUPO,
  PALAVRAS_MAO,
  POSES_BRACO,
  QUALIFICADORES_DISTANCIA,
  ROUPA_PROIBIDA,
  SUBSTANTIVOS_PESSOA,
  VERBOS_INTERACAO,
} from './vocabularios'

const NUNCA_NA_ACAO = [
  GATILHOS_TEXTO,
  LUZ_DINAMICA,
  SUBSTANTIVOS_PESSOA,
  MULTIPLOS_OBJETOS,
  POSES_BRACO,
  CONTATO_FISICO,
  ROUPA_PROIBIDA,
].flat()

/** Whether an image model can draw this as the protagonist's one action. */
export function acaoValida(acao: string): boolean {
  const palavras = contarPalavras(acao)
  const primeira = acao
    .split(/\s/, 1)
    .join()
    .replace(/[^a-z]/gi, '') // "hand-rolling" is work, not a hand
  return (
    palavras >= 4 &&
    palavras <= 20 &&
    acao.split(',').length <= 3 &&
    acharPalavras(acao, PALAVRAS_MAO).length <= 1 &&
    !contemPalavra(primeira, PALAVRAS_MAO) &&
    !contemPalavra(acao, NUNCA_NA_ACAO)
  )
}

/** Why an action was refused, in words for the log. */
export function motivoDaRecusa(acao: string): string {
  if (contemPalavra(acao, CONTATO_FISICO)) {
    return 'CONTATO FÍSICO proibido (aperto de mão/abraço/mãos se tocando são a maior fonte de dedos fundidos e clones)'
  }
  if (contemPalavra(acao, VERBOS_INTERACAO)) {
    return 'verbo de interação (talking with/greeting/teaching) sem extra_person pra descrever a outra pessoa (removido no v8.2)'
  }
  return 'ação inválida/ausente do LLM'
}

/** A group of people stays far behind the protagonist, or it would be drawn as copies of him. */
export function qualificarGrupo(texto: string): string {
  const [grupo] = acharPalavras(texto, PALAVRAS_GRUPO)
  if (!grupo || contemPalavra(texto, QUALIFICADORES_DISTANCIA)) return texto
  return `${texto.slice(0, grupo.indice)}blurred distant ${texto.slice(grupo.indice)}`
}

function recusaDoItem(item: string, maximoPalavras: number): string | undefined {
  if (contemPalavra(item, GATILHOS_TEXTO)) return 'induz texto legível'
  if (contemPalavra(item, LUZ_DINAMICA)) return 'efeito de luz dinâmico'
  const aoLonge = contemPalavra(item, QUALIFICADORES_DISTANCIA) && contemPalavra(item, PALAVRAS_CABELO)
  if (contemPalavra(item, PALAVRAS_GRUPO) && !aoLonge) return 'grupo de pessoas em foco'
  if (contarPalavras(item) > maximoPalavras) return `mais de ${maximoPalavras} palavras`
}

/** The first things of a model's list that can be drawn. */
export function filtrarListaElementos(
  lista: unknown,
  maximo: number,
  indiceCena: number,
  rotulo: string,
  maximoPalavras = 5,
): string[] {
  const aceitos: string[] = []
  for (const valor of Array.isArray(lista) ? lista : []) {
    if (aceitos.length === maximo) break
    if (typeof valor !== 'string' || !valor.trim()) continue
    const item = valor.trim()
    const recusa = recusaDoItem(item, maximoPalavras)
    if (!recusa) aceitos.push(item)
    else console.warn(`[BRV][elementos-por-cena] cena ${indiceCena + 1}: ${rotulo} descartado (${recusa}): "${item}"`)
  }
  return aceitos
}
