import type { ServicoSimulado } from '../servico'
import { escreverParaMensagens } from './modelos'

export const cloudflare: ServicoSimulado = {
  nome: 'CLOUDFLARE',
  ambiente: { CLOUDFLARE_ACCOUNT_ID: '0123456789abcdef0123456789abcdef', CLOUDFLARE_API_KEY: 'cf-simulador' },
  rotas: [
    {
      metodo: 'POST',
      caminho: /^\/client\/v4\/accounts\/[^/]+\/ai\/run\/@cf\/meta\/.+$/,
      pago: true,
      responder: (pedido) => ({ corpo: { result: { response: escreverParaMensagens(pedido) }, success: true } }),
    },
  ],
}
