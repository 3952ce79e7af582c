import { rm, writeFile } from 'node:fs/promises'
import path from 'node:path'
import { esperar } from '@/lib/base/com-limite'
import { escreverJsonAtomico, lerJsonSeguro, naFilaDoArquivo } from '@/lib/base/json'
import { criarPasta } from '@/lib/base/pastas-do-pedido'
import { diretorioDadosApp } from '@/lib/storage/paths'

/** `fila.worker.lock`: which server works on the queue. */
interface TravaWorkerFila {
  pid: number
  iniciadoEm: string
  /** Its last proof of life. */
  heartbeat: string
}

const PULSO_MS = 20_000
/** Whoever gave no sign of life for so long is dead. */
export const SEM_PULSO_MS = 90_000
/** Whoever takes the lock over at the same moment has written by then: the last one has it. */
const DISPUTA_MS = 300

const arquivo = () => path.join(diretorioDadosApp(), 'fila.worker.lock')

const lerAgora = () => lerJsonSeguro<Partial<TravaWorkerFila> | null>(arquivo(), null)

/** A virus scanner, or whoever is just writing it, keeps the lock of a living server from being read for a moment. */
const ler = async () => (await lerAgora()) ?? esperar(DISPUTA_MS).then(lerAgora)

/** A time far ahead was written before the clock was set back, and proves as little as an old one. */
const estaViva = ({ heartbeat = '' }: Partial<TravaWorkerFila>) =>
  Math.abs(Date.now() - Date.parse(heartbeat)) < SEM_PULSO_MS

/** False where another server is at work. */
async function escrever(minha: TravaWorkerFila): Promise<boolean> {
  await criarPasta(path.dirname(arquivo()))
  try {
    await writeFile(arquivo(), JSON.stringify(minha, null, 2), { flag: 'wx' })
  } catch (erro) {
    if ((erro as NodeJS.ErrnoException).code !== 'EEXIST') throw erro
    const outra = await ler()
    if (outra && estaViva(outra)) return false
    console.warn(
      `[fila] lock em disco órfão (PID ${outra?.pid ?? '?'}, sem heartbeat recente) — assumindo processo anterior morto e retomando.`,
    )
    await escreverJsonAtomico(arquivo(), minha)
  }
  return true
}

export interface Trava {
  /** Gives a sign of life. False where the lock is another worker's by now, which took over while this one slept. */
  conferir: () => Promise<boolean>
  liberar: () => Promise<void>
}

/** Makes this server the only one that works on the queue; null where another one is. `aoPerder` runs if that ends. */
export async function adquirirTravaWorker(aoPerder: () => void): Promise<Trava | null> {
  const iniciadoEm = new Date().toISOString()
  const minha: TravaWorkerFila = { pid: process.pid, iniciadoEm, heartbeat: iniciadoEm }
  const ehMinha = async () => {
    const atual = await ler()
    return atual?.pid === minha.pid && atual.iniciadoEm === iniciadoEm
  }
  if (!(await escrever(minha))) return null
  await esperar(DISPUTA_MS)
  if (!(await ehMinha())) return null

  let perdida = false
  const conferir = () =>
    naFilaDoArquivo(arquivo(), async () => {
      if (!perdida && !(await ehMinha())) {
        perdida = true
        aoPerder()
      }
      const viva = { ...minha, heartbeat: new Date().toISOString() }
      if (!perdida) await escreverJsonAtomico(arquivo(), viva).catch(() => {}) // the next one may find room on the disk
      return !perdida
    })
  const pulso = setInterval(conferir, PULSO_MS)

  return {
    conferir,
    liberar: async () => {
      clearInterval(pulso)
      await naFilaDoArquivo(arquivo(), async () => {
        if (await ehMinha()) await rm(arquivo(), { force: true }).catch(() => {})
      })
    },
  }
}
