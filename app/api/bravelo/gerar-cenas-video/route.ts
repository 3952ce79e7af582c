import { lerCampos, rota } from '@/lib/base/rota'
import { responderCenasBRV } from '@/lib/bravelo/cenas/responder-cenas'

export const maxDuration = 600

export const POST = rota<'POST /api/bravelo/gerar-cenas-video'>(
  async (pedido) => responderCenasBRV(await lerCampos(pedido)),
  { falha: 500 },
)
