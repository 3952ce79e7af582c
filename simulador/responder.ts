import type { IncomingMessage, ServerResponse } from 'node:http'
import { buffer } from 'node:stream/consumers'
import { setTimeout as pausa } from 'node:timers/promises'
import { mensagemDe } from '@/lib/base/erro-app'
import type { Servico } from '@/lib/base/servicos'
import { recusarChave } from './chaves'
import { type Falha, formatoFalha, type OrdemDeFalha, tomarFalha } from './falhas'
import {
  corpoJson,
  type Epoca,
  erroDoServico,
  type Pedido,
  type Resposta,
  type Rota,
  type ServicoSimulado,
} from './servico'
import { SERVICOS } from './servicos'

/** One request that a service received. */
export interface Registro {
  servico: Servico
  metodo: string
  caminho: string
  /** The service did work that it charges for, whether or not its answer arrived. */
  pago: boolean
  status: number
  /** What was asked: the body, without long Base64 runs. */
  conteudo: string
}

interface Estado {
  epoca: Epoca
  falhas: Falha[]
  registros: Registro[]
  /** What lets each held request go on. */
  seguradas: (() => void)[]
  falhar: (ordem: OrdemDeFalha) => void
  limpar: () => void
}

const PAGINA_DE_ERRO = '<!DOCTYPE html><html><body><h1>502 Bad Gateway</h1><p>cloud proxy</p></body></html>'

/** The simulator's own addresses, by which tests in another process order failures and read what was paid. */
function controlar(pedido: Pedido, { registros, falhar, limpar }: Estado): Resposta {
  if (pedido.metodo === 'DELETE') {
    limpar()
    return { corpo: { ok: true } }
  }
  if (pedido.caminho === '/_simulador/falhas' && pedido.metodo === 'POST') {
    const corpo = corpoJson(pedido)
    for (const ordem of Array.isArray(corpo) ? corpo : [corpo]) {
      const lida = formatoFalha.safeParse(ordem)
      if (!lida.success) return { status: 400, corpo: { erro: lida.error.message } }
      falhar(lida.data)
    }
    return { corpo: { ok: true } }
  }
  const pagos: Partial<Record<Servico, number>> = {}
  for (const { servico, pago } of registros) if (pago) pagos[servico] = (pagos[servico] ?? 0) + 1
  return { corpo: { pagos, pedidos: registros } }
}

function acharRota(pedido: Pedido): { servico: ServicoSimulado; rota: Rota } | undefined {
  for (const servico of SERVICOS) {
    for (const rota of servico.rotas) {
      const achada = rota.metodo === pedido.metodo && rota.caminho.exec(pedido.caminho)
      if (!achada || rota.quando?.(pedido) === false) continue
      pedido.partes = { ...achada.groups }
      return { servico, rota }
    }
  }
}

function enviar(saida: ServerResponse, { status = 200, tipo, cabecalhos, corpo }: Resposta, falha?: Falha) {
  const emBytes = corpo instanceof Uint8Array
  let bytes =
    emBytes || typeof corpo === 'string' ? Buffer.from(corpo as string) : Buffer.from(JSON.stringify(corpo) ?? '')
  if (falha?.tipo === 'bytes-cortados') bytes = bytes.subarray(0, bytes.length / 2)
  if (falha?.tipo === 'bytes-errados') bytes = Buffer.from('\u0007 nada disto se pode ler \u0000')
  saida.writeHead(status, {
    'Content-Type': tipo ?? (emBytes ? 'application/octet-stream' : 'application/json'),
    'Content-Length': bytes.length,
    ...cabecalhos,
  })
  saida.end(bytes)
}

/** The answer to a request that the service never worked on. */
function recusar({ tipo, status, esperarSeg, resposta }: Falha): Resposta | undefined {
  if (tipo === 'html') return { tipo: 'text/html; charset=utf-8', corpo: PAGINA_DE_ERRO }
  if (tipo !== 'status') return undefined
  const cabecalhos = esperarSeg === undefined ? undefined : { 'Retry-After': `${esperarSeg}` }
  const recusa = erroDoServico(status, 'The simulator was told to refuse this.')
  return { ...recusa, cabecalhos, corpo: resposta ?? recusa.corpo }
}

async function atender(pedido: Pedido, saida: ServerResponse, estado: Estado) {
  if (pedido.caminho.startsWith('/_simulador/')) return enviar(saida, controlar(pedido, estado))
  const achada = acharRota(pedido)
  if (!achada) return enviar(saida, erroDoServico(404, `${pedido.metodo} ${pedido.caminho} is no known address.`))

  const { servico, rota } = achada
  const { nome } = servico
  const corpo = pedido.corpo.toString('utf8')
  const endereco = decodeURIComponent(`${pedido.caminho}?${pedido.consulta}`)
  const falha = tomarFalha(estado.falhas, nome, `${endereco}\n${corpo}`)
  const registro: Registro = {
    servico: nome,
    metodo: pedido.metodo,
    caminho: pedido.caminho,
    pago: false,
    status: 0,
    conteudo: (corpo || endereco).replace(/[\w+/=]{300,}/g, '…'),
  }
  estado.registros.push(registro)

  const recusa = falha && recusar(falha)
  if (recusa) {
    registro.status = recusa.status ?? 200
    return enviar(saida, recusa)
  }
  if (falha?.tipo === 'demorar') await pausa(falha.ms)
  if (falha?.tipo === 'segurar') await new Promise<void>((continuar) => estado.seguradas.push(continuar))

  const resposta = recusarChave(pedido, servico, rota) ?? (await rota.responder({ ...pedido, falha }))
  registro.status = resposta.status ?? 200
  registro.pago = rota.pago === true && registro.status < 300
  if (falha?.tipo === 'silencio') return
  if (falha?.tipo === 'cortar') return void saida.destroy()
  enviar(saida, resposta, falha)
}

export async function responder(entrada: IncomingMessage, saida: ServerResponse, estado: Estado) {
  const { host = '127.0.0.1' } = entrada.headers
  const url = new URL(entrada.url ?? '/', `http://${host}`)
  try {
    const pedido: Pedido = {
      epoca: estado.epoca,
      metodo: entrada.method ?? 'GET',
      caminho: url.pathname,
      consulta: url.searchParams,
      cabecalhos: entrada.headers,
      corpo: await buffer(entrada),
      partes: {},
      endereco: `http://${host}`,
      enderecoSeguro: `https://${host}`,
    }
    await atender(pedido, saida, estado)
  } catch (erro) {
    console.error(`[simulador] ${entrada.method} ${url.pathname}:`, erro)
    if (!saida.headersSent && !saida.destroyed) enviar(saida, erroDoServico(500, mensagemDe(erro)))
  }
}
