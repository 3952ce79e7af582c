import { salvarEventoRenderer } from '@/lib/ambiente/renderer-events'
import { lerCorpoOuNulo, rota } from '@/lib/base/rota'

export const POST = rota<'POST /api/renderer-events'>(async (pedido) => {
  await salvarEventoRenderer(await lerCorpoOuNulo(pedido))
  return { ok: true }
})
