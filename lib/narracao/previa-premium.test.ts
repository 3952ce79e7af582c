import { afterAll, expect, test, vi } from 'vitest'
import { salvarConfigChaves } from '@/lib/secrets/config-usuario'
import { iniciarSimulador } from '@/simulador/iniciar'
import { previaPremium } from './previa-premium'

const { env, parar } = await iniciarSimulador()
for (const [nome, valor] of Object.entries(env)) vi.stubEnv(nome, valor)
afterAll(parar)

test('a premium voice is heard beforehand with the key from the settings', async () => {
  vi.stubEnv('DORERAVIZOV_API_KEY', '')
  await salvarConfigChaves({ doreravizovApiKey: env.DORERAVIZOV_API_KEY ?? '' })
  const som = await previaPremium(new Request('http://lumora/', { method: 'POST', body: '{"vozId":"ravel"}' }))
  expect(som.byteLength).toBeGreaterThan(1000)
})
