import { expect, test, vi } from 'vitest'
import { executar, motivoDaFalha } from './executar'
import { anotarExclusao } from './pastas-do-pedido'

const sh = (comando: string, opcoes?: Parameters<typeof executar>[2]) => executar('sh', ['-c', comando], opcoes)

test.each([
  ['nao-existe-lumora', 'ENOENT'],
  ['/bin/sh/ffmpeg', 'ENOTDIR'],
])('a program that cannot be started is a value, not an exception: %s', async (programa, code) => {
  expect(await executar(programa, [])).toMatchObject({ ok: false, interrupcao: 'inicio', erro: { code } })
})

test('a time limit ends the whole tree, and keeps what was said', async () => {
  const marca = `300.${Math.floor(Math.random() * 1e9)}`
  const inicio = Date.now()
  const resultado = await sh(`echo medida >&2; (sleep ${marca}; true) & wait`, { limiteMs: 2000 })
  expect(resultado).toMatchObject({ ok: false, codigo: null, interrupcao: 'tempo', stderr: 'medida\n' })
  expect(Date.now() - inicio).toBeLessThan(200_000)
  await expect.poll(async () => `${(await sh(`ps -A -o args= | grep 'slee[p] ${marca}'`)).stdout}`).toBe('')
})

test('a signal cancels, also one that came before', async () => {
  expect(await sh('sleep 300', { sinal: AbortSignal.timeout(50) })).toMatchObject({ interrupcao: 'cancelado' })
  expect(await sh('sleep 300', { sinal: AbortSignal.abort() })).toMatchObject({ interrupcao: 'cancelado' })
})

test('the programs that work in a deleted folder end with it, and no others', async () => {
  const gravar = (pasta: string) => executar('sh', ['-c', 'sleep 0.2', `${pasta}/filme.mp4`])
  const [doMar, doMar2] = [gravar('/videos/mar'), gravar('/videos/mar-2')]
  anotarExclusao('/videos/mar')
  expect([await doMar, await doMar2]).toMatchObject([{ interrupcao: 'cancelado' }, { ok: true }])
})

test('endless output on one side ends the program, on the other only its end is kept', async () => {
  expect(await sh('yes', { limiteBytes: 1000 })).toMatchObject({ interrupcao: 'saida' })
  const { ok, stderr } = await sh('yes | head -c 3000000 >&2; echo fim >&2', { limiteBytes: 100_000 })
  expect(ok).toBe(true)
  expect(stderr.length).toBeLessThan(300_000)
  expect(stderr.endsWith('fim\n')).toBe(true)
})

test('children never learn the way to the keys', async () => {
  vi.stubEnv('LUMORA_SECRET_BRIDGE_TOKEN', 'ficha')
  const { stdout } = await sh('env')
  vi.unstubAllEnvs()
  expect(stdout.toString()).not.toContain('ficha')
})

test.each([
  ['/sons/a: b.wav: Invalid data found when processing input', 'O arquivo "a: b.wav" está danificado.'],
  ['C:\\sons\\b.wav: Invalid data found when processing input', 'O arquivo "b.wav" está danificado.'],
  [
    'Error while decoding stream #0:0: Invalid data found when processing input',
    'FFmpeg falhou (código 1): Error while decoding stream #0:0: Invalid data found when processing input',
  ],
])('a file that can’t be read is named in plain words: %s', async (dito, motivo) => {
  const execucao = await sh(`printf '%s\n' '${dito}' 'Conversion follows' >&2; exit 1`)
  expect(motivoDaFalha('FFmpeg', execucao)).toBe(motivo)
})
