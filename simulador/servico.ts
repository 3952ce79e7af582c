import type { IncomingHttpHeaders } from 'node:http'
import type { Servico } from '@/lib/base/servicos'
import type { DefeitoDaChave } from './chaves'
import type { Falha } from './falhas'

/** How the services answer: as they do today, or as they did when Lumora learned to call them. */
export type Epoca = 'hoje' | 'antes'

export interface Pedido {
  epoca: Epoca
  metodo: string
  caminho: string
  consulta: URLSearchParams
  cabecalhos: IncomingHttpHeaders
  corpo: Buffer
  /** What the named groups of the route's expression hold. */
  partes: Record<string, string>
  /** Where this simulator answers without TLS, and with it. */
  endereco: string
  enderecoSeguro: string
  /** Ordered for this request, and to be obeyed where a model's text is written. */
  falha?: Falha
}

export interface Resposta {
  status?: number
  /** Media type; without it bytes are "application/octet-stream" and everything else is sent as JSON. */
  tipo?: string
  cabecalhos?: Record<string, string>
  corpo?: unknown
}

export interface Rota {
  metodo: string
  caminho: RegExp
  /** Whether the provider counts an answered request against credits or a quota. */
  pago?: boolean
  /** Answers without looking at the key. */
  publica?: true
  /** Two services may share a path; this tells whose request it is. */
  quando?: (pedido: Pedido) => boolean
  responder: (pedido: Pedido) => Resposta | Promise<Resposta>
}

export interface ServicoSimulado {
  nome: Servico
  /** Variables beyond the address that the server needs for this service: test keys, models, regions. */
  ambiente?: Record<string, string>
  /** What keys get that can't have what they ask for. */
  recusas?: Partial<Record<DefeitoDaChave, Resposta>>
  rotas: Rota[]
}

/** The JSON body of a request, or an empty object. */
export function corpoJson(pedido: Pedido): Record<string, unknown> {
  try {
    const valor = JSON.parse(pedido.corpo.toString('utf8'))
    return typeof valor === 'object' && valor !== null ? valor : {}
  } catch {
    return {}
  }
}

/** A refusal that names its reason, as most services write it. */
export const recusaDoServico = (status: number, code: string, message: string): Resposta => ({
  status,
  corpo: { error: { code, message } },
})

export const erroDoServico = (status: number, message: string): Resposta => ({
  status,
  corpo: { error: { code: status, message } },
})
