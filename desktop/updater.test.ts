import { createHash } from 'node:crypto'
import { once } from 'node:events'
import { mkdtemp, readdir, readFile, rm, writeFile } from 'node:fs/promises'
import { createServer, type ServerResponse } from 'node:http'
import type { AddressInfo } from 'node:net'
import { tmpdir } from 'node:os'
import path from 'node:path'
import { afterAll, beforeEach, expect, test, vi } from 'vitest'
import type { StatusAtualizacao } from '@/comum/objeto-lumora'
import { ehMaisNova } from './baixar-atualizacao'

const INSTALADOR = Buffer.alloc(300_000, 'instalador')
const sha512 = createHash('sha512').update(INSTALADOR).digest('hex')

let feed: object
let entregar: (resposta: ServerResponse) => void
const servidor = createServer((pedido, resposta) => {
  if (pedido.url === '/feed/lumora.json') resposta.end(JSON.stringify(feed))
  else entregar(resposta)
})
servidor.listen(0, '127.0.0.1')
await once(servidor, 'listening')
const endereco = `http://127.0.0.1:${(servidor.address() as AddressInfo).port}/feed/lumora.json`
afterAll(() => void servidor.close())

let pasta = ''
let vistos: StatusAtualizacao[]
const instalar = vi.fn()
const fases = () => [...new Set(vistos.map(({ fase }) => fase))]
const log = async () =>
  (await readFile(path.join(pasta, 'logs/updater.log'), 'utf8')).replace(/^\[[\d-]+T[\d:.]+Z\] /gm, '')

/** A freshly started updater of version 1.2.0. */
async function iniciar() {
  vi.resetModules()
  const updater = await import('./updater')
  const janela = { avisar: (status: StatusAtualizacao) => void vistos.push(status) }
  updater.configurarAutoUpdater(janela, {
    userDataDir: pasta,
    pastaRecursos: pasta,
    versaoInstalada: '1.2.0',
    instalar,
  })
  return updater
}

beforeEach(async () => {
  pasta = await mkdtemp(path.join(tmpdir(), 'lumora-atualizacao-'))
  await writeFile(path.join(pasta, 'atualizacao.json'), JSON.stringify({ feed: endereco }))
  vistos = []
  instalar.mockReset()
  feed = { versao: '1.3.0', arquivo: 'Lumora-1.3.0.exe', sha512, tamanho: INSTALADOR.length }
  entregar = (resposta) => resposta.end(INSTALADOR)
})

test('a new version downloads by itself, and is installed only on request and never over a generation', async () => {
  const { verificarAtualizacoes, reiniciarEAtualizar } = await iniciar()
  expect(await reiniciarEAtualizar(true)).toEqual({ ok: false, motivo: 'nao-pronta' })
  expect(await verificarAtualizacoes()).toEqual({ ok: true })
  await expect.poll(() => vistos.at(-1)).toEqual({ fase: 'pronta', versao: '1.3.0' })
  expect(fases()).toEqual(['verificando', 'disponivel', 'baixando', 'pronta'])
  expect(await reiniciarEAtualizar(true)).toEqual({ ok: false, motivo: 'geracao-ativa' })
  expect(instalar).not.toHaveBeenCalled()

  expect(await reiniciarEAtualizar(false)).toEqual({ ok: true })
  await expect.poll(() => instalar).toHaveBeenCalledOnce()
  expect(await readFile(instalar.mock.calls[0]?.[0])).toEqual(INSTALADOR)
  expect(await log()).toContain('download concluído e verificado — pronta pra instalar: 1.3.0\n')
})

test.each<[string, typeof entregar]>([
  ['tampered', (resposta) => resposta.end(Buffer.alloc(INSTALADOR.length, 'trocado'))],
  ['longer', (resposta) => resposta.end(Buffer.concat([INSTALADOR, INSTALADOR]))],
  ['cut', (resposta) => resposta.writeHead(200, { 'content-length': 300_000 }).write('inst', () => resposta.destroy())],
])('a %s installer is thrown away and said so', async (_, entrega) => {
  entregar = entrega
  const { verificarAtualizacoes, reiniciarEAtualizar } = await iniciar()
  await verificarAtualizacoes()
  await expect.poll(() => vistos.at(-1)).toMatchObject({ fase: 'erro', mensagem: /^Não foi possível/ })
  expect(await readdir(path.join(pasta, 'atualizacao'))).toEqual([])
  expect(await reiniciarEAtualizar(false)).toEqual({ ok: false, motivo: 'nao-pronta' })
})

test('an installer that was changed after its download is not run', async () => {
  const { verificarAtualizacoes, reiniciarEAtualizar } = await iniciar()
  await verificarAtualizacoes()
  await expect.poll(() => vistos.at(-1)?.fase).toBe('pronta')
  await writeFile(path.join(pasta, 'atualizacao/Lumora-1.3.0.exe'), 'outro')
  expect(await reiniciarEAtualizar(false)).toEqual({ ok: false, motivo: 'nao-pronta' })
  expect(vistos.at(-1)?.fase).toBe('erro')
  expect(instalar).not.toHaveBeenCalled()
})

test('what went wrong is told in one of three ways, and the log holds no more', async () => {
  const { verificarAtualizacoes } = await iniciar()
  const comFeed = async (feed: string) => {
    await writeFile(path.join(pasta, 'atualizacao.json'), JSON.stringify({ feed }))
    return verificarAtualizacoes()
  }
  expect(await comFeed('http://127.0.0.1:1/')).toMatchObject({ erro: /^Não foi possível conectar/ })
  expect(await comFeed(endereco.replace('127.0.0.1', 'localhost'))).toMatchObject({
    erro: 'Não foi possível verificar atualizações no momento.', // no https
  })
  await rm(path.join(pasta, 'atualizacao.json'))
  expect(await verificarAtualizacoes()).toMatchObject({ erro: /ainda não configurada nesta versão\.$/ })
  expect(await log()).not.toMatch(/127|localhost|ECONN/)
})

test.each([
  ['1.3.0', '1.2.0', true],
  ['1.2.0', '1.2.0', false],
  ['1.10.0', '1.9.0', true],
  ['1.3.0-beta.1', '1.2.0', false],
  ['1.3.0-beta.2', '1.3.0-beta.1', true],
  ['1.3.0', '1.3.0-beta.2', true],
])('version %s over %s: %s', (oferecida, instalada, esperado) => {
  expect(ehMaisNova(oferecida, instalada)).toBe(esperado)
})
