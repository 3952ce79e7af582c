import { z } from 'zod'
import type { PedidoDeFormato, RespostaEpisodio } from '@/comum/contratos/formatos'
import type { Episodio } from '@/comum/episodio'
import { lerPedido, textoExigido } from '@/lib/base/pedido'
import { continuarEmPaineis } from './blocos/tecnicas'
import { gerarEpisodioDoTema, responderComEpisodio } from './episodio-do-tema'
import { escreverCenas } from './escrever-cenas'
import { CAMPOS_DO_FORMATO, numeroDeCenas } from './pedido'
import { montarPromptViral } from './viral-prompt'

const PEDIDO = z.object({
  ...CAMPOS_DO_FORMATO,
  palavra: textoExigido('Digite uma palavra (tema).'),
  numCenas: numeroDeCenas(8),
})

/** Makes a short video of one word. */
export const gerarEpisodioViral = (palavra: string, pedido: PedidoDeFormato): Promise<Episodio> =>
  gerarEpisodioDoTema(palavra, pedido, () =>
    escreverCenas(palavra, pedido, {
      prompt: (duracaoSeg, numCenas) => montarPromptViral(palavra, duracaoSeg, numCenas, pedido),
      continuacao: continuarEmPaineis(pedido),
    }),
  )

export async function responderViral(corpo: unknown): Promise<RespostaEpisodio> {
  const { palavra, ...pedido } = lerPedido(PEDIDO, corpo)
  const falha = 'Não consegui gerar o episódio. Tente novamente.'
  return responderComEpisodio(pedido, () => gerarEpisodioViral(palavra, pedido), falha)
}
