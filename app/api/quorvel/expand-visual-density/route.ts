import { lerCampos, rota } from '@/lib/base/rota'
import { visualDensity } from '@/lib/scenes/visual-density'

export const POST = rota<'POST /api/quorvel/expand-visual-density'>(
  async (pedido) => visualDensity(await lerCampos(pedido)),
  { falha: 500 },
)
