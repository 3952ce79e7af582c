import { AgnesApiError, semModelo, semSaldo } from '@/lib/agnes/cliente'
import { conversarComAgnes, SEM_MODELO_DE_TEXTO } from '@/lib/agnes/texto'
import { mensagemDe } from '@/lib/base/erro-app'
import { obterAgnesApiKey } from '@/lib/secrets/config-usuario'
import { lerCampo } from './chat'
import { extrairJSONDaResposta } from './extrair-json'
import { semChave } from './pedir'

/** Time for the answer to begin; a script takes the model a while. */
const LIMITE_AGNES_MS = 60_000

/** The JSON that the text model answers to a prompt. */
export async function agnesJSON(prompt: string, temperatura: number, maxTokens: number): Promise<unknown> {
  const resposta = await conversarComAgnes({ pergunta: prompt, temperatura, maxTokens }, { timeoutMs: LIMITE_AGNES_MS })
  if (await semSaldo(resposta)) throw new AgnesApiError(402, 'A chave é válida, mas a conta da Agnes está sem saldo.')
  if (await semModelo(resposta)) throw new AgnesApiError(410, SEM_MODELO_DE_TEXTO)
  const corpo = await resposta.text().catch((erro) => {
    throw new AgnesApiError(null, `Agnes AI: ${mensagemDe(erro)}`)
  })
  const texto = semChave(corpo, (await obterAgnesApiKey()) ?? '')
  if (!resposta.ok) throw new AgnesApiError(resposta.status, `Agnes AI respondeu ${resposta.status}: ${texto}`)
  const conteudo = lerCampo(texto, 'choices', 0, 'message', 'content')
  if (!conteudo) throw new AgnesApiError(null, 'Agnes AI retornou resposta vazia.')
  const semJson = new AgnesApiError(null, 'Agnes AI: não foi possível extrair JSON válido da resposta.')
  return extrairJSONDaResposta(conteudo, semJson)
}
