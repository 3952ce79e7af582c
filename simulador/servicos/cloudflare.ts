import { desenhar, desenhoPara } from '../imagem'
import { corpoJson, type Pedido, type Resposta, type ServicoSimulado } from '../servico'
import { escreverParaMensagens } from './modelos'

const recusar = (status: number, code: number, message: string): Resposta => ({
  status,
  corpo: { result: null, success: false, errors: [{ code, message }], messages: [] },
})

const resultado = (result: object): Resposta => ({ corpo: { result, success: true, errors: [], messages: [] } })

/** One address runs every model: those that are asked by messages write, the others draw. */
async function executarModelo(pedido: Pedido): Promise<Resposta> {
  const { messages, prompt } = corpoJson(pedido)
  if (messages) return resultado({ response: escreverParaMensagens(pedido) })
  const emJson = pedido.partes.modelo?.endsWith('/flux-1-schnell')
  if (pedido.epoca === 'hoje' && !emJson) return recusar(410, 5028, 'This model was deprecated.')
  if (emJson && String(prompt).length > 2048) return recusar(400, 5006, "Length of '/prompt' must be <= 2048")
  const desenho = desenhoPara(prompt, { largura: 1024, altura: 1024 })
  if (emJson) return resultado({ image: (await desenhar(desenho)).toString('base64') })
  return { tipo: 'image/png', corpo: await desenhar(desenho, 'png') }
}

export const cloudflare: ServicoSimulado = {
  nome: 'CLOUDFLARE',
  ambiente: { CLOUDFLARE_ACCOUNT_ID: '0123456789abcdef0123456789abcdef', CLOUDFLARE_API_KEY: 'simulador-cloudflare' },
  recusas: { errada: recusar(401, 10000, 'Authentication error') },
  rotas: [
    {
      metodo: 'POST',
      caminho: /^\/client\/v4\/accounts\/[^/]+\/ai\/run\/(?<modelo>.+)$/,
      pago: true,
      responder: executarModelo,
    },
  ],
}
