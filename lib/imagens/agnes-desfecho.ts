import { AgnesApiError } from '@/lib/agnes/cliente'
import { COPIAS } from '@/lib/base/encomenda'
import { ehErroApp, erroDoSistema, mensagemDe } from '@/lib/base/erro-app'
import { codigoSemEnvio } from '@/lib/base/fetch-com-timeout'
import type { OperacaoImagemAgnes } from './agnes-operacoes'
import { ImagemRecusada } from './gravar'

/** How an operation stands after a failure. */
export type Desfecho = Partial<OperacaoImagemAgnes> & Pick<OperacaoImagemAgnes, 'status' | 'mensagem'>

const CHAVE_RECUSADA: Desfecho = {
  status: 'falhou',
  codigoErro: 'autenticacao',
  mensagem: 'Sua chave Agnes não foi aceita. Revise a Central de Serviços.',
}

const RECUSAS: Record<number, Desfecho> = {
  401: CHAVE_RECUSADA,
  403: CHAVE_RECUSADA,
  402: {
    status: 'falhou',
    codigoErro: 'cota',
    mensagem: 'A cota da Agnes não está disponível. Nenhuma nova solicitação foi feita.',
  },
  410: {
    status: 'falhou',
    codigoErro: 'limite',
    mensagem: 'A Agnes não tem mais o modelo de imagens que a Lumora conhece. Escolha outro motor.',
  },
  429: {
    status: 'falhou',
    codigoErro: 'limite',
    mensagem: 'A Agnes atingiu o limite temporário. Aguarde antes de escolher uma nova geração.',
  },
}

const ERRO_DO_SERVIDOR: Desfecho = {
  status: 'verificar',
  codigoErro: 'servidor',
  mensagem: 'A Agnes pode ter recebido a solicitação. A Lumora verificará o resultado antes de permitir outra geração.',
}

const NENHUMA_IMAGEM: Desfecho = {
  status: 'falhou',
  codigoErro: 'resposta_invalida',
  mensagem: 'A Agnes respondeu, mas o resultado não era uma imagem válida.',
}

/** Most often the prompt broke a rule of hers: the same one would be refused again. */
const pedidoRecusado = (status: number): Desfecho => ({
  status: 'falhou',
  codigoErro: 'resposta_invalida',
  mensagem: `A Agnes recusou este pedido (HTTP ${status}). Outro prompt ou outro motor pode fazer esta imagem.`,
})

/** Agnes may still be drawing. */
export const SEM_RESPOSTA: Desfecho = {
  status: 'verificar',
  codigoErro: 'rede',
  mensagem:
    'A conexão foi interrompida, mas a imagem pode continuar sendo processada. A Lumora verificará o resultado antes de fazer uma nova solicitação.',
}

const RESULTADO_PERDIDO: Desfecho = {
  status: 'falhou',
  codigoErro: 'resposta_invalida',
  resultadoRecuperavel: false,
  mensagem:
    'O resultado anterior não está mais disponível. Uma nova geração pode consumir outra unidade da sua cota Agnes.',
}

const AINDA_NAO: Desfecho = {
  status: 'verificar',
  resultadoRecuperavel: true,
  mensagem:
    'O resultado ainda não pôde ser recuperado. Nenhuma nova solicitação foi feita; tente verificar novamente mais tarde.',
}

/** The request never left: there was no key, or no way to the service. The operation counts as not yet sent. */
function desfechoSemEnvio(erro: AgnesApiError): Desfecho | null {
  const semChave = erro.message.includes('não está configurada')
  if (!semChave && !codigoSemEnvio(erro.detalhesSanitizados?.codigo)) return null
  const codigoErro = semChave ? 'autenticacao' : 'rede'
  return { status: 'falhou', codigoErro, mensagem: erro.message, iniciadaEm: undefined, submissoesExternas: 0 }
}

/** What a failed request for an image means: whether a picture may still come of it. */
export function desfechoDoEnvio(erro: unknown): Desfecho {
  const mensagem = mensagemDe(erro)
  if (erroDoSistema(erro) || ehErroApp(erro)) return { status: 'falhou', mensagem }
  if (erro instanceof AgnesApiError) {
    const status = erro.statusHttp ?? 0
    const conhecido = desfechoSemEnvio(erro) ?? RECUSAS[status] ?? (status >= 500 && ERRO_DO_SERVIDOR)
    if (conhecido) return conhecido
    if (status >= 400) return pedidoRecusado(status)
    if (!status && /arquivo|imagem válida|formato|URL/.test(mensagem)) return NENHUMA_IMAGEM
  }
  return /imagem|image|input buffer|unsupported|corrupt|dimens/i.test(mensagem) ? NENHUMA_IMAGEM : SEM_RESPOSTA
}

/**
 * What a failure means once Agnes has said where the picture lies: whether it can still be fetched. `copiasRuins`: how
 * often what arrived before was no picture.
 */
export function desfechoDaBusca(erro: unknown, copiasRuins = 0): Desfecho {
  if (erro instanceof ImagemRecusada) {
    return copiasRuins + 1 < COPIAS ? { ...AINDA_NAO, copiasRuins: copiasRuins + 1 } : RESULTADO_PERDIDO
  }
  const doSistema = erroDoSistema(erro)
  if (doSistema) return { ...AINDA_NAO, mensagem: doSistema }
  if (ehErroApp(erro)) return { status: 'falhou', resultadoRecuperavel: false, mensagem: erro.message }
  if (!(erro instanceof AgnesApiError)) return AINDA_NAO
  const { statusHttp, message } = erro
  const perdido = statusHttp === null ? /arquivo|imagem válida|formato/.test(message) : [404, 410].includes(statusHttp)
  return perdido ? RESULTADO_PERDIDO : AINDA_NAO
}
