import { createCipheriv, createDecipheriv, randomBytes } from 'node:crypto'
import { readFile } from 'node:fs/promises'
import path from 'node:path'
import { gravarJson } from '../json'

/** Encrypts texts so that only the same account of this system can read them again. */
export interface Cofre {
  /** The system's own name for what it offers. */
  nome: string
  disponivel(): Promise<boolean>
  cifrar(texto: string): Promise<Buffer>
  decifrar(bytes: Buffer): Promise<string>
}

const doWindows: Cofre = {
  nome: 'DPAPI',
  disponivel: () =>
    import('@primno/dpapi').then(
      ({ isPlatformSupported }) => isPlatformSupported,
      () => false,
    ),
  async cifrar(texto) {
    const { Dpapi } = await import('@primno/dpapi')
    return Buffer.from(Dpapi.protectData(Buffer.from(texto), null, 'CurrentUser'))
  },
  async decifrar(bytes) {
    const { Dpapi } = await import('@primno/dpapi')
    return Buffer.from(Dpapi.unprotectData(bytes, null, 'CurrentUser')).toString()
  },
}

/** Where the master key lies. It never moves, or what it has encrypted would be lost. */
type Morada = { origem: 'sistema' } | { origem: 'arquivo'; chave: string }

async function lerMorada(arquivo: string): Promise<Morada | undefined> {
  const texto = await readFile(arquivo, 'utf8').catch((erro: NodeJS.ErrnoException) => {
    if (erro.code === 'ENOENT') return undefined
    throw erro
  })
  return texto === undefined ? undefined : JSON.parse(texto)
}

async function abrirChaveiro() {
  const { AsyncEntry } = await import('@napi-rs/keyring')
  // Left to itself, Linux would take the kernel's key ring, which forgets at every restart.
  return new AsyncEntry('lumora', 'chave-mestra', { linux: { store: 'secret-service' } })
}

type Chaveiro = Awaited<ReturnType<typeof abrirChaveiro>>

/** A system without a store gives a key ring that can't be opened, or one that keeps nothing. */
async function guardarNoChaveiro(chaveiro: Chaveiro | undefined, chave: string): Promise<boolean> {
  try {
    await chaveiro?.setPassword(chave)
    return (await chaveiro?.getPassword()) === chave
  } catch {
    return false
  }
}

/** The key of all keys: made once, kept by the system, or by a file of the user's own where Linux has no store. */
async function chaveMestra(pasta: string): Promise<Buffer> {
  const arquivo = path.join(pasta, 'chave-mestra.json')
  const morada = await lerMorada(arquivo)
  if (morada?.origem === 'arquivo') return Buffer.from(morada.chave, 'base64')

  const chaveiro = await abrirChaveiro().catch(() => undefined)
  const guardada = await chaveiro?.getPassword() // a locked one fails here, and no second key is made
  if (!guardada && morada) throw new Error('O armazenamento seguro do sistema não tem mais a chave da Lumora.')
  const chave = guardada ?? randomBytes(32).toString('base64')
  if (guardada || (await guardarNoChaveiro(chaveiro, chave))) {
    if (!morada) await gravarJson(arquivo, { origem: 'sistema' } satisfies Morada)
  } else {
    if (process.platform !== 'linux') throw new Error('O sistema não oferece armazenamento seguro.')
    await gravarJson(arquivo, { origem: 'arquivo', chave } satisfies Morada)
  }
  return Buffer.from(chave, 'base64')
}

const BYTES_VETOR = 12
const BYTES_SELO = 16

function comChaveMestra(pasta: string): Cofre {
  let pedida: Promise<Buffer> | undefined
  const obterChave = () => {
    pedida ??= chaveMestra(pasta)
    pedida.catch(() => (pedida = undefined)) // the user may unlock the store meanwhile
    return pedida
  }
  return {
    nome: process.platform === 'darwin' ? 'Keychain' : 'Secret Service',
    disponivel: () =>
      obterChave().then(
        () => true,
        () => false,
      ),
    async cifrar(texto) {
      const vetor = randomBytes(BYTES_VETOR)
      const cifra = createCipheriv('aes-256-gcm', await obterChave(), vetor)
      const cifrado = Buffer.concat([cifra.update(texto, 'utf8'), cifra.final()])
      return Buffer.concat([vetor, cifra.getAuthTag(), cifrado])
    },
    async decifrar(bytes) {
      const vetor = bytes.subarray(0, BYTES_VETOR)
      const decifra = createDecipheriv('aes-256-gcm', await obterChave(), vetor, { authTagLength: BYTES_SELO })
      decifra.setAuthTag(bytes.subarray(BYTES_VETOR, BYTES_VETOR + BYTES_SELO))
      return decifra.update(bytes.subarray(BYTES_VETOR + BYTES_SELO), undefined, 'utf8') + decifra.final('utf8')
    },
  }
}

export const abrirCofre = (userDataDir: string): Cofre =>
  process.platform === 'win32' ? doWindows : comChaveMestra(userDataDir)
