import { rota } from '@/lib/base/rota'
import { previaPremium } from '@/lib/narracao/previa-premium'

export const POST = rota<'POST /api/voz/preview'>(async (pedido) => {
  const audio = await previaPremium(pedido)
  const headers = { 'Content-Type': 'audio/mpeg', 'Content-Length': String(audio.length), 'Cache-Control': 'no-store' }
  return new Response(audio, { headers })
})
