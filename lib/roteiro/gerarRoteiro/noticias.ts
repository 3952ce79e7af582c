import { z } from 'zod'
import type { PedidoDeFormato, RespostaEpisodio } from '@/comum/contratos/formatos'
import type { Episodio } from '@/comum/episodio'
import { comoRegistro } from '@/comum/registro'
import { lerPedido, textoExigido } from '@/lib/base/pedido'
import { continuarEmPaineis } from './blocos/tecnicas'
import { gerarEpisodioDoTema, responderComEpisodio } from './episodio-do-tema'
import { escreverCenas } from './escrever-cenas'
import { buscarManchetes, type Manchete } from './manchetes'
import { montarPromptNoticias, montarReportagens } from './noticias-prompt'
import { CAMPOS_DO_FORMATO, numeroDeCenas } from './pedido'

const PEDIDO = z.object({
  ...CAMPOS_DO_FORMATO,
  tema: textoExigido('Digite um tema para buscar notícias.'),
  numCenas: numeroDeCenas(12),
})

/** Models list outlets from memory too: of these, only those count whose reports the answer was made from. */
function comFontesReais(resposta: unknown, manchetes: Manchete[]): unknown {
  const { fontes, ...roteiro } = comoRegistro(resposta)
  if (!Array.isArray(fontes)) return roteiro
  const citadas = JSON.stringify(fontes).toLowerCase()
  const veiculos = new Set(manchetes.map(({ veiculo }) => veiculo))
  return { ...roteiro, fontes: [...veiculos].filter((veiculo) => citadas.includes(veiculo.toLowerCase())) }
}

/** Tells the news on a theme. Without any, no model is asked. */
export const gerarEpisodioNoticias = (pedido: PedidoDeFormato & { tema: string }): Promise<Episodio> =>
  gerarEpisodioDoTema(pedido.tema, pedido, async () => {
    const { tema } = pedido
    const manchetes = await buscarManchetes(tema)
    const reportagens = montarReportagens(manchetes)
    const resposta = await escreverCenas(tema, pedido, {
      prompt: (duracaoSeg, numCenas) => montarPromptNoticias(tema, reportagens, duracaoSeg, numCenas, pedido),
      continuacao: continuarEmPaineis(pedido, reportagens),
    })
    return comFontesReais(resposta, manchetes)
  })

export async function responderNoticias(corpo: unknown): Promise<RespostaEpisodio> {
  const pedido = lerPedido(PEDIDO, corpo)
  return responderComEpisodio(pedido, () => gerarEpisodioNoticias(pedido))
}
