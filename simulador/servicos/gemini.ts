import { corpoJson, type Pedido, type Resposta, type ServicoSimulado } from '../servico'
import { escreverResposta } from '../texto/escrever'

function gerarTexto(pedido: Pedido): Resposta {
  const { contents } = corpoJson(pedido) as { contents?: { parts?: { text?: string }[] }[] }
  const prompt = (contents?.[0]?.parts ?? []).map(({ text = '' }) => text).join('\n')
  const text = escreverResposta(prompt, pedido.falha)
  return { corpo: { candidates: [{ content: { role: 'model', parts: [{ text }] }, finishReason: 'STOP' }] } }
}

export const gemini: ServicoSimulado = {
  nome: 'GEMINI',
  ambiente: { GEMINI_API_KEY: 'AIzaSimulador' },
  rotas: [
    { metodo: 'GET', caminho: /^\/v1beta\/models$/, responder: () => ({ corpo: { models: [] } }) },
    { metodo: 'POST', caminho: /^\/v1beta\/models\/[^/]+:generateContent$/, pago: true, responder: gerarTexto },
  ],
}
