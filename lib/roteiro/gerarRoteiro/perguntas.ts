import { z } from 'zod'
import type { PedidoDeFormato, RespostaEpisodio } from '@/comum/contratos/formatos'
import type { Episodio } from '@/comum/episodio'
import { lerPedido, textoExigido } from '@/lib/base/pedido'
import { gerarEpisodioDoTema, responderComEpisodio } from './episodio-do-tema'
import { escreverCenas } from './escrever-cenas'
import { CAMPOS_DO_FORMATO, numeroDeCenas } from './pedido'
import { continuarPergunta, montarPromptPergunta } from './perguntas-prompt'

const PEDIDO = z.object({
  ...CAMPOS_DO_FORMATO,
  pergunta: textoExigido('Digite uma pergunta sobre qualquer tema.'),
  numCenas: numeroDeCenas(12),
})

/** Answers a question as a documentary. */
export const gerarEpisodioPerguntas = (pedido: PedidoDeFormato & { pergunta: string }): Promise<Episodio> =>
  gerarEpisodioDoTema(pedido.pergunta, pedido, () =>
    escreverCenas(pedido.pergunta, pedido, {
      prompt: (duracaoSeg, numCenas) => montarPromptPergunta(pedido.pergunta, duracaoSeg, numCenas, pedido),
      continuacao: continuarPergunta(pedido),
    }),
  )

export async function responderPergunta(corpo: unknown): Promise<RespostaEpisodio> {
  const pedido = lerPedido(PEDIDO, corpo)
  return responderComEpisodio(pedido, () => gerarEpisodioPerguntas(pedido))
}
