import { mkdtemp, readFile, stat } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import path from 'node:path'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { obterGeminiApiKey, removerChaveDoPedido, salvarChavesDoPedido, statusChaves } from './config-usuario'

let pasta = ''
beforeEach(async () => {
  pasta = await mkdtemp(path.join(tmpdir(), 'lumora-chaves-'))
  vi.stubEnv('LUMORA_APP_DATA_DIR', pasta)
  vi.stubEnv('GEMINI_API_KEY', '')
})
afterEach(() => vi.unstubAllEnvs())

test('a saved key goes before the environment, and a blank one removes nothing', async () => {
  vi.stubEnv('GEMINI_API_KEY', 'do-ambiente ')
  expect(await obterGeminiApiKey()).toBe('do-ambiente ')
  expect((await statusChaves()).gemini).toEqual({ definida: true, origem: 'env', preview: '*******ente' })

  await salvarChavesDoPedido({ geminiApiKey: ' salva-123 ', outra: 1 })
  expect(await obterGeminiApiKey()).toBe('salva-123')
  await expect(salvarChavesDoPedido({ geminiApiKey: '  ' })).rejects.toThrow(
    'Nenhuma chave válida no corpo (esperado: togetherApiKey,',
  )
  expect((await statusChaves()).gemini.origem).toBe('config')

  expect((await removerChaveDoPedido('geminiApiKey')).gemini.origem).toBe('env')
  await expect(removerChaveDoPedido('r2Secret')).rejects.toThrow('Campo inválido — esperado: togetherApiKey,')
})

test('keys saved at once are all kept, for the eyes of their user only', async () => {
  await Promise.all([
    salvarChavesDoPedido({ r2AccessKeyId: 'id-da-conta' }),
    salvarChavesDoPedido({ r2SecretAccessKey: 'segredo' }),
  ])
  const arquivo = path.join(pasta, 'config-chaves.json')
  const chaves = { r2AccessKeyId: 'id-da-conta', r2SecretAccessKey: 'segredo' }
  expect(JSON.parse(await readFile(arquivo, 'utf8'))).toMatchObject(chaves)
  if (process.platform !== 'win32') expect((await stat(arquivo)).mode & 0o077).toBe(0)
})

test('a bridge without the shell is never answered from plain text', async () => {
  await salvarChavesDoPedido({ geminiApiKey: 'texto-puro' })
  vi.stubEnv('LUMORA_SECRET_BRIDGE_URL', 'http://127.0.0.1:1')
  await expect(obterGeminiApiKey()).rejects.toThrow('[config-usuario] Estado inconsistente')
})
