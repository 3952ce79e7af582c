import path from 'node:path'
import { afterAll, expect, test, vi } from 'vitest'
import { diretorioDadosApp } from '@/lib/storage/paths'
import { iniciarSimulador } from '@/simulador/iniciar'
import { encomendarFala } from './dore-ravizov'

const { env, falhar, pedidos, limpar, parar } = await iniciarSimulador()
for (const [nome, valor] of Object.entries(env)) vi.stubEnv(nome, valor)
afterAll(parar)

// Nobody waits here for the next question, nor half a minute for an answer that never comes.
vi.mock('@/lib/base/com-limite', async (original) => ({ ...(await original<object>()), esperar: async () => {} }))
const esperarMesmo = setTimeout
vi.stubGlobal('setTimeout', (fn: () => void, ms: number, ...resto: []) =>
  esperarMesmo(fn, ms === 30_000 ? 3000 : ms, ...resto),
)

const MENSAGENS = { falhou: 'falhou', demorou: 'demorou', semAudio: () => 'sem áudio' }

test.for(['silencio', 'cortar', 'html'] as const)(
  'a speech is waited for although one answer is lost: %s',
  async (tipo) => {
    limpar()
    falhar({ tipo, contendo: '/audio/status' })
    const pedido = { chave: 'x', texto: `Bom dia, ${tipo}.`, voiceId: 'voz', titulo: tipo, consultas: 100 }
    const destino = path.join(diretorioDadosApp(), `${tipo}.mp3`)
    const guardar = async (audio: Uint8Array) => audio.length
    const encomendas = path.join(diretorioDadosApp(), 'encomendas.json')
    expect(await encomendarFala(encomendas, destino, { ...pedido, mensagens: MENSAGENS }, guardar)).toBeGreaterThan(
      1000,
    )
    expect(pedidos().filter(({ pago }) => pago)).toHaveLength(1)
  },
)
