import { type ChildProcess, execFile, spawn } from 'node:child_process'
import { once } from 'node:events'
import { existsSync } from 'node:fs'
import http from 'node:http'
import net from 'node:net'
import path from 'node:path'
import { setTimeout as esperar } from 'node:timers/promises'
import { pathToFileURL } from 'node:url'

const PORTA_PREFERIDA = 3050
const OUTRAS_PORTAS = 20
const LIMITE_PRONTO_MS = 60_000
const LIMITE_SILENCIO_MS = 2000
const PAUSA_MS = 300
const LIMITE_DESPEDIDA_MS = 8000

export interface SubirServidorOpcoes {
  /** The folder that holds the application: the server works in it. */
  projectRoot: string
  env: NodeJS.ProcessEnv
  portaPreferida?: number
  /** "start" serves the finished build, "dev" builds each page when it is first asked for. */
  modo?: 'dev' | 'start'
  timeoutProntoMs?: number
}

export interface ProcessoServidor {
  proc: ChildProcess
  porta: number
  /** Ends the server with everything that it has started, a few seconds after what is being paid for. It never fails. */
  encerrar(): Promise<void>
}

/** The framework's own start script; the packaged application carries one made for its build. */
export function resolverBinServidor(projectRoot: string): string {
  const empacotado = path.join(projectRoot, 'server.js')
  return existsSync(empacotado) ? empacotado : path.join(projectRoot, 'node_modules/next/dist/bin/next')
}

const estaLivre = (porta: number) =>
  new Promise<boolean>((resolver) => {
    const teste = net.createServer()
    teste.once('error', () => resolver(false))
    teste.listen(porta, '127.0.0.1', () => teste.close(() => resolver(true)))
  })

async function portaLivre(preferida: number): Promise<number> {
  for (let porta = preferida; porta <= preferida + OUTRAS_PORTAS; porta++) {
    if (await estaLivre(porta)) return porta
  }
  throw new Error('Nenhuma porta livre encontrada.')
}

/** Whether anything at all comes back. */
const responde = (porta: number) =>
  new Promise<boolean>((resolver) => {
    const pedido = http.get({ host: '127.0.0.1', port: porta, timeout: LIMITE_SILENCIO_MS }, (resposta) => {
      resposta.resume()
      resolver(true)
    })
    pedido.on('timeout', () => pedido.destroy())
    pedido.on('error', () => resolver(false))
  })

async function aguardarServidorPronto(porta: number, limiteMs: number, conferirVida: () => void): Promise<void> {
  const inicio = Date.now()
  while (!(await responde(porta))) {
    conferirVida()
    if (Date.now() - inicio > limiteMs) {
      throw new Error(`Servidor local não respondeu em ${limiteMs}ms (porta ${porta}).`)
    }
    await esperar(PAUSA_MS)
  }
  conferirVida() // another program may have taken the port and answered
}

const terminou = (proc: ChildProcess) => proc.exitCode !== null || proc.signalCode !== null

/** What is being paid for may still arrive. The server answers as soon as nothing is. */
async function deixarTerminar(proc: ChildProcess): Promise<void> {
  if (!proc.connected) return
  const resposta = Promise.race([once(proc, 'message'), once(proc, 'exit')]).catch(() => {})
  proc.send('terminar', () => {})
  await Promise.race([resposta, esperar(LIMITE_DESPEDIDA_MS, undefined, { ref: false })])
}

async function matarArvoreDeProcessos(proc: ChildProcess): Promise<void> {
  const pid = proc.pid as number
  const fim = terminou(proc) ? undefined : once(proc, 'exit')
  if (process.platform === 'win32') {
    // The number of a process that has ended may be another program's by now.
    if (fim) {
      const args = ['/pid', String(pid), '/t', '/f']
      await new Promise((resolver) => execFile('taskkill', args, { windowsHide: true }, resolver))
    }
    proc.kill('SIGKILL') // should the command be missing or refused, nobody waits for ever
  } else {
    try {
      process.kill(-pid, 'SIGKILL') // what the server has started may outlive it
    } catch {
      // the whole group has ended
    }
  }
  await fim
}

/** Starts the local server and waits until it has answered once. A start that fails leaves no process behind. */
export async function subirServidorLocal(opcoes: SubirServidorOpcoes): Promise<ProcessoServidor> {
  const { projectRoot, env, portaPreferida = PORTA_PREFERIDA, timeoutProntoMs = LIMITE_PRONTO_MS } = opcoes
  const modo = opcoes.modo === 'start' ? 'start' : 'dev'
  const porta = await portaLivre(portaPreferida)
  const vigia = pathToFileURL(path.join(import.meta.dirname, 'vigia.mjs')).href
  const servidor = [resolverBinServidor(projectRoot), modo, '--port', String(porta), '--hostname', '127.0.0.1']
  const proc = spawn(process.execPath, ['--import', vigia, ...servidor], {
    cwd: projectRoot,
    // The packaged server reads its address here.
    env: { ...env, PORT: String(porta), HOSTNAME: '127.0.0.1', LUMORA_SHELL_PID: String(process.pid) },
    stdio: ['ignore', 'pipe', 'pipe', 'ipc'],
    detached: process.platform !== 'win32',
    windowsHide: true,
  })
  proc.stdout?.on('data', (parte) => process.stdout.write(`[local] ${parte}`))
  proc.stderr?.on('data', (parte) => process.stderr.write(`[local] ${parte}`))

  let falha: Error | undefined
  proc.on('error', (erro) => (falha = erro))
  proc.on('exit', (codigo, sinal) => {
    falha ??= new Error(`Servidor local terminou antes de responder (${sinal ?? `código ${codigo}`}).`)
  })

  let encerrado: Promise<void> | undefined
  const encerrar = () => {
    encerrado ??=
      proc.pid === undefined ? Promise.resolve() : deixarTerminar(proc).then(() => matarArvoreDeProcessos(proc))
    return encerrado
  }
  try {
    await aguardarServidorPronto(porta, timeoutProntoMs, () => {
      if (falha) throw falha
    })
    return { proc, porta, encerrar }
  } catch (erro) {
    await encerrar()
    throw erro
  }
}
