import { lerCampos, rota } from '@/lib/base/rota'
import { gerarCenas } from '@/lib/scenes/scenes-pipeline'

export const maxDuration = 800

export const POST = rota<'POST /api/roteiro-pipeline/cenas'>(
  async (pedido) => gerarCenas(await lerCampos(pedido), pedido.signal),
  { falha: 500 },
)
