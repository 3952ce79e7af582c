import type { PedidoLoteImagens } from '@/comum/contratos/imagens'
import type { MotorDoPlano } from '@/comum/imagens/plano-motor'
import { api, ErroApi } from '@/pagina/api/cliente'
import { consultas } from '@/pagina/api/consultas'
import { consultaManifesto } from '@/pagina/api/imagens'
import { acharPedido, anotarPedido, useImagensPedidas } from '@/pagina/estado/imagens-pedidas'
import { modeloConfirmado } from '@/pagina/estado/motor-imagens'
import { type PedidoDeImagem, promptDaImagem, seedDaImagem } from './pedido-de-imagem'

function montar(engine: MotorDoPlano, pedido: PedidoDeImagem): PedidoLoteImagens {
  const { slug, chave } = pedido
  const modelo = engine === 'together' ? modeloConfirmado(slug) : undefined
  const vistas = consultas.getQueryData(consultaManifesto(slug).queryKey)?.imagens
  return {
    engine,
    custoConfirmado: true,
    tamanhoLote: 1,
    chave,
    prompt: promptDaImagem(pedido),
    seed: seedDaImagem(pedido),
    ...(vistas && { versao: vistas[chave]?.versao ?? null }),
    ...(modelo && { modelo: modelo.modelId, tamanho: modelo.resolutionId }),
  }
}

/**
 * Has a paid engine make a picture, at a price that the user has confirmed. A request whose answer was lost is sent in
 * the same words again: the server then gives what it has made, instead of paying twice.
 */
export async function comprarImagem(engine: MotorDoPlano, pedido: PedidoDeImagem): Promise<void> {
  const { slug, chave, nova, promptEditado } = pedido
  const mesmoDesejo = !nova && promptEditado === undefined
  const semResposta = mesmoDesejo ? acharPedido(useImagensPedidas.getState().pedidos, slug, chave)?.corpo : undefined
  const corpo = semResposta ?? montar(engine, pedido)
  const anotado = { slug, chave, desde: Date.now(), corpo }
  anotarPedido(anotado)
  const rota = 'POST /api/projetos/<slug>/imagens/gerar-lote'
  const { falhas } = await api(rota, { slug, corpo }).catch((erro) => {
    // The connection broke: nobody knows yet what this request has cost.
    if (!(erro instanceof ErroApi)) anotarPedido({ ...anotado, interrompido: true })
    throw erro
  })
  if (falhas[0]) throw new Error(falhas[0].motivo)
}
