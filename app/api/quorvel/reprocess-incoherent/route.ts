import { lerCampos, rota } from '@/lib/base/rota'
import { reprocessIncoherent } from '@/lib/scenes/reprocess-incoherent'

export const POST = rota<'POST /api/quorvel/reprocess-incoherent'>(async (pedido) =>
  reprocessIncoherent(await lerCampos(pedido)),
)
