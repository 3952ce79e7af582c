import { rota } from '@/lib/base/rota'
import { TAMANHO } from '@/lib/base/tamanho-da-resposta'
import { previaPremium } from '@/lib/narracao/previa-premium'

export const POST = rota<'POST /api/voz/preview'>(async (pedido) => {
  const audio = await previaPremium(pedido)
  const headers = { 'Content-Type': 'audio/mpeg', [TAMANHO]: String(audio.length), 'Cache-Control': 'no-store' }
  return new Response(audio, { headers })
})
