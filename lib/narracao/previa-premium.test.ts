import { afterAll, expect, test, vi } from 'vitest'
import { salvarConfigChaves } from '@/lib/secrets/config-usuario'
import { iniciarSimulador } from '@/simulador/iniciar'
import { previaPremium } from './previa-premium'

const { env, falhar, pedidos, parar } = await iniciarSimulador()
for (const [nome, valor] of Object.entries(env)) vi.stubEnv(nome, valor)
vi.stubEnv('DORERAVIZOV_API_KEY', '')
afterAll(parar)

const ouvir = (vozId: string) =>
  previaPremium(new Request('http://localhost', { method: 'POST', body: JSON.stringify({ vozId }) }))
const pagos = () => pedidos().filter(({ pago }) => pago).length

test('a sample is made with the key of the settings and paid once, also after a lost download', async () => {
  await expect(ouvir('ravel')).rejects.toMatchObject({ status: 500 })
  await salvarConfigChaves({ doreravizovApiKey: 'simulador-salva' })
  falhar({ tipo: 'cortar', contendo: '/download/' })
  await expect(ouvir('ravel')).rejects.toThrow('já está paga')
  const audio = await ouvir('ravel')
  expect(audio.length).toBeGreaterThan(1000)
  await salvarConfigChaves({ doreravizovApiKey: 'errada' }) // what is there needs no service
  expect(await ouvir('ravel')).toEqual(audio)
  expect(pagos()).toBe(1)
})
