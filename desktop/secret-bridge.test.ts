import { mkdtemp, readFile, writeFile } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import path from 'node:path'
import { afterEach, beforeEach, expect, test } from 'vitest'
import type { Cofre } from './host/cofre'
import { type BridgeSegredos, iniciarBridgeSegredos } from './secret-bridge'

/** Turns texts round: enough to tell what went through it. */
const cofre: Cofre = {
  nome: 'DPAPI',
  disponivel: async () => disponivel,
  cifrar: async (texto) => Buffer.from(texto).reverse(),
  decifrar: async (bytes) => {
    if (bytes.includes('estragado')) throw new Error('outra conta')
    return Buffer.from(bytes).reverse().toString()
  },
}
let disponivel = true
let pasta = ''
let bridge: BridgeSegredos
beforeEach(async () => {
  disponivel = true
  pasta = await mkdtemp(path.join(tmpdir(), 'lumora-bridge-'))
  bridge = await iniciarBridgeSegredos(pasta, cofre)
})
afterEach(() => bridge.fechar())

const arquivo = () => path.join(pasta, 'secrets.enc.json')

async function pedir(method: string, caminho: string, corpo?: unknown, Authorization = `Bearer ${bridge.token}`) {
  const body = typeof corpo === 'string' ? corpo : JSON.stringify(corpo)
  const resposta = await fetch(bridge.url + caminho, { method, body, headers: { Authorization } })
  return [resposta.status, await resposta.json()]
}

test('only the holder of the token is answered, whatever is asked', async () => {
  for (const cabecalho of ['', `bearer ${bridge.token}`, `Bearer ${bridge.token}0`, `Bearer  ${bridge.token}`]) {
    expect(await pedir('GET', '/nada', undefined, cabecalho)).toEqual([401, { erro: 'não autorizado' }])
  }
})

test('keys come back as they were saved, and none lies in plain text', async () => {
  const salvas = { togetherApiKey: ' com espaço ', r2AccessKeyId: 'id-da-conta', r2SecretAccessKey: 'segredo-longo' }
  await Promise.all(Object.entries(salvas).map(([campo, valor]) => pedir('POST', '/secret', { campo, valor })))
  expect(await pedir('GET', '/secret?campo=togetherApiKey')).toEqual([200, { valor: ' com espaço ' }])
  expect(await readFile(arquivo(), 'utf8')).not.toMatch(/espaço|conta|segredo/)

  await Promise.all(['r2AccessKeyId', 'r2SecretAccessKey'].map((campo) => pedir('DELETE', '/secret', { campo })))
  const [, situacao] = await pedir('GET', '/status')
  expect(Object.keys(situacao)).toHaveLength(10)
  expect(situacao.together).toEqual({ definida: true, origem: 'config', preview: '********aço ' })
  expect(situacao.r2Secret).toEqual({ definida: false, origem: 'nenhuma' })
})

test.each([
  ['GET', '/secret?campo=GeminiApiKey', undefined, 400, 'campo inválido'],
  ['POST', '/secret', { campo: 'geminiApiKey', valor: 1 }, 400, 'corpo inválido — esperado {campo, valor}'],
  ['POST', '/secret', '{"campo":', 400, 'corpo inválido — esperado {campo, valor}'],
  ['DELETE', '/secret', {}, 400, 'campo inválido'],
  ['POST', '/status', undefined, 404, 'rota desconhecida'],
  ['GET', '/secret/?campo=geminiApiKey', undefined, 404, 'rota desconhecida'],
])('%s %s with %j is refused', async (metodo, caminho, corpo, status, erro) => {
  expect(await pedir(metodo, caminho, corpo)).toEqual([status, { erro }])
})

test('without encryption nothing is saved', async () => {
  disponivel = false
  const [status, { erro }] = await pedir('POST', '/secret', { campo: 'geminiApiKey', valor: 'segredo' })
  expect([status, erro]).toEqual([503, expect.stringContaining('Armazenamento seguro (DPAPI) indisponível')])
  await expect(readFile(arquivo())).rejects.toThrow('ENOENT')
})

test('a value of another account counts as absent and stays; a file that cannot be read loses nothing', async () => {
  const campos = { hfToken: Buffer.from('estragado').toString('base64'), deOutraVersao: 'x' }
  await writeFile(arquivo(), JSON.stringify({ campos }))
  expect(await pedir('GET', '/secret?campo=hfToken')).toEqual([200, { valor: null }])
  await pedir('POST', '/secret', { campo: 'groqApiKey', valor: '' })
  expect(JSON.parse(await readFile(arquivo(), 'utf8')).campos).toEqual({ ...campos, groqApiKey: '' })
})
