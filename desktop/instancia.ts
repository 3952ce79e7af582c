import { createHash, randomUUID } from 'node:crypto'
import { mkdir, rm } from 'node:fs/promises'
import net from 'node:net'
import { tmpdir } from 'node:os'
import path from 'node:path'
import { text } from 'node:stream/consumers'
import { setTimeout as esperar } from 'node:timers/promises'

/** The longest address that every system takes for a socket. */
const BYTES_ENDERECO = 100

/** Two starts that clear away the same abandoned address need less than this to do so. */
const ESPERA_DISPUTA_MS = 100

/** A running instance answers at once, unless it has been suspended. */
const LIMITE_RESPOSTA_MS = 5000

function enderecoDaTrava(userDataDir: string): string {
  const nome = `lumora-${createHash('sha256').update(userDataDir).digest('hex').slice(0, 16)}`
  if (process.platform === 'win32') return `\\\\.\\pipe\\${nome}`
  const soquete = path.join(userDataDir, 'instancia.sock')
  return Buffer.byteLength(soquete) <= BYTES_ENDERECO ? soquete : path.join(tmpdir(), `${nome}.sock`)
}

/** Who holds the address; undefined when nobody does. To ask is to call its window to the front. */
function chamar(endereco: string): Promise<string | undefined> {
  const silencio = esperar(LIMITE_RESPOSTA_MS, undefined, { ref: false }).then(() => {
    throw new Error('A Lumora já está aberta, mas não responde. Feche-a e tente de novo.')
  })
  return Promise.race([text(net.connect(endereco)).catch(() => undefined), silencio])
}

export interface Trava {
  soltar(): Promise<void>
}

/**
 * The one instance for this user-data folder gets a lock, and `aoChamar` runs at every later start.
 * That later start gets null.
 */
export async function instanciaUnica(userDataDir: string, aoChamar: () => void): Promise<Trava | null> {
  await mkdir(userDataDir, { recursive: true, mode: 0o700 })
  const endereco = enderecoDaTrava(userDataDir)
  const eu = randomUUID()
  const servidor = net.createServer((visita) => {
    visita.on('error', () => {})
    visita.end(eu)
    aoChamar()
  })
  const ocupar = () =>
    new Promise<boolean>((resolver, recusar) => {
      servidor.once('error', (erro: NodeJS.ErrnoException) =>
        erro.code === 'EADDRINUSE' ? resolver(false) : recusar(erro),
      )
      servidor.listen(endereco, () => resolver(true))
    })
  if (!(await ocupar())) {
    if (await chamar(endereco)) return null
    await rm(endereco, { force: true }) // left behind by an instance that was killed
    if (!(await ocupar())) return null
    await esperar(ESPERA_DISPUTA_MS)
    // Another start may have found the same remains and taken this instance's address for them.
    if ((await chamar(endereco)) !== eu) return null
  }
  return { soltar: () => new Promise((resolver) => servidor.close(() => resolver())) }
}
