import { PROVEDORES_TESTAVEIS, type ProvedorTestavel, type ResultadoTeste } from '@/comum/chaves'
import { agnesTestarConexao } from '@/lib/agnes/testar'
import { ErroApp, mensagemDe } from '@/lib/base/erro-app'
import { fetchComTimeout } from '@/lib/base/fetch-com-timeout'
import { enderecoDoServico } from '@/lib/base/servicos'
import { comUltimaRecusa } from '@/lib/base/ultima-recusa'
import { testarConexaoAzureSpeech } from '@/lib/narracao/azure-speech'
import { obterAzureSpeechRegiao } from '@/lib/narracao/azure-speech-config'
import { carregarNarracaoStatus } from '@/lib/narracao/narracao-status'
import { obterAgnesApiKey, obterAzureSpeechKey, obterDoreravizovApiKey } from '@/lib/secrets/config-usuario'
import { TESTES_DIRETOS, type TesteDireto } from './testes-diretos'

const TIMEOUT_MS = 8000

const falha = (mensagem: string): ResultadoTeste => ({ status: 'falha', mensagem })

/** What a key was last refused for counts too: no free request asks for money or for a model. */
function julgarValida({ servico, valida, impedimento }: TesteDireto, chave: string, corpo: unknown): ResultadoTeste {
  const motivo = impedimento?.(corpo)
  return motivo ? falha(motivo) : { status: 'ok', mensagem: comUltimaRecusa(servico, chave, valida) }
}

const testarDireto = (teste: TesteDireto) => async (): Promise<ResultadoTeste> => {
  const { nome, recusas, noLimite } = teste
  const chave = await teste.obterChave()
  if (!chave) return falha(teste.semChave)
  const endereco = enderecoDoServico(teste.servico, teste.caminho, teste.partes)
  const [url, headers] = teste.naConsulta
    ? [`${endereco}?key=${encodeURIComponent(chave)}`, { 'x-goog-api-key': chave }]
    : [endereco, { Authorization: `Bearer ${chave}` }]
  try {
    const resposta = await fetchComTimeout(url, { headers, cache: 'no-store' }, TIMEOUT_MS)
    if (resposta.ok) return julgarValida(teste, chave, await resposta.json().catch(() => null))
    await resposta.body?.cancel()
    if (recusas.includes(resposta.status)) return falha(teste.recusada)
    if (resposta.status === 402) return falha(`A chave ${nome} é válida, mas a conta está sem créditos.`)
    if (resposta.status === 410) return falha(`O serviço ${nome} foi encerrado. Escolha outro.`)
    if (resposta.status === 429 && noLimite) return falha(noLimite)
    return falha(`${nome} respondeu ${resposta.status}.`)
  } catch (erro) {
    return falha(`Falha de rede ao testar ${nome}: ${mensagemDe(erro)}`)
  }
}

/** Every request of the premium service costs money, so only what is known here is judged. */
async function testarDoreravizov(): Promise<ResultadoTeste> {
  if (!(await obterDoreravizovApiKey())) return falha('Nenhuma chave DoreRavizov configurada.')
  if ((await carregarNarracaoStatus()).doreravizovAssinaturaInativa) {
    return falha(
      'Chave presente, mas a assinatura DoreRavizov foi marcada como inativa — renove a assinatura ou escolha outro provedor.',
    )
  }
  return {
    status: 'sem_verificacao',
    mensagem:
      'Chave presente. Teste de conexão sem custo não está disponível para DoreRavizov ainda — a validação real acontece ao gerar áudio.',
  }
}

async function testarAzureSpeech(): Promise<ResultadoTeste> {
  const [chave = '', regiao = ''] = await Promise.all([obterAzureSpeechKey(), obterAzureSpeechRegiao()])
  return testarConexaoAzureSpeech(chave, regiao)
}

/** A lost key store fails here: the test itself would take it for a bad key. */
async function testarAgnes(): Promise<ResultadoTeste> {
  return (await obterAgnesApiKey()) ? agnesTestarConexao() : falha('Nenhuma chave Agnes AI configurada.')
}

const TESTES: Record<ProvedorTestavel, () => Promise<ResultadoTeste>> = {
  together: testarDireto(TESTES_DIRETOS.together),
  gemini: testarDireto(TESTES_DIRETOS.gemini),
  hf: testarDireto(TESTES_DIRETOS.hf),
  groq: testarDireto(TESTES_DIRETOS.groq),
  openrouter: testarDireto(TESTES_DIRETOS.openrouter),
  doreravizov: testarDoreravizov,
  azureSpeech: testarAzureSpeech,
  agnes: testarAgnes,
}

/** Tells whether the user's key of a provider works. Nothing is generated for it. */
export async function testarConexao(provedor: unknown): Promise<ResultadoTeste> {
  const conhecido = PROVEDORES_TESTAVEIS.find((testavel) => testavel === provedor)
  if (!conhecido) throw new ErroApp(400, `provedor inválido — esperado: ${PROVEDORES_TESTAVEIS.join(', ')}.`)
  return TESTES[conhecido]()
}
