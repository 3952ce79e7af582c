import { type ChildProcess, spawn } from 'node:child_process'
import { EventEmitter } from 'node:events'
import type { Readable, Writable } from 'node:stream'

interface Mensagem {
  id?: number
  method?: string
  params?: unknown
  result?: unknown
  error?: { message: string }
  sessionId?: string
}

/** A browser that this process has started and speaks to. */
interface Navegador {
  processo: ChildProcess
  /** Rejects once the browser has ended. */
  enviar<T = unknown>(metodo: string, params?: object, sessao?: string): Promise<T>
  /** The browser's own events, each with its parameters and the session that it comes from. */
  eventos: EventEmitter
  /** Holds when the browser is gone, or could not be started. */
  fim: Promise<Error>
}

/** Cuts a stream into its messages: each ends with a zero byte. */
function aoReceber(entrada: Readable, receber: (mensagem: Mensagem) => void) {
  let partes: Buffer[] = []
  entrada.on('data', (bytes: Buffer) => {
    let inicio = 0
    for (let fim = bytes.indexOf(0); fim >= 0; fim = bytes.indexOf(0, inicio)) {
      receber(JSON.parse(Buffer.concat([...partes, bytes.subarray(inicio, fim)]).toString()))
      partes = []
      inicio = fim + 1
    }
    partes.push(bytes.subarray(inicio))
  })
}

/**
 * Starts a browser and speaks the DevTools protocol with it over two pipes, which nobody else can reach.
 * A browser whose pipes close ends by itself, so it never outlives this process.
 */
export function iniciarNavegador(programa: string, args: string[]): Navegador {
  const processo = spawn(programa, ['--remote-debugging-pipe', ...args], {
    stdio: ['ignore', 'ignore', 'ignore', 'pipe', 'pipe'],
  })
  const ida = processo.stdio[3] as Writable
  const volta = processo.stdio[4] as Readable
  const eventos = new EventEmitter()
  const pendentes = new Map<number, { metodo: string; resolver(v: unknown): void; recusar(e: Error): void }>()
  let ultimo = 0

  aoReceber(volta, ({ id, method, params, result, error, sessionId }) => {
    if (id === undefined) return void eventos.emit(String(method), params, sessionId)
    const pedido = pendentes.get(id)
    pendentes.delete(id)
    if (error) pedido?.recusar(new Error(`${pedido.metodo}: ${error.message}`))
    else pedido?.resolver(result)
  })
  for (const cano of [ida, volta]) cano.on('error', () => {})

  const fim = new Promise<Error>((resolver) => {
    processo.on('error', resolver)
    processo.on('exit', (codigo, sinal) => {
      resolver(new Error(`O navegador foi encerrado (${sinal ?? `código ${codigo}`}).`))
    })
  })
  fim.then((erro) => {
    for (const pedido of pendentes.values()) pedido.recusar(erro)
    pendentes.clear()
  })

  return {
    processo,
    eventos,
    fim,
    enviar: <T>(metodo: string, params: object = {}, sessionId?: string) =>
      new Promise<T>((resolver, recusar) => {
        if (processo.exitCode !== null || processo.signalCode !== null) return fim.then(recusar)
        const id = ++ultimo
        pendentes.set(id, { metodo, resolver: resolver as (v: unknown) => void, recusar })
        ida.write(`${JSON.stringify({ id, method: metodo, params, sessionId })}\0`)
      }),
  }
}
