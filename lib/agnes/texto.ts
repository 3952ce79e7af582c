import { acabou, anotarFim } from '@/lib/base/sucessores'
import { AGNES_MODELOS, agnesFetch } from './cliente'
import { pedirAoModeloAgnes } from './modelos'

interface Conversa {
  pergunta: string
  temperatura: number
  maxTokens: number
}

/** Said when she has none of the models that are known here. */
export const SEM_MODELO_DE_TEXTO =
  'A Agnes não tem mais os modelos de texto que a Lumora conhece. Atualize a Lumora ou escolha outra IA.'

/** Newer models think at length unless they are told not to, and their thoughts take up the answer's room. */
const SEM_PENSAR = { chat_template_kwargs: { enable_thinking: false } }
const CAMPO = 'chat_template_kwargs'

/** What Agnes answers to a question, whatever its status. */
export function conversarComAgnes(
  { pergunta, temperatura, maxTokens }: Conversa,
  opcoes: { timeoutMs: number; retries?: number },
): Promise<Response> {
  return pedirAoModeloAgnes('texto', async (model) => {
    const pedir = (extras: object) => {
      const mensagem = { role: 'user', content: pergunta }
      const pedido = { model, messages: [mensagem], temperature: temperatura, max_tokens: maxTokens, stream: false }
      return agnesFetch('/chat/completions', {
        ...opcoes,
        method: 'POST',
        body: JSON.stringify({ ...pedido, ...extras }),
      })
    }
    if (model === AGNES_MODELOS.texto || acabou('AGNES', CAMPO)) return pedir({})
    const resposta = await pedir(SEM_PENSAR)
    if (resposta.status !== 400) return resposta
    await resposta.body?.cancel()
    const semCampo = await pedir({})
    if (semCampo.ok) anotarFim('AGNES', CAMPO)
    return semCampo
  })
}
