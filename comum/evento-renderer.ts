import { ocultarChavesTexto } from './mascarar'

/** One entry of the log of what the user did: never a key, a script, a prompt or a path of media. */
export interface EventoRenderer {
  timestamp: string
  acao: string
  antes?: EstadoEvento
  depois?: EstadoEvento
  endpoint?: string
  statusHttp?: number
  erro?: string
  versao?: string
}

type EstadoEvento = Record<string, string | number | boolean | null>

const PROIBIDOS =
  /key|token|secret|password|credential|roteiro|prompt|texto|media|audio|video|imagem|body|payload|cookie/i
const PERMITIDOS =
  /^(provider|provedor|model|modelo|voice|voz|modo|fase|configurado|carregando|selecionado|total|tempreferencia|temvoz)$/i

const limparTexto = (texto: string) => ocultarChavesTexto(texto, 180)

function filtrarEstado(estado: unknown): EstadoEvento | undefined {
  if (!estado || typeof estado !== 'object') return undefined
  const campos = Object.entries(estado)
    .filter(([nome, valor]) => {
      const simples = valor === null || ['number', 'boolean', 'string'].includes(typeof valor)
      return simples && PERMITIDOS.test(nome) && !PROIBIDOS.test(nome)
    })
    .map(([nome, valor]) => [nome, typeof valor === 'string' ? limparTexto(valor) : valor])
  return campos.length ? Object.fromEntries(campos) : undefined
}

function textoDoErro(erro: unknown): string | undefined {
  if (!erro) return undefined
  return limparTexto(erro instanceof Error ? erro.message : String(erro))
}

/** Cleans an event. The page does it before sending, the server again before storing. */
export function limparEvento(evento: Record<string, unknown>): EventoRenderer {
  const { acao, antes, depois, endpoint, statusHttp, erro, timestamp } = evento
  const limpo: EventoRenderer = {
    timestamp: typeof timestamp === 'string' ? timestamp : new Date().toISOString(),
    acao: limparTexto(String(acao || 'acao_desconhecida'))
      .replace(/[^\w.:-]/g, '_')
      .slice(0, 80),
    antes: filtrarEstado(antes),
    depois: filtrarEstado(depois),
    endpoint:
      typeof endpoint === 'string' && endpoint.startsWith('/api/')
        ? endpoint.replace(/[?#].*$/s, '').slice(0, 160)
        : undefined,
    statusHttp: Number.isInteger(statusHttp) ? (statusHttp as number) : undefined,
    erro: textoDoErro(erro),
  }
  return Object.fromEntries(
    Object.entries(limpo).filter(([, valor]) => valor !== undefined),
  ) as unknown as EventoRenderer
}
