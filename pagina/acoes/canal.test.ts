import { afterEach, expect, test, vi } from 'vitest'
import { darLogoAoCanal } from './canal'

afterEach(() => vi.unstubAllGlobals())

test("a logo that becomes the channel's is switched on for its next projects", async () => {
  const pedidos: [string, unknown][] = []
  vi.stubGlobal('fetch', async (url: string, { method, body }: RequestInit) => {
    pedidos.push([`${method} ${url}`, typeof body === 'string' ? JSON.parse(body) : 'arquivo'])
    return Response.json({ ok: true })
  })
  await darLogoAoCanal('farol', new File(['logo'], 'logo.png'))
  expect(pedidos).toEqual([
    ['POST /api/channel-branding/farol/marca-dagua/upload', 'arquivo'],
    ['PATCH /api/canais-operacionais/farol', { branding: { openingLogoEnabled: true } }],
  ])
})
