import { lerCampos, rota } from '@/lib/base/rota'
import { abrirTimelineSfx, mudarEventoPedido } from '@/lib/bibliotecas/timeline-sfx'

export const dynamic = 'force-dynamic'

export const GET = rota<'GET /api/quorvel/timeline-sfx-referencia'>((pedido) =>
  abrirTimelineSfx(new URL(pedido.url).searchParams.get('slug')),
)

export const POST = rota<'POST /api/quorvel/timeline-sfx-referencia'>(async (pedido) => ({
  ok: true,
  timeline: await mudarEventoPedido(await lerCampos(pedido)),
}))
