import { corpoJson, type Pedido, type Resposta } from '../servico'
import { escreverResposta } from '../texto/escrever'

/** The text of the last message, in the form that OpenAI made common. */
function ultimaMensagem(pedido: Pedido): string {
  const { messages } = corpoJson(pedido) as { messages?: { content?: unknown }[] }
  const conteudo = messages?.at(-1)?.content ?? ''
  return typeof conteudo === 'string' ? conteudo : JSON.stringify(conteudo)
}

export const escreverParaMensagens = (pedido: Pedido): string => escreverResposta(ultimaMensagem(pedido), pedido.falha)

/** A chat completion as Groq, GitHub Models, OpenRouter and Agnes answer it. */
export function completarConversa(pedido: Pedido): Resposta {
  const content = escreverParaMensagens(pedido)
  return {
    corpo: {
      id: 'chatcmpl-simulador',
      object: 'chat.completion',
      model: corpoJson(pedido).model,
      choices: [{ index: 0, message: { role: 'assistant', content }, finish_reason: 'stop' }],
    },
  }
}
