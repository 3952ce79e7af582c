import { readFileSync, writeFileSync } from 'node:fs'
import path from 'node:path'
import { setTimeout as esperar } from 'node:timers/promises'

/** By then the browser has written to the disk what the page stored when it opened. */
const GUARDADA_MS = 10_000

const arquivoDaPorta = (perfil: string) => path.join(perfil, 'porta-da-pagina')

/** The port at which the page was last open, where that was another one. */
export function portaAnterior(perfil: string, porta: number): number | null {
  try {
    const anterior = Number(readFileSync(arquivoDaPorta(perfil), 'utf8'))
    return anterior > 0 && anterior !== porta ? anterior : null
  } catch {
    return null
  }
}

/** From now on this port has what the page remembers. A browser that crashes before has it at the last one still. */
export async function lembrarPorta(perfil: string, porta: number, fim: Promise<unknown>): Promise<void> {
  await Promise.race([fim, esperar(GUARDADA_MS, undefined, { ref: false })])
  writeFileSync(arquivoDaPorta(perfil), String(porta))
}

/** Stands in for the page at a port where nobody answers. Its icon is empty, or the browser would ask a stranger for one. */
export const PAGINA_VAZIA = Buffer.from('<!doctype html><link rel="icon" href="data:,">').toString('base64')

type Ir = (porta: number) => Promise<unknown>
type Avaliar = (expressao: string) => Promise<unknown>

/**
 * The browser keeps what a page stores by its port. This brings it from the last one, in the place of what an earlier
 * start has left at the new one.
 */
export async function trazerMemoria(anterior: number, porta: number, ir: Ir, avaliar: Avaliar): Promise<void> {
  await ir(anterior)
  const guardado = await avaliar('JSON.stringify(Object.entries(localStorage))')
  await ir(porta)
  if (typeof guardado !== 'string' || guardado === '[]') return
  await avaliar(`localStorage.clear(); for (const [nome, valor] of ${guardado}) localStorage.setItem(nome, valor)`)
}
