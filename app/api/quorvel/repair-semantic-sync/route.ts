import { lerCampos, rota } from '@/lib/base/rota'
import { semanticSync } from '@/lib/scenes/semantic-sync'

export const POST = rota<'POST /api/quorvel/repair-semantic-sync'>(
  async (pedido) => semanticSync(await lerCampos(pedido)),
  { falha: 500 },
)
