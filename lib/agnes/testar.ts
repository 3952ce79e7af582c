import type { ResultadoTeste } from '@/comum/chaves'
import { comLimite } from '@/lib/base/com-limite'
import { mensagemDe } from '@/lib/base/erro-app'
import { obterAgnesApiKey } from '@/lib/secrets/config-usuario'
import { AgnesApiError, semModelo, semSaldo } from './cliente'
import { conversarComAgnes, SEM_MODELO_DE_TEXTO } from './texto'

const LIMITE_MS = 25_000
const TESTE = { pergunta: 'Reply only with OK.', temperatura: 0, maxTokens: 8 }

const MENSAGEM_POR_STATUS: Record<number, string> = {
  401: 'A chave foi recusada pela Agnes.',
  403: 'A chave foi recusada pela Agnes.',
  404: 'Endpoint Agnes não encontrado; verifique a integração.',
  429: 'A chave é válida, mas o limite foi atingido.',
}

const falha = (mensagem: string): ResultadoTeste => ({ status: 'falha', mensagem })

async function julgar(resposta: Response): Promise<ResultadoTeste> {
  const { ok, status } = resposta
  if (await semModelo(resposta)) return falha(SEM_MODELO_DE_TEXTO)
  if (await semSaldo(resposta)) return falha('A chave é válida, mas a conta da Agnes está sem saldo.')
  if (status >= 500) return falha(`A Agnes respondeu com um erro no próprio servidor dela (HTTP ${status}).`)
  if (!ok) return falha(MENSAGEM_POR_STATUS[status] ?? `Agnes AI respondeu ${status}.`)
  const corpo = await comLimite(() => resposta.json(), LIMITE_MS, 'sem corpo').catch(() => null)
  const { message, finish_reason: fim } = corpo?.choices?.[0] ?? {}
  // A model that thinks first may come to the end of its few words before it says any.
  return typeof message?.content === 'string' || (message && fim === 'length')
    ? { status: 'ok', mensagem: 'Conexão com Agnes bem-sucedida.' }
    : falha('A Agnes respondeu, mas em um formato inesperado (sem choices[0].message.content).')
}

/** Tries the user's key at no cost. A failure of the service itself gets a second try. */
export async function agnesTestarConexao(): Promise<ResultadoTeste> {
  try {
    if (!(await obterAgnesApiKey())) return falha('Nenhuma chave Agnes AI configurada.')
    for (let tentativa = 1; ; tentativa++) {
      const inicio = Date.now()
      const relatar = (status: number | string) =>
        console.log(`[agnes] teste — endpoint=/chat/completions metodo=POST status=${status} ms=${Date.now() - inicio}`)
      try {
        const resposta = await conversarComAgnes(TESTE, { timeoutMs: LIMITE_MS, retries: 0 })
        relatar(resposta.status)
        if (resposta.status < 500 || tentativa === 2) return await julgar(resposta)
      } catch (erro) {
        relatar('sem resposta')
        if (tentativa === 2) throw erro
      }
    }
  } catch (erro) {
    return falha(erro instanceof AgnesApiError ? erro.message : `Falha ao testar Agnes AI: ${mensagemDe(erro)}`)
  }
}
