import { execFile } from 'node:child_process'
import { randomUUID } from 'node:crypto'
import { readFile, rm } from 'node:fs/promises'
import { homedir, tmpdir } from 'node:os'
import path from 'node:path'
import { promisify } from 'node:util'

const executar = promisify(execFile)

const configuracaoNoLinux = () => process.env.XDG_CONFIG_HOME || path.join(homedir(), '.config')

/** Where the shell and the server keep what belongs to this user and is no project. */
export function pastaDadosUsuario(): string {
  const escolhida = process.env.LUMORA_USER_DATA_DIR?.trim()
  if (escolhida) return path.resolve(escolhida)
  const raizes: Partial<Record<NodeJS.Platform, string>> = {
    win32: process.env.APPDATA || path.join(homedir(), 'AppData', 'Roaming'),
    darwin: path.join(homedir(), 'Library', 'Application Support'),
  }
  return path.join(raizes[process.platform] ?? configuracaoNoLinux(), 'lumora')
}

const CHAVE_PASTAS = 'HKCU\\Software\\Microsoft\\Windows\\CurrentVersion\\Explorer\\User Shell Folders'

/** The folder as an exported registry key gives it: a plain text, or UTF-16 bytes that may hold %VARIABLES%. */
export function lerPastaDoRegistro(exportado: string): string | undefined {
  const [, simples, bytes] = /^"Personal"=(?:"(.*)"|hex\(2\):([\s\S]*?))\r?$(?!\r?\n {2})/m.exec(exportado) ?? []
  if (simples) return simples.replaceAll('\\\\', '\\')
  if (!bytes) return undefined
  const texto = Buffer.from(bytes.replace(/[^0-9a-f]/gi, ''), 'hex').toString('utf16le')
  return texto.replaceAll('\0', '').replace(/%([^%]+)%/g, (inteiro, nome) => process.env[nome] ?? inteiro)
}

/** On Windows the documents often lie elsewhere (OneDrive). An export keeps every letter; a query's output would not. */
async function documentosNoWindows(): Promise<string | undefined> {
  const arquivo = path.join(tmpdir(), `lumora-${randomUUID()}.reg`)
  try {
    await executar('reg', ['export', CHAVE_PASTAS, arquivo, '/y'], { windowsHide: true })
    return lerPastaDoRegistro(await readFile(arquivo, 'utf16le'))
  } finally {
    await rm(arquivo, { force: true })
  }
}

async function documentosNoLinux(): Promise<string | undefined> {
  const pastas = await readFile(path.join(configuracaoNoLinux(), 'user-dirs.dirs'), 'utf8')
  return /^XDG_DOCUMENTS_DIR="(.+)"/m.exec(pastas)?.[1]?.replace('$HOME', homedir())
}

const DOCUMENTOS: Partial<Record<NodeJS.Platform, () => Promise<string | undefined>>> = {
  win32: documentosNoWindows,
  linux: documentosNoLinux,
}

async function procurarDocumentos(): Promise<string> {
  const doSistema = await DOCUMENTOS[process.platform]?.().catch(() => undefined)
  return doSistema || path.join(homedir(), 'Documents')
}

let documentos: Promise<string> | undefined

/** The user's documents, where the system says that they lie. It is asked once: on Windows that takes a program. */
export function pastaDocumentos(): Promise<string> {
  documentos ??= procurarDocumentos()
  return documentos
}
