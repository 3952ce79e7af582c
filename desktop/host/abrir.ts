import { spawn } from 'node:child_process'
import { setTimeout as esperar } from 'node:timers/promises'

/** Some systems keep the opening program running as long as what it has opened. */
const ESPERA_MS = 2000

/** Starts a program that outlives this one. Gives what went wrong, if that shows at once. */
export function iniciarSolto(programa: string, args: string[], env = process.env): Promise<string | undefined> {
  const fim = new Promise<string | undefined>((resolver) => {
    const processo = spawn(programa, args, { detached: true, stdio: 'ignore', env })
    processo.on('error', ({ message }) => resolver(message))
    processo.on('exit', (codigo) => {
      const falhou = codigo !== 0 && process.platform !== 'win32' // Windows' own programs don't tell
      resolver(falhou ? `${programa} terminou com o código ${codigo}.` : undefined)
    })
    processo.unref()
  }).catch((erro: Error) => erro.message) // an address too long for a command line is refused at once
  return Promise.race([fim, esperar(ESPERA_MS, undefined, { ref: false })])
}

const ABRIDOR = process.platform === 'darwin' ? 'open' : 'xdg-open'

/** Shows a folder in the system's file manager. */
export const abrirPasta = (pasta: string) =>
  iniciarSolto(process.platform === 'win32' ? 'explorer.exe' : ABRIDOR, [pasta])

/** Opens a web or mail address with the user's own program for it. */
export const abrirEndereco = (endereco: string) =>
  process.platform === 'win32'
    ? iniciarSolto('rundll32.exe', ['url.dll,FileProtocolHandler', endereco])
    : iniciarSolto(ABRIDOR, [endereco])
