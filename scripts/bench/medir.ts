import { readdirSync, readFileSync } from 'node:fs'

/** What a piece of work took. Memory and computing time are read from Linux and 0 elsewhere. */
export interface Medida {
  segundos: number
  /** Seconds of one core; unlike the time they hardly depend on what else the computer does. */
  cpu: number
  /** The most memory that was held at once, in MB; what processes share counts once. */
  mb: number
}

const ler = (pid: string, arquivo: string) => {
  try {
    return readFileSync(`/proc/${pid}/${arquivo}`, 'utf8')
  } catch {
    return ''
  }
}

const somar = (valores: number[]) => valores.reduce((soma, valor) => soma + valor, 0)

/** From the parent's number on: utime, stime and those of ended children stand 10 to 13 fields later. */
const campos = (pid: string) => ler(pid, 'stat').split(') ').at(-1)?.split(' ').slice(1) ?? []
const cpuDe = (pid: string) => somar(campos(pid).slice(10, 14).map(Number)) / 100

/** Those children of this process that count, and everything that they run now. */
function familia(conta: (pid: string) => boolean): string[] {
  const pais = readdirSync('/proc').flatMap((pid) => (/^\d+$/.test(pid) ? [[pid, campos(pid)[0]] as const] : []))
  const filhosDe = (pai: string) => pais.flatMap(([pid, dele]) => (dele === pai ? [pid] : []))
  const membros = filhosDe(String(process.pid)).filter(conta)
  for (const membro of membros) membros.push(...filhosDe(membro))
  return membros
}

const familiaDoServidor = () => familia((pid) => ler(pid, 'cmdline').includes('next'))

const memoriaDe = (pid: string) => Number(/^Pss:\s+(\d+)/m.exec(ler(pid, 'smaps_rollup'))?.[1] ?? 0) / 1024

const noLinux = process.platform === 'linux'

async function medir(fn: () => Promise<unknown>, lerCpu: () => number, quem: () => string[]): Promise<Medida> {
  let mb = 0
  const relogio = setInterval(() => {
    if (noLinux) mb = Math.max(mb, somar(quem().map(memoriaDe)))
  }, 500)
  const cpuAteAqui = () => (noLinux ? lerCpu() : 0)
  const [inicio, cpu] = [performance.now(), cpuAteAqui()]
  try {
    await fn()
    return { segundos: (performance.now() - inicio) / 1000, cpu: cpuAteAqui() - cpu, mb }
  } finally {
    clearInterval(relogio)
  }
}

/** Measures what the server does while `fn` runs. */
export const medirServidor = (fn: () => Promise<unknown>): Promise<Medida> =>
  medir(fn, () => somar(familiaDoServidor().map(cpuDe)), familiaDoServidor)

/** Measures programs that `fn` itself starts and waits for. */
export function medirProgramas(fn: () => Promise<unknown>): Promise<Medida> {
  const antes = noLinux ? familia(() => true) : []
  return medir(
    fn,
    () => somar(campos('self').slice(12, 14).map(Number)) / 100,
    () => familia((pid) => !antes.includes(pid)),
  )
}
