import { desenhar, desenhoPara } from '../imagem'
import { corpoJson, type Pedido, type Resposta, type ServicoSimulado } from '../servico'
import { escreverParaMensagens } from './modelos'

/** One address runs every model: those that are asked by messages write, the others draw. */
async function executarModelo(pedido: Pedido): Promise<Resposta> {
  const { messages, prompt } = corpoJson(pedido)
  if (!messages)
    return { tipo: 'image/png', corpo: await desenhar(desenhoPara(prompt, { largura: 1024, altura: 1024 }), 'png') }
  return { corpo: { result: { response: escreverParaMensagens(pedido) }, success: true, errors: [] } }
}

export const cloudflare: ServicoSimulado = {
  nome: 'CLOUDFLARE',
  ambiente: { CLOUDFLARE_ACCOUNT_ID: '0123456789abcdef0123456789abcdef', CLOUDFLARE_API_KEY: 'simulador-cloudflare' },
  rotas: [
    {
      metodo: 'POST',
      caminho: /^\/client\/v4\/accounts\/[^/]+\/ai\/run\/.+$/,
      pago: true,
      responder: executarModelo,
    },
  ],
}
