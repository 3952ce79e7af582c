import { createHash } from 'node:crypto'
import { createReadStream, createWriteStream } from 'node:fs'
import { mkdir, readdir, readFile, rm } from 'node:fs/promises'
import path from 'node:path'
import { pipeline } from 'node:stream/promises'
import semver from 'semver'
import { darNome } from './dar-nome'

/** Without a byte for this long, a download counts as broken. */
const LIMITE_SILENCIO_MS = 60_000
const INTERVALO_AVISO_MS = 250

/** What the feed says of the newest version. */
export interface Oferta {
  versao: string
  /** The installer's address, as a whole or beside the feed. */
  arquivo: string
  sha512: string
  tamanho: number
}

/** Names the feed inside an installed application. */
export const CONFIGURACAO = 'atualizacao.json'

/** The feed's address was fixed when the application was packaged. */
export async function lerEnderecoDoFeed(pastaRecursos: string): Promise<string> {
  const { feed } = JSON.parse(await readFile(path.join(pastaRecursos, CONFIGURACAO), 'utf8'))
  return feed
}

/** `fetch` names the reason of a broken connection only in the cause. */
const quedaDeRede = (erro: unknown) => {
  const { cause, message } = erro as Error
  return new Error(`network: ${cause instanceof Error ? cause.message : message}`, { cause: erro })
}

/** Asks over https only; an address of this computer is as good. */
async function pedir(endereco: string, signal: AbortSignal): Promise<Response> {
  const resposta = await fetch(endereco, { cache: 'no-store', signal }).catch((erro) => {
    throw quedaDeRede(erro)
  })
  const { protocol, hostname } = new URL(resposta.url)
  if (protocol !== 'https:' && hostname !== '127.0.0.1') throw new Error('Endereço sem https.')
  if (!resposta.ok) throw new Error(`HTTP ${resposta.status}`)
  return resposta
}

const ehOferta = (valor: Partial<Oferta> | null): valor is Oferta =>
  Boolean(semver.valid(valor?.versao)) &&
  typeof valor?.arquivo === 'string' &&
  /^[0-9a-f]{128}$/i.test(String(valor.sha512)) &&
  Number(valor.tamanho) > 0

/** Whether the offered version is for this user: trial versions go to those who have one. */
export const ehMaisNova = (oferecida: string, instalada: string): boolean =>
  semver.gt(oferecida, instalada) && (!semver.prerelease(oferecida) || semver.prerelease(instalada) !== null)

/** The feed's offer; null when the installed version is the newest. */
export async function procurarAtualizacao(feed: string, instalada: string): Promise<Oferta | null> {
  const resposta = await pedir(feed, AbortSignal.timeout(LIMITE_SILENCIO_MS))
  const oferta = await resposta.json()
  if (!ehOferta(oferta)) throw new Error('Feed com formato inesperado.')
  return ehMaisNova(oferta.versao, instalada) ? { ...oferta, arquivo: new URL(oferta.arquivo, feed).href } : null
}

/** Whether a file is the announced one to the last byte. */
export async function confereComOferta(arquivo: string, { sha512 }: Oferta): Promise<boolean> {
  const hash = createHash('sha512')
  await pipeline(createReadStream(arquivo), hash)
  return hash.digest('hex') === sha512.toLowerCase()
}

/** Downloads the installer. One that isn't the announced one to the last byte is thrown away and never gets its name. */
export async function baixarInstalador(
  oferta: Oferta,
  pasta: string,
  aoProgredir: (percentual: number) => void,
): Promise<string> {
  const destino = path.join(pasta, `Lumora-${oferta.versao}.exe`)
  if (await confereComOferta(destino, oferta).catch(() => false)) return destino
  await mkdir(pasta, { recursive: true })

  const parada = new AbortController()
  const silencio = setTimeout(() => parada.abort(new Error('sem resposta')), LIMITE_SILENCIO_MS)
  async function* receber({ body }: Response) {
    let recebidos = 0
    let ultimoAviso = 0
    try {
      for await (const parte of body ?? []) {
        silencio.refresh()
        recebidos += parte.length
        if (recebidos > oferta.tamanho) return // no more than was announced ever reaches the disk
        if (recebidos === oferta.tamanho || Date.now() - ultimoAviso >= INTERVALO_AVISO_MS) {
          ultimoAviso = Date.now()
          aoProgredir((recebidos / oferta.tamanho) * 100)
        }
        yield parte
      }
    } catch (erro) {
      throw quedaDeRede(erro)
    }
  }
  const parcial = `${destino}.parcial`
  try {
    const resposta = await pedir(oferta.arquivo, parada.signal)
    await pipeline(receber(resposta), createWriteStream(parcial, { mode: 0o700, flush: true }))
    if (!(await confereComOferta(parcial, oferta))) throw new Error('O instalador recebido não é o anunciado.')
    const antigos = (await readdir(pasta)).filter((nome) => nome !== path.basename(parcial))
    for (const nome of antigos) await rm(path.join(pasta, nome))
    await darNome(parcial, destino)
    return destino
  } finally {
    clearTimeout(silencio)
    await rm(parcial, { force: true })
  }
}
