import { z } from 'zod'
import type { PedidoDeFormato, RespostaEpisodio } from '@/comum/contratos/formatos'
import type { Episodio } from '@/comum/episodio'
import { lerPedido, textoExigido } from '@/lib/base/pedido'
import { imagensEmPaineis } from './blocos/tecnicas'
import { gerarEpisodioDoTema, responderComEpisodio } from './episodio-do-tema'
import { escreverCenas } from './escrever-cenas'
import { buscarManchetes } from './manchetes'
import { montarPromptNoticias, montarReportagens } from './noticias-prompt'
import { CAMPOS_DO_FORMATO, numeroDeCenas } from './pedido'

const PEDIDO = z.object({
  ...CAMPOS_DO_FORMATO,
  tema: textoExigido('Digite um tema para buscar notícias.'),
  numCenas: numeroDeCenas(12),
})

/** Tells the news on a theme. Without any, no model is asked. */
export const gerarEpisodioNoticias = (pedido: PedidoDeFormato & { tema: string }): Promise<Episodio> =>
  gerarEpisodioDoTema(pedido.tema, pedido, async () => {
    const { tema } = pedido
    const reportagens = montarReportagens(await buscarManchetes(tema))
    return escreverCenas(tema, pedido, {
      prompt: (duracaoSeg, numCenas) => montarPromptNoticias(tema, reportagens, duracaoSeg, numCenas, pedido),
      imagens: imagensEmPaineis(pedido),
      reportagens,
    })
  })

export async function responderNoticias(corpo: unknown): Promise<RespostaEpisodio> {
  const pedido = lerPedido(PEDIDO, corpo)
  return responderComEpisodio(pedido, () => gerarEpisodioNoticias(pedido))
}
