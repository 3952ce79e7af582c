import { SEGUNDOS_POR_IMAGEM } from '@/comum/constantes'
import type { PedidoDeFormato } from '@/comum/contratos/formatos'
import { comoRegistro } from '@/comum/registro'
import { chamarMotorRoteiro } from '@/lib/ia-texto/chamar-motor'
import { comMenosCenas } from '@/lib/ia-texto/pedir-cenas'
import { executarComProgresso } from '@/lib/storage/com-job'
import { atualizarJob } from '@/lib/storage/jobs'
import { expandirRoteiro, MAX_CENAS_POR_CHAMADA } from './expansao'
import type { Continuacao } from './expansao-prompt'

/** The length of a script for which no number of scenes was asked. */
const DURACAO_PADRAO_SEG = 60

/** What a request comes to: its scenes, if it says how many, and their seconds. */
export function medidasDo({ numCenas, segPorImagem = SEGUNDOS_POR_IMAGEM }: PedidoDeFormato) {
  const cenas = numCenas && numCenas > 0 ? numCenas : undefined
  const segPorCena = 3 * segPorImagem
  return { cenas, segPorCena, duracaoSeg: cenas ? cenas * segPorCena : DURACAO_PADRAO_SEG }
}

/** One way of telling a theme. */
export interface Formato {
  /** What the first call asks for. */
  prompt: (duracaoSeg: number, numCenas?: number) => string
  /** How the scenes are written that are added to its answer. */
  continuacao: Continuacao
}

/** Scenes that are added show the same character as those that are there. */
const comPersonagem =
  (continuacao: Continuacao) =>
  (roteiro: Record<string, unknown>): Continuacao => {
    const { descricaoVisual } = comoRegistro(roteiro.personagem)
    const token = descricaoVisual && `Token do personagem, o mesmo das cenas que já existem: "${descricaoVisual}"`
    return { ...continuacao, contexto: [continuacao.contexto, token].filter(Boolean).join('\n\n') }
  }

interface Chamada {
  temperatura: number
  /** The most scenes that the first call is asked for. */
  maximo?: number
  /** Whether the first call is seen in the job. */
  acompanhar?: boolean
}

/** Has a script written: as many scenes as one answer holds, then the missing ones. */
export async function escreverCenas(
  tema: string,
  pedido: PedidoDeFormato,
  { prompt, continuacao }: Formato,
  { temperatura, maximo = MAX_CENAS_POR_CHAMADA, acompanhar = true }: Chamada = { temperatura: 1 },
): Promise<unknown> {
  const { motorRoteiro, jobId } = pedido
  const { cenas, segPorCena, duracaoSeg } = medidasDo(pedido)
  let pedidas = cenas
  const comecar = (numCenas?: number) => {
    pedidas = numCenas
    const segundos = numCenas ? numCenas * segPorCena : duracaoSeg
    return chamarMotorRoteiro(prompt(segundos, numCenas), temperatura, motorRoteiro, numCenas)
  }
  const primeiras = () => (cenas ? comMenosCenas(Math.min(cenas, maximo), comecar) : comecar())
  if (acompanhar && jobId) atualizarJob(jobId, { etapa: 'roteiro', percentual: 5, mensagem: 'Gerando roteiro...' })
  const resposta = await (acompanhar ? executarComProgresso(jobId, 5, 33, primeiras) : primeiras())
  if (!cenas || pedidas === cenas) return resposta
  return expandirRoteiro(resposta, {
    ...{ tema, segPorCena, motorRoteiro, jobId },
    duracaoAlvoSeg: duracaoSeg,
    cenasPedidas: cenas,
    continuar: comPersonagem(continuacao),
  })
}
