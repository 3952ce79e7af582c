import { z } from 'zod'
import { type CenaDaResposta, cenasDa, narracaoDa } from '@/comum/cenas-da-resposta'
import type { PedidoDeIdeias } from '@/comum/contratos/formatos'
import type { RespostaDe } from '@/comum/contratos/rotas'
import type { Episodio } from '@/comum/episodio'
import { comoRegistro, comoTexto } from '@/comum/registro'
import { arredondar, encurtar } from '@/comum/texto'
import { lerPedido, textoExigido } from '@/lib/base/pedido'
import { chamarMotorRoteiro } from '@/lib/ia-texto/chamar-motor'
import { comMenosCenas, pedirCenas, semEspaco } from '@/lib/ia-texto/pedir-cenas'
import { executarComProgresso } from '@/lib/storage/com-job'
import { atualizarJob } from '@/lib/storage/jobs'
import { avaliarOuNulo } from './avaliar'
import { gerarEpisodioDoTema, responderComEpisodio } from './episodio-do-tema'
import { medidasDo } from './escrever-cenas'
import { CENAS_DE_PARTE, montarPromptIdeias, montarPromptMaisIdeias, TOTAL_DE_IDEIAS } from './ideias-prompt'
import { CAMPOS_DO_FORMATO, numeroDeCenas } from './pedido'

const PEDIDO = z.object({
  ...CAMPOS_DO_FORMATO,
  ideia: textoExigido('Descreva uma ideia para a história.'),
  numCenas: numeroDeCenas(10),
  tom: z.string().optional().catch(undefined),
  publico: z.string().optional().catch(undefined),
})

const ideiasDa = (resposta: unknown): CenaDaResposta[] =>
  cenasDa({ cenas: comoRegistro(resposta).ideias }).filter(narracaoDa)

/** The first ideas with opening and farewell, then the others: for a service without room for all in one answer. */
async function escreverAosPoucos(pedido: PedidoDeIdeias, segundos: number): Promise<unknown> {
  const { ideia, motorRoteiro, jobId } = pedido
  const comeco = await comMenosCenas(TOTAL_DE_IDEIAS / 2, (quantas) => {
    const numCenas = quantas + CENAS_DE_PARTE
    const prompt = montarPromptIdeias(ideia, arredondar(numCenas * segundos, 1), numCenas, pedido, quantas)
    return chamarMotorRoteiro(prompt, 1, motorRoteiro, numCenas)
  })
  const ideias = ideiasDa(comeco)
  while (ideias.length < TOTAL_DE_IDEIAS) {
    const andamento = {
      gancho: narracaoDa(cenasDa(comeco)[0] ?? {}),
      prontas: ideias.map((pronta) => encurtar(`${pronta.titulo_curto}: ${narracaoDa(pronta)}`, 120)),
      personagem: comoTexto(comoRegistro(comoRegistro(comeco).personagem).descricaoVisual),
    }
    const novas = await comMenosCenas(TOTAL_DE_IDEIAS - ideias.length, (numCenas) => {
      const prompt = montarPromptMaisIdeias(ideia, andamento, numCenas, segundos, pedido)
      return pedirCenas({ prompt, temperatura: 1, numCenas, motorRoteiro, jobId })
    })
    const antes = ideias.length
    ideias.push(...ideiasDa(novas))
    if (ideias.length === antes) throw new Error(`A IA parou depois de ${antes} das dez ideias.`)
  }
  return { ...comoRegistro(comeco), ideias: ideias.slice(0, TOTAL_DE_IDEIAS) }
}

async function escreverIdeias(pedido: PedidoDeIdeias): Promise<unknown> {
  const { cenas, duracaoSeg } = medidasDo(pedido)
  const prompt = montarPromptIdeias(pedido.ideia, duracaoSeg, cenas, pedido)
  try {
    return await chamarMotorRoteiro(prompt, 1, pedido.motorRoteiro, cenas)
  } catch (erro) {
    if (!semEspaco(erro)) throw erro
    return escreverAosPoucos(pedido, arredondar(duracaoSeg / (TOTAL_DE_IDEIAS + CENAS_DE_PARTE), 1))
  }
}

/** Turns a free idea into ten ideas on its theme. */
export const gerarRoteiro = (pedido: PedidoDeIdeias): Promise<Episodio> =>
  gerarEpisodioDoTema(pedido.ideia, pedido, () => {
    const { jobId } = pedido
    if (jobId) atualizarJob(jobId, { etapa: 'roteiro', percentual: 5, mensagem: 'Gerando roteiro...' })
    return executarComProgresso(jobId, 5, 55, () => escreverIdeias(pedido))
  })

export async function responderIdeias(corpo: unknown): Promise<RespostaDe<'POST /api/gerar-roteiro'>> {
  const pedido = lerPedido(PEDIDO, corpo)
  const falha = 'Não consegui gerar o roteiro. Tente novamente.'
  const { episodio } = await responderComEpisodio(pedido, () => gerarRoteiro(pedido), falha)
  return { episodio, qualidade: avaliarOuNulo(episodio) }
}
