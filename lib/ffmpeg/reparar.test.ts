import { createHash } from 'node:crypto'
import { chmod, mkdir, mkdtemp, readdir, readFile, writeFile } from 'node:fs/promises'
import { createServer, type Server } from 'node:http'
import type { AddressInfo } from 'node:net'
import { tmpdir } from 'node:os'
import path from 'node:path'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { limparCacheFfmpeg } from './localizar'
import { repararFfmpeg } from './reparar'

/** A program that tells its version; `fora` makes it refuse to run in a folder of this name. */
const programa = (versao: string, fora = 'nenhuma') =>
  `#!/bin/sh\ncase "$0" in */${fora}/*) exit 1;; esac\necho "${versao}"\n`

let pasta = ''
let servidor: Server
let arquivos: Record<string, string> = {}

beforeEach(async () => {
  pasta = await mkdtemp(path.join(tmpdir(), 'lumora-reparo-'))
  servidor = createServer((pedido, resposta) => {
    const corpo = arquivos[pedido.url ?? '']
    resposta.writeHead(corpo === undefined ? 404 : 200).end(corpo)
  })
  await new Promise<void>((pronto) => servidor.listen(0, '127.0.0.1', pronto))
  vi.stubEnv('LUMORA_APP_DATA_DIR', path.join(pasta, 'dados'))
  vi.stubEnv('LUMORA_RESOURCES_DIR', path.join(pasta, 'recursos'))
  vi.stubEnv('LUMORA_FFMPEG_REPAIR_MANIFEST_URL', `${base()}/manifesto`)
  vi.stubEnv('FFMPEG_PATH', '')
  vi.stubEnv('FFPROBE_PATH', '')
  limparCacheFfmpeg()
  await mkdir(path.join(pasta, 'recursos/bin'), { recursive: true })
  for (const nome of ['ffmpeg', 'ffprobe']) {
    await writeFile(path.join(pasta, 'recursos/bin', nome), programa(`${nome} antigo`))
    await chmod(path.join(pasta, 'recursos/bin', nome), 0o755)
  }
})
afterEach(() => void servidor.close())

const base = () => `http://127.0.0.1:${(servidor.address() as AddressInfo).port}`

function publicar(ffmpeg: string, ffprobe: string, mudanca: object = {}) {
  const descrever = (rota: string, corpo: string) => ({
    url: base() + rota,
    sha256: createHash('sha256').update(corpo).digest('hex').toUpperCase(),
    tamanhoBytes: corpo.length,
    ...mudanca,
  })
  const manifesto = { versao: '9', ffmpeg: descrever('/a', ffmpeg), ffprobe: descrever('/b', ffprobe) }
  arquivos = { '/a': ffmpeg, '/b': ffprobe, '/manifesto': JSON.stringify(manifesto) }
}

const instalados = async () => {
  const bin = path.join(pasta, 'recursos/bin')
  const nomes = (await readdir(bin)).sort()
  return Promise.all(
    nomes.map(async (nome) => `${nome}: ${/echo "(.*)"/.exec(await readFile(path.join(bin, nome), 'utf8'))?.[1]}`),
  )
}

test('the pair is replaced beside the application, and used at once', async () => {
  publicar(programa('novo'), programa('novo'))
  expect(await repararFfmpeg()).toEqual({
    ok: true,
    destino: 'empacotado',
    versaoInstalada: '9',
    fonteAtual: 'incluído no aplicativo',
  })
  expect(await instalados()).toEqual(['ffmpeg: novo', 'ffprobe: novo'])
  expect(process.env.FFMPEG_PATH).toBe(path.join(pasta, 'recursos/bin/ffmpeg'))
})

test('when one of the two does not run there, both old ones stay, and the new pair goes to the user’s data', async () => {
  publicar(programa('novo'), programa('novo', 'bin'))
  expect(await repararFfmpeg()).toMatchObject({ destino: 'configurado-usuario' })
  expect(await instalados()).toEqual(['ffmpeg: ffmpeg antigo', 'ffprobe: ffprobe antigo'])
  expect(await readdir(path.join(pasta, 'dados/ffmpeg-reparado'))).toEqual(['ffmpeg', 'ffprobe'])
})

test.for<[string, () => void]>([
  ['Manifesto de reparo indisponível (HTTP 404).', () => delete arquivos['/manifesto']],
  ['Manifesto de reparo com formato inesperado.', () => publicar('a', 'b', { url: 'http://exemplo.com/a' })],
  ['Manifesto de reparo com formato inesperado.', () => publicar('a', 'b', { tamanhoBytes: 0 })],
  ['Download incompleto ou corrompido — esperado 3 bytes, recebido 1.', () => publicar('a', 'b', { tamanhoBytes: 3 })],
  ['SHA-256 do arquivo baixado não confere', () => publicar('a', 'b', { sha256: '0'.repeat(64) })],
  ['Binário baixado não passou na validação', () => publicar(programa('novo'), '#!/bin/sh\nexit 1')],
  ['Não foi possível reparar automaticamente.', () => vi.stubEnv('LUMORA_FFMPEG_REPAIR_MANIFEST_URL', ' ')],
])('%s Nothing is replaced.', async ([motivo, preparar]) => {
  publicar(programa('novo'), programa('novo'))
  preparar()
  await expect(repararFfmpeg()).rejects.toThrow(motivo)
  expect(await instalados()).toEqual(['ffmpeg: ffmpeg antigo', 'ffprobe: ffprobe antigo'])
})
