import { z } from 'zod'
import type { PedidoDeIdeias } from '@/comum/contratos/formatos'
import type { RespostaDe } from '@/comum/contratos/rotas'
import type { Episodio } from '@/comum/episodio'
import { lerPedido, textoExigido } from '@/lib/base/pedido'
import { chamarMotorRoteiro } from '@/lib/ia-texto/chamar-motor'
import { executarComProgresso } from '@/lib/storage/com-job'
import { atualizarJob } from '@/lib/storage/jobs'
import { avaliarOuNulo } from './avaliar'
import { gerarEpisodioDoTema, responderComEpisodio } from './episodio-do-tema'
import { medidasDo } from './escrever-cenas'
import { montarPromptIdeias } from './ideias-prompt'
import { CAMPOS_DO_FORMATO, numeroDeCenas } from './pedido'

const PEDIDO = z.object({
  ...CAMPOS_DO_FORMATO,
  ideia: textoExigido('Descreva uma ideia para a história.'),
  numCenas: numeroDeCenas(10),
  tom: z.string().optional().catch(undefined),
  publico: z.string().optional().catch(undefined),
})

/** Turns a free idea into ten ideas on its theme. */
export const gerarRoteiro = (pedido: PedidoDeIdeias): Promise<Episodio> =>
  gerarEpisodioDoTema(pedido.ideia, pedido, () => {
    const { ideia, motorRoteiro, jobId } = pedido
    const { cenas, duracaoSeg } = medidasDo(pedido)
    const prompt = montarPromptIdeias(ideia, duracaoSeg, cenas, pedido)
    if (jobId) atualizarJob(jobId, { etapa: 'roteiro', percentual: 5, mensagem: 'Gerando roteiro...' })
    return executarComProgresso(jobId, 5, 55, () => chamarMotorRoteiro(prompt, 1, motorRoteiro, cenas))
  })

export async function responderIdeias(corpo: unknown): Promise<RespostaDe<'POST /api/gerar-roteiro'>> {
  const pedido = lerPedido(PEDIDO, corpo)
  const falha = 'Não consegui gerar o roteiro. Tente novamente.'
  const { episodio } = await responderComEpisodio(pedido, () => gerarRoteiro(pedido), falha)
  return { episodio, qualidade: avaliarOuNulo(episodio) }
}
