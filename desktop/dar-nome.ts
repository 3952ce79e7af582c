import { rename } from 'node:fs/promises'
import { setTimeout as esperar } from 'node:timers/promises'

const PRESO = ['EPERM', 'EACCES', 'EBUSY']

/**
 * Gives a finished file its name, in the place of an older one. Windows refuses that while anybody reads either of the
 * two: the server asks for a key, or a virus scanner looks in.
 */
export async function darNome(pronto: string, nome: string): Promise<void> {
  for (let esperaMs = 10; ; esperaMs *= 2) {
    try {
      return await rename(pronto, nome)
    } catch (erro) {
      const passa = process.platform === 'win32' && PRESO.includes((erro as NodeJS.ErrnoException).code ?? '')
      if (!passa || esperaMs > 1000) throw erro
      await esperar(esperaMs)
    }
  }
}
