import { mkdir, readFile, writeFile } from 'node:fs/promises'
import path from 'node:path'
import { afterAll, beforeEach, expect, test, vi } from 'vitest'
import { diretorioDadosApp } from '@/lib/storage/paths'
import { iniciarSimulador } from '@/simulador/iniciar'
import { enderecoAssinado } from './assinatura-s3'
import { saveTempUploadConfig } from './config'
import { safePathSegment, sanitizeUploadError, validateTempUrl } from './endereco'
import { createConfiguredUploader, executarCleanupAposConclusao, prepareImageUrl } from './publicar'

const { env, pedidos, limpar, parar } = await iniciarSimulador()
for (const [nome, valor] of Object.entries({ ...env, LUMORA_TEST_MODE: '1' })) vi.stubEnv(nome, valor)
beforeEach(limpar)
afterAll(parar)

await mkdir(diretorioDadosApp(), { recursive: true })
const imagem = path.join(diretorioDadosApp(), 'lago azul.jpeg')
const contexto = { projectSlug: 'ação', batchId: 'animation-queue', itemId: 'cena01_a' }
const estadoGuardado = path.join(diretorioDadosApp(), 'agnes-temp-uploads/ac-a-o/animation-queue/cena01_a.json')
const enviados = () => pedidos().map(({ metodo }) => metodo)
const FATOS = {
  jobStatus: 'completed',
  urlResultadoObtida: true,
  originalBaixado: true,
  originalNaoVazio: true,
  normalizacaoConcluida: true,
  normalizadoValidado: true,
  checkpointConclusivoPersistido: true,
  videoIdPreservado: true,
}

test('the published example of a signed address', () => {
  const chaves = {
    accessKeyId: 'AKIAIOSFODNN7EXAMPLE',
    secretAccessKey: 'wJalrXUtnFEMI/K7MDENG/bPxRfiCYEXAMPLEKEY',
  }
  const objeto = new URL('https://examplebucket.s3.amazonaws.com/test.txt')
  const opcoes = { regiao: 'us-east-1', momento: new Date('2013-05-24T00:00:00Z') }
  expect(enderecoAssinado(chaves, objeto, 86_400, opcoes)).toMatch(
    /X-Amz-Signature=aeeed9bbccd4d02ee5c0109b86d86835f995330da4c265957d157751f604d404$/,
  )
})

test('a bucket that does not exist fails the connection test, a missing object passes it', async () => {
  const testar = async (bucket: string) => {
    await saveTempUploadConfig({ provider: 'cloudflare-r2', accountId: 'a'.repeat(32), bucket })
    await (await createConfiguredUploader())?.testConnection()
  }
  await testar('lumora')
  await expect(testar('inexistente')).rejects.toThrow('O bucket "inexistente" não existe')
})

test('a picture is published once, anew when it has changed or is gone, and withdrawn when its clip is safe', async () => {
  await writeFile(imagem, 'um lago')
  const bucket = { provider: 'cloudflare-r2', accountId: 'a'.repeat(32), bucket: 'lumora' }
  await saveTempUploadConfig({ ...bucket, prefix: 'my_prefix/' })
  const uploader = (await createConfiguredUploader()) as NonNullable<
    Awaited<ReturnType<typeof createConfiguredUploader>>
  >
  const publicar = () => prepareImageUrl(uploader, imagem, contexto)

  const primeira = await publicar()
  expect(primeira.objectKey).toMatch(/^my-prefix\/ac-a-o\/animation-queue\/cena01_a\/[0-9a-f]{64}\.jpg$/)
  expect(enviados()).toEqual(['HEAD', 'PUT', 'GET'])
  expect(await publicar()).toEqual(primeira)
  expect(enviados()).toHaveLength(3)

  await writeFile(imagem, 'outro lago')
  expect((await publicar()).objectKey).not.toBe(primeira.objectKey)
  expect(enviados().slice(3)).toEqual(['HEAD', 'PUT', 'GET'])

  // The address runs out, and the bucket has dropped the object meanwhile.
  const guardado = JSON.parse(await readFile(estadoGuardado, 'utf8'))
  await writeFile(estadoGuardado, JSON.stringify({ ...guardado, expiresAt: new Date(Date.now() + 240_000) }))
  await uploader.deleteTemporaryObject(guardado)
  await publicar()
  expect(enviados().slice(7)).toEqual(['GET', 'HEAD', 'PUT', 'GET'])

  expect(await executarCleanupAposConclusao(contexto, { ...FATOS, originalBaixado: false })).toMatchObject({
    cleanup: { estado: 'cleanup_not_ready' },
  })
  const limpa = await executarCleanupAposConclusao(contexto, FATOS)
  expect(limpa).toMatchObject({ uploadStatus: 'cleaned', cleanup: { estado: 'cleanup_completed', tentativas: 1 } })
  expect(limpa).not.toHaveProperty('inputUrl')
  await expect(uploader.createReadableUrl(guardado)).rejects.toThrow('não respondeu com uma imagem')
})

test.each([
  [{ provider: 'ftp' }, 'Provedor de upload inválido.'],
  [{ provider: 'cloudflare-r2', accountId: 'a'.repeat(31) }, 'Account ID do R2 inválido.'],
  [{ provider: 'cloudflare-r2', accountId: 'a'.repeat(32), bucket: 'Fotos' }, 'Bucket R2 inválido.'],
  [{ provider: 'generic-http-endpoint', genericEndpoint: 'https://router.localhost/up' }, 'rede local'],
])('settings that can not work are refused: %o', async (campos, motivo) => {
  await expect(saveTempUploadConfig(campos)).rejects.toThrow(motivo)
})

test('numbers of the settings stay within their limits', async () => {
  const campos = { provider: 'none', urlLifetimeSeconds: 100, orphanMaxAgeHours: 500 }
  expect(await saveTempUploadConfig(campos)).toMatchObject({ urlLifetimeSeconds: 900, orphanMaxAgeHours: 168 })
})

test('addresses of this computer and its network are no place for pictures', () => {
  for (const host of ['LOCALHOST', '[::1]', '[::ffff:127.0.0.2]', '172.20.1.1', '0.0.0.0', 'fdroid.example']) {
    expect(() => validateTempUrl(`https://${host}/a`), host).toThrow('rede local')
  }
  expect(validateTempUrl('https://172.32.1.1/a').hostname).toBe('172.32.1.1')
  expect(safePathSegment('..')).toBe('item')
})

test('failures are told without what gives access', () => {
  const erro = new Error(`GET https://a.example/b?X-Amz-Signature=abc&x=1 {"secret": "a b"} access_key=c`)
  expect(sanitizeUploadError(erro)).toBe(
    'GET https://a.example/b[dado temporário oculto]&x=1 {"secret=[oculto]} access_key=[oculto]',
  )
})
