import { readFile, writeFile } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import path from 'node:path'
import sharp from 'sharp'
import { afterAll, expect, test, vi } from 'vitest'
import { probarClipeAnimacao } from '@/lib/ffmpeg/clipe'
import { iniciarSimulador } from '@/simulador/iniciar'
import { gerarClipeVeo } from './veo'

vi.mock('@/lib/base/com-limite', async (original) => ({ ...(await original<object>()), esperar: async () => {} }))

const { env, falhar, pedidos, parar } = await iniciarSimulador({ epoca: 'antes' })
for (const [nome, valor] of Object.entries(env)) vi.stubEnv(nome, valor)
afterAll(parar)

test('a download that is no video is asked for again, and never replaces a clip', async () => {
  const [imagem, clipe] = ['veo.jpg', 'veo.mp4'].map((nome) => path.join(tmpdir(), nome)) as [string, string]
  await sharp({ create: { width: 320, height: 180, channels: 3, background: 'teal' } }).toFile(imagem)
  await writeFile(clipe, 'the clip before')
  falhar({ tipo: 'html', contendo: ':download', vezes: 3 })
  await expect(gerarClipeVeo(imagem, clipe, 'a river')).rejects.toThrow('não é um vídeo')
  expect(await readFile(clipe, 'utf8')).toBe('the clip before')

  falhar({ tipo: 'html', contendo: ':download' })
  await gerarClipeVeo(imagem, clipe, 'a river')
  expect(await probarClipeAnimacao(clipe)).not.toBeNull()
  expect(pedidos().filter(({ pago }) => pago)).toHaveLength(2)
})
