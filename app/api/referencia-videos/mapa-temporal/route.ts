import { lerCampos, rota } from '@/lib/base/rota'
import { mapearPedido } from '@/lib/bibliotecas/referencia-mapa'

export const dynamic = 'force-dynamic'
export const maxDuration = 300

export const POST = rota<'POST /api/referencia-videos/mapa-temporal'>(
  async (pedido) => ({ mapa: await mapearPedido(await lerCampos(pedido)) }),
  { falha: 400 },
)
