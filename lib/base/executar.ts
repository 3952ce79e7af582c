import { type ChildProcess, execFileSync, type SpawnOptions, spawn } from 'node:child_process'
import { homedir } from 'node:os'
import path from 'node:path'
import { mensagemDe } from './erro-app'
import { registroGlobal } from './processo-global'
import { noWindows } from './sistema'

interface Opcoes {
  limiteMs?: number
  /** The most that is kept of each output: more on stdout ends the program, of stderr the last part is kept. */
  limiteBytes?: number
  cwd?: string
  sinal?: AbortSignal
  env?: Record<string, string | undefined>
  entrada?: string | Uint8Array
  /** Gets what the program writes to stderr as it comes. */
  aoAvisar?: (texto: string) => void
}

export interface Execucao {
  /** True when the program ran to its end and reported success. */
  ok: boolean
  codigo: number | null
  stdout: Buffer
  stderr: string
  /** Why it did not run to its end. */
  interrupcao?: 'inicio' | 'tempo' | 'cancelado' | 'saida'
  /** Of a program that could not be started: the system's error. */
  erro?: NodeJS.ErrnoException
}

/** Every process that descends from this one, itself included. */
function descendentes(pid: number): number[] {
  try {
    const linhas = execFileSync('ps', ['-A', '-o', 'pid=,ppid='], { encoding: 'utf8' }).trim().split('\n')
    const pares = linhas.map((linha) => linha.trim().split(/\s+/).map(Number))
    const familia = [pid]
    for (const membro of familia) {
      familia.push(...pares.filter(([, pai]) => pai === membro).map(([filho = 0]) => filho))
    }
    return familia
  } catch {
    return [pid]
  }
}

// Children stay in the server's own process group, so that they end with it however it ends.
function matarArvore(processo: ChildProcess) {
  const pid = processo.pid as number
  if (noWindows) {
    const sozinho = () => processo.kill('SIGKILL') // should the command be missing or refused, nobody waits for ever
    const args = ['/pid', String(pid), '/t', '/f']
    spawn('taskkill', args, { stdio: 'ignore', windowsHide: true }).on('error', sozinho).on('exit', sozinho)
    return
  }
  for (const membro of descendentes(pid)) {
    try {
      process.kill(membro, 'SIGKILL')
    } catch {
      // already gone
    }
  }
}

/** The environment of child programs: everything but the way to the user's keys. */
function ambienteDoFilho(extra: Opcoes['env']) {
  const { LUMORA_SECRET_BRIDGE_URL: _, LUMORA_SECRET_BRIDGE_TOKEN: __, ...resto } = process.env
  return { ...resto, ...extra } as NodeJS.ProcessEnv
}

/**
 * Starts a program whose window the user wants to keep when Lumora is closed. On Windows it gets its arguments as they
 * stand, with the quotes where the caller has put them. It works in the user's own folder: Windows would not let an
 * update replace ours while it stays open.
 */
export function iniciarSolto(programa: string, args: string[]): void {
  const opcoes = { cwd: homedir(), env: ambienteDoFilho({}), detached: true, windowsVerbatimArguments: true }
  spawn(programa, args, { ...opcoes, stdio: 'ignore' })
    .on('error', () => {})
    .unref()
}

const emCurso = () =>
  registroGlobal('__lumoraProgramas', () => new Map<ChildProcess, { args: string[]; parar: () => void }>())

/** Ends the programs that read or write in a folder: as long as they run, Windows lets nobody delete it. */
export function encerrarProgramasDaPasta(pasta: string): void {
  for (const { args, parar } of emCurso().values()) if (args.some((arg) => arg.includes(pasta + path.sep))) parar()
}

/** Runs a program with an argument list, never through a shell. It never rejects: read `ok` and `interrupcao`. */
export function executar(programa: string, args: string[], opcoes: Opcoes = {}): Promise<Execucao> {
  const { limiteMs, limiteBytes = 64 * 2 ** 20, cwd, sinal, env, entrada, aoAvisar } = opcoes
  return new Promise((resolver) => {
    let processo: ChildProcess
    try {
      processo = spawn(programa, args, {
        cwd,
        env: ambienteDoFilho(env),
        windowsHide: true,
        stdio: [entrada === undefined ? 'ignore' : 'pipe', 'pipe', 'pipe'],
      } satisfies SpawnOptions)
    } catch (falha) {
      // Some refusals of the system are thrown here, the others come as an event.
      const erro = falha as NodeJS.ErrnoException
      resolver({ ok: false, codigo: null, stdout: Buffer.alloc(0), stderr: '', interrupcao: 'inicio', erro })
      return
    }
    let interrupcao: Execucao['interrupcao']
    let erro: NodeJS.ErrnoException | undefined
    const saida = { stdout: [] as Buffer[], stderr: [] as Buffer[] }
    const bytes = { stdout: 0, stderr: 0 }

    const interromper = (motivo: Execucao['interrupcao']) => {
      if (interrupcao || processo.pid === undefined) return
      interrupcao = motivo
      matarArvore(processo)
    }
    const relogio = limiteMs && setTimeout(() => interromper('tempo'), limiteMs)
    const cancelar = () => interromper('cancelado')
    emCurso().set(processo, { args, parar: cancelar })
    sinal?.addEventListener('abort', cancelar)
    if (sinal?.aborted) cancelar()

    processo.stdout?.on('data', (parte: Buffer) => {
      saida.stdout.push(parte)
      bytes.stdout += parte.length
      if (bytes.stdout > limiteBytes) interromper('saida')
    })
    const avisos = new TextDecoder() // keeps a letter that two parts share
    processo.stderr?.on('data', (parte: Buffer) => {
      aoAvisar?.(avisos.decode(parte, { stream: true }))
      saida.stderr.push(parte)
      bytes.stderr += parte.length
      while (bytes.stderr - (saida.stderr[0]?.length ?? 0) > limiteBytes)
        bytes.stderr -= saida.stderr.shift()?.length ?? 0
    })
    processo.stdin?.on('error', () => {}) // the program may end before it has read everything
    processo.stdin?.end(entrada)

    const terminar = (codigo: number | null) => {
      emCurso().delete(processo)
      clearTimeout(relogio)
      sinal?.removeEventListener('abort', cancelar)
      resolver({
        ok: codigo === 0 && !interrupcao && !erro,
        codigo,
        stdout: Buffer.concat(saida.stdout),
        stderr: Buffer.concat(saida.stderr).toString(),
        ...(interrupcao && { interrupcao }),
        ...(erro && { erro, interrupcao: 'inicio' }),
      })
    }
    processo.on('error', (falha) => {
      if (processo.pid !== undefined) return
      erro = falha
      terminar(null)
    })
    processo.on('close', terminar)
  })
}

const DIZ_O_ERRO = /error|invalid|fail|cannot|could not|unable|no such|denied|not found/i

const RECUSAS_DO_DISCO: [RegExp, string][] = [
  [/no space left on device/i, 'ENOSPC'],
  [/read-only file system/i, 'EROFS'],
  [/permission denied/i, 'EACCES'],
]

/** FFmpeg names a file that it can't make anything of, by its whole path. */
const DANIFICADO = /^.*[\\/](.+): Invalid data found when processing input$/m

/** Why a run failed, in words for the user where it can be said plainly. */
export function motivoDaFalha(nome: string, { interrupcao, codigo, stderr, erro }: Execucao): string {
  const [, code] = RECUSAS_DO_DISCO.find(([sinal]) => sinal.test(stderr)) ?? []
  if (code) return mensagemDe({ code })
  if (interrupcao === 'inicio') return `${nome} não pôde ser iniciado: ${erro?.message}`
  if (interrupcao === 'tempo') return `${nome} passou do limite de tempo e foi encerrado.`
  if (interrupcao === 'cancelado') return 'Cancelado.'
  // Nobody here ended it: the system does so where memory runs out.
  if (codigo === null) return `${nome} foi encerrado pelo sistema, talvez por falta de memória. Tente de novo.`
  const [, danificado] = DANIFICADO.exec(stderr) ?? []
  if (danificado) return `O arquivo "${danificado}" está danificado.`
  // FFmpeg goes on to tell its figures after the error.
  const linhas = stderr.trim().split('\n')
  const erros = linhas.filter((linha) => DIZ_O_ERRO.test(linha))
  const ultimas = (erros.length ? erros : linhas).slice(-3).join(' ').slice(-500)
  return `${nome} falhou (código ${codigo}): ${ultimas || 'sem mensagem'}`
}
