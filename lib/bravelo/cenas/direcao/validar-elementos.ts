/*
 * Turns a model's raw entry for a scene into a list that can be drawn: one action, then what is
 * left of its props. The action is settled first and recorded in the episode's memory, whether it
 * came from the model or from the fallbacks. Props pass the wording filter, and after it the
 * limits per scene and per episode. Scenes must come in story order, since memoria and props
 * change with each call.
 */
import type { Registro } from '@/comum/registro'
import { aparar, contemPalavra, semPontoFinal } from '@/comum/texto'
import { acaoValida, filtrarListaElementos, motivoDaRecusa, qualificarGrupo } from './filtros'
import { type MemoriaAcoes, normalizarChave } from './memoria-acoes'
import { OBJETOS_TEMPO, VERBOS_INTERACAO } from './vocabularios'

const CENAS_POR_PROP = 2

const quem = (indiceCena: number) => `[BRV][elementos-por-cena] cena ${indiceCena + 1}:`

/** The suggested action, or one that always works where it can't be drawn or was just seen. */
function escolherAcao(sugerida: unknown, indiceCena: number, memoria: MemoriaAcoes): string {
  const original = semPontoFinal(aparar(sugerida))
  // Interaction verbs are tested apart because acaoValida lets them through: "talking with a
  // customer beside the counter" meets all of its conditions.
  if (!acaoValida(original) || contemPalavra(original, VERBOS_INTERACAO)) {
    console.error(`${quem(indiceCena)} ${motivoDaRecusa(original)}: "${original}"`)
    return memoria.escolherFallback()
  }
  const acao = qualificarGrupo(original)
  if (acao !== original) console.log(`${quem(indiceCena)} grupo de pessoas levado para longe: "${acao}"`)
  if (memoria.repeteRecente(acao)) console.warn(`${quem(indiceCena)} ação repete uma recente: "${acao}"`)
  else if (memoria.excedeuFraseGenerica(acao)) console.warn(`${quem(indiceCena)} pose genérica demais: "${acao}"`)
  else return acao
  return memoria.escolherFallback()
}

/** What a scene shows, from a model's entry for it: the action, then up to two props. `props` counts those of the episode. */
export function validarElementosCena(
  entrada: Registro,
  indiceCena: number,
  props: Map<string, number>,
  memoria: MemoriaAcoes,
): string[] {
  const acao = escolherAcao(entrada.action, indiceCena, memoria)
  // Comes after the choice: recorded earlier, an action would find itself among the recent ones
  // and be replaced.
  memoria.registrar(acao)
  const daCena = new Set<string>()
  // An action that shows a watch uses up the scene's one time object, so a wall clock among its
  // props is dropped.
  let objetosTempo = contemPalavra(acao, OBJETOS_TEMPO) ? 1 : 0
  const objetos = filtrarListaElementos(entrada.props, 2, indiceCena, 'objeto').filter((prop) => {
    const chave = normalizarChave(prop)
    if (daCena.has(chave)) return false
    daCena.add(chave)
    if (contemPalavra(prop, OBJETOS_TEMPO) && ++objetosTempo > 1) {
      console.log(`${quem(indiceCena)} segundo objeto de tempo descartado: "${prop}"`)
      return false
    }
    const vezes = props.get(chave) ?? 0
    if (vezes >= CENAS_POR_PROP) {
      console.log(`${quem(indiceCena)} objeto já visto em ${vezes} cenas descartado: "${prop}"`)
      return false
    }
    // Counted only when the prop is kept, so the number is that of scenes which show it.
    props.set(chave, vezes + 1)
    return true
  })
  return [acao, ...objetos]
}
