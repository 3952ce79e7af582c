import { lerCampos, rota } from '@/lib/base/rota'
import { reconstruirTimeline } from '@/lib/filme/rebuild-timeline'

export const maxDuration = 600

export const POST = rota<'POST /api/quorvel/rebuild-timeline'>(
  async (pedido) => reconstruirTimeline(await lerCampos(pedido)),
  { falha: 500 },
)
