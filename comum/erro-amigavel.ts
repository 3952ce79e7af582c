import { ROTULOS_MOTOR_ROTEIRO } from './roteiro'

/** What services' codes mean, which callers tell apart by them. */
const FRASES_DOS_CODIGOS: Record<string, string> = {
  LEONARDO_SEM_TOKENS: 'A conta do Leonardo não tem mais tokens. Adicione tokens ou escolha outro serviço de imagens.',
}

/** A reason as the user reads it. */
export const emFrase = (motivo: string): string => FRASES_DOS_CODIGOS[motivo] ?? motivo

/** A failed step as the user reads it. Which action does what is up to the screen. */
export interface DadosErroAmigavel {
  titulo: string
  mensagem: string
  acoes: AcaoErroAmigavel[]
  detalheTecnico: string
}

export const ROTULOS_ACAO_ERRO = {
  'tentar-novamente': 'Tentar novamente',
  'escolher-outra-opcao': 'Escolher outra opção',
  'escolher-outro-provedor': 'Escolher outro provedor',
  'abrir-configuracoes': 'Abrir configurações',
  'abrir-pasta': 'Abrir pasta',
  'ver-detalhes': 'Ver detalhes técnicos',
} as const

export type AcaoErroAmigavel = keyof typeof ROTULOS_ACAO_ERRO

export interface ErroClassificado {
  mensagemOriginal: string
  categoria: CategoriaErroAmigavel | null
  codigoSistema: 'ENOENT' | 'ENOSPC' | 'EACCES' | null
  statusHttp?: number
  provider?: string
  retryAfterSeconds?: number
}

const NOMES_DE_PROVEDORES: Record<string, string> = {
  ...ROTULOS_MOTOR_ROTEIRO,
  doreRavizov: 'DoreRavizov',
  azureSpeech: 'Azure Speech',
  together: 'Together.ai',
  huggingface: 'Hugging Face',
}

export const nomeProvedorErro = (provider?: string): string =>
  provider ? (NOMES_DE_PROVEDORES[provider] ?? provider) : 'o serviço'

type Modelo = [titulo: string, mensagem: string, acoes: AcaoErroAmigavel[]]

/** In the texts, <P> stands for the service's name and <fim> for how long its limit lasts. */
const POR_CATEGORIA = {
  timeout: [
    'Demorou mais que o esperado',
    'O serviço demorou demais para responder. Vamos tentar de novo sem perder o que já foi criado.',
    ['tentar-novamente'],
  ],
  offline: [
    'Sem conexão com a internet',
    'Não foi possível se conectar. Verifique sua internet e tente novamente.',
    ['tentar-novamente'],
  ],
  ffmpeg: [
    'Falha ao processar o vídeo',
    'Algo deu errado na montagem do vídeo. Nenhum arquivo anterior foi perdido — você pode tentar novamente.',
    ['tentar-novamente'],
  ],
  'codec-incompativel': [
    'Formato de arquivo incompatível',
    'Esse arquivo está em um formato que não conseguimos processar. Escolha outro arquivo.',
    ['escolher-outra-opcao'],
  ],
  'audio-ausente': [
    'Áudio não encontrado',
    'Não encontramos o áudio esperado para esta etapa. Gere a narração novamente antes de continuar.',
    ['tentar-novamente', 'abrir-pasta'],
  ],
  'arquivo-corrompido': [
    'Arquivo corrompido',
    'Este arquivo parece estar corrompido ou incompleto. Escolha outro arquivo ou gere novamente.',
    ['escolher-outra-opcao', 'tentar-novamente'],
  ],
  'roteiro-limite-provedor': [
    'Limite gratuito do <P> atingido',
    'O <P> atingiu temporariamente o limite de uso desta chave. Seu projeto foi preservado. <fim>',
    ['tentar-novamente', 'escolher-outro-provedor'],
  ],
  'roteiro-nao-autorizado': [
    'Não foi possível conectar ao serviço de roteiro',
    'A conexão com <P> não foi autorizada: a chave foi recusada. Revise a chave ou escolha outro serviço.',
    ['abrir-configuracoes', 'escolher-outra-opcao', 'tentar-novamente'],
  ],
  'roteiro-encerrado': [
    'Esta IA não escreve mais roteiros',
    '<P> foi encerrado ou não tem mais o modelo pedido. Escolha outro serviço.',
    ['escolher-outra-opcao'],
  ],
  'chave-invalida': [
    'Não foi possível confirmar a conexão',
    'A conexão com <P> não pôde ser confirmada. Revise a chave em Configurações.',
    ['abrir-configuracoes'],
  ],
  'chave-nao-configurada': [
    'Configure a chave do serviço de roteiro',
    '<P> está selecionado, mas ainda não tem uma chave configurada neste PC. Abra Configurações para adicionar a chave ou escolha outro serviço.',
    ['abrir-configuracoes', 'escolher-outra-opcao'],
  ],
  'assinatura-inativa': [
    'Assinatura não está ativa',
    'Sua assinatura do <P> não está ativa. Escolha outra voz ou renove o serviço.',
    ['escolher-outra-opcao', 'abrir-configuracoes'],
  ],
} satisfies Record<string, Modelo>

export type CategoriaErroAmigavel = keyof typeof POR_CATEGORIA

const POR_CODIGO: Record<string, Modelo> = {
  ENOENT: [
    'Arquivo não encontrado',
    'Um arquivo necessário não foi encontrado. Escolha outro arquivo ou abra a pasta do projeto.',
    ['escolher-outra-opcao', 'abrir-pasta'],
  ],
  ENOSPC: [
    'Sem espaço em disco',
    'Não há espaço suficiente para concluir este vídeo. Libere espaço no disco e tente novamente.',
    ['tentar-novamente'],
  ],
  EACCES: [
    'Sem permissão de acesso',
    'O programa não tem permissão para acessar esse arquivo ou pasta. Verifique as permissões e tente novamente.',
    ['tentar-novamente', 'abrir-pasta'],
  ],
}

const POR_STATUS: Record<number, Modelo> = {
  400: [
    'Algo não ficou certo no pedido',
    'Alguma informação enviada não é válida. Revise os campos e tente novamente.',
    ['tentar-novamente'],
  ],
  401: POR_CATEGORIA['chave-invalida'],
  402: [
    'Créditos insuficientes',
    '<P> recusou o pedido por falta de créditos. Adicione créditos à conta ou escolha outro serviço.',
    ['tentar-novamente', 'escolher-outro-provedor'],
  ],
  403: POR_CATEGORIA['chave-invalida'],
  404: [
    'Não encontramos isso',
    'O que você está procurando não foi encontrado. Escolha outra opção.',
    ['escolher-outra-opcao'],
  ],
  408: POR_CATEGORIA.timeout,
  409: [
    'Conflito com algo já existente',
    'Já existe algo em andamento ou salvo que conflita com essa ação. Verifique e tente novamente.',
    ['tentar-novamente'],
  ],
  429: [
    'Serviço ocupado',
    'O serviço está ocupado. Vamos tentar novamente sem perder o que já foi criado.',
    ['tentar-novamente'],
  ],
}

const PROBLEMA_DO_SERVICO: Modelo = [
  'O serviço teve um problema',
  '<P> está temporariamente indisponível. Vamos tentar novamente em instantes.',
  ['tentar-novamente'],
]

const GERAL: Modelo = [
  'Algo deu errado',
  'Não foi possível concluir esta etapa. Nada do que já foi criado foi perdido — você pode tentar novamente.',
  ['tentar-novamente'],
]

function escolherModelo({ categoria, codigoSistema, statusHttp = 0, provider }: ErroClassificado): Modelo {
  if (categoria) return POR_CATEGORIA[categoria]
  if (codigoSistema) return POR_CODIGO[codigoSistema] ?? GERAL
  if ([401, 403].includes(statusHttp) && provider === 'doreRavizov') return POR_CATEGORIA['assinatura-inativa']
  return POR_STATUS[statusHttp] ?? (statusHttp >= 500 ? PROBLEMA_DO_SERVICO : GERAL)
}

function fimDoLimite(segundos = 0): string {
  if (!Number.isFinite(segundos) || segundos <= 0) {
    return 'Aguarde a renovação da cota ou escolha outro provedor de roteiro manualmente.'
  }
  const espera = segundos < 60 ? `cerca de ${Math.ceil(segundos)}s` : `cerca de ${Math.ceil(segundos / 60)} min`
  return `Tente novamente em ${espera}, ou escolha outro provedor de roteiro manualmente.`
}

export function montarErroAmigavel(erro: ErroClassificado): DadosErroAmigavel {
  const { statusHttp, codigoSistema, provider, mensagemOriginal, retryAfterSeconds } = erro
  const [titulo, mensagem, acoes] = escolherModelo(erro)
  const preencher = (texto: string) =>
    texto.replaceAll('<P>', nomeProvedorErro(provider)).replace('<fim>', fimDoLimite(retryAfterSeconds))
  const detalhes = [
    statusHttp && `HTTP ${statusHttp}`,
    codigoSistema && `código ${codigoSistema}`,
    provider && `provedor: ${provider}`,
    mensagemOriginal,
  ].filter(Boolean)
  return {
    titulo: preencher(titulo),
    mensagem: preencher(mensagem),
    acoes: [...acoes, 'ver-detalhes'],
    detalheTecnico: detalhes.join(' — ') || 'Nenhum detalhe técnico adicional disponível.',
  }
}

const SINAIS: [RegExp, CategoriaErroAmigavel][] = [
  [/failed to fetch|network|ECONNREFUSED|ENOTFOUND|EAI_AGAIN|ENETUNREACH|ECONNRESET|UND_ERR_SOCKET/i, 'offline'],
  [/timeout|demorou|abort/i, 'timeout'],
  [/ffmpeg/i, 'ffmpeg'],
  [/codec/i, 'codec-incompativel'],
  [/não está configurad[oa]|not configured/i, 'chave-nao-configurada'],
]

const CODIGOS = ['ENOENT', 'ENOSPC', 'EACCES'] as const

/** Judges an error by its message; what the caller knows better stands in `extras`, null included. */
export function classificarErroBruto(erro: unknown, extras: Partial<ErroClassificado> = {}): ErroClassificado {
  const mensagemOriginal = erro instanceof Error ? erro.message : String(erro)
  return {
    mensagemOriginal,
    categoria: SINAIS.find(([sinal]) => sinal.test(mensagemOriginal))?.[1] ?? null,
    codigoSistema: CODIGOS.find((codigo) => mensagemOriginal.includes(codigo)) ?? null,
    ...extras,
  }
}

/** How a service's client tells of a refusal, "Gemini [gemini-2.5-pro] respondeu 403: …", or of a key that is missing. */
const DO_SERVICO = /^(?<nome>[\w ]+?)(?: \[\S+\])? respondeu (?<status>\d{3})|^(?<semChave>[A-Z]+)_API_KEY ausente/

/** Google refuses a key like a request that it does not understand. */
export const CHAVE_RECUSADA = /API.key not valid|API_KEY_INVALID/i

/** Which service has refused, and why, where the user can do something about it. */
function lerRecusa(texto: string): Partial<ErroClassificado> {
  const { nome, status, semChave } = DO_SERVICO.exec(texto)?.groups ?? {}
  const dito = (nome ?? semChave ?? '').toLowerCase()
  const provider = Object.entries(NOMES_DE_PROVEDORES).find((nomes) =>
    nomes.some((um) => um.toLowerCase() === dito),
  )?.[0]
  if (semChave) return provider ? { provider, categoria: 'chave-nao-configurada' } : {}
  const statusHttp = CHAVE_RECUSADA.test(texto) ? 401 : Number(status)
  return [401, 402, 403].includes(statusHttp) ? { provider, statusHttp, categoria: null } : {}
}

/** What a service answered to us, not to the user. */
const BRUTO = /[{}]|respondeu \d{3}/

/** What became of the money, which no general advice may hide. */
const COBRANCA = /A (imagem|narração) (pode ter sido cobrada|já está paga|foi cobrada).*/s

/**
 * A failure of which only the text is known. What no general advice fits is told in its own sentence; a service's raw answer
 * stays among the details.
 */
export function explicarFalha(texto: string): DadosErroAmigavel {
  const classificado = classificarErroBruto(texto, lerRecusa(texto))
  const { categoria, codigoSistema, provider } = classificado
  const amigavel = montarErroAmigavel(classificado)
  // Which key is missing, only the sentence itself may say.
  const geral = categoria ? provider || categoria !== 'chave-nao-configurada' : codigoSistema || BRUTO.test(texto)
  const mensagem = geral ? `${amigavel.mensagem} ${COBRANCA.exec(texto)?.[0] ?? ''}`.trim() : texto
  return { ...amigavel, mensagem }
}
