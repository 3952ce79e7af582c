import { lerCampos, rota } from '@/lib/base/rota'
import { adaptarPedido } from '@/lib/bibliotecas/mapa-adaptado'

export const dynamic = 'force-dynamic'
export const maxDuration = 300

export const POST = rota<'POST /api/perfis-edicao/mapa-adaptado'>(
  async (pedido) => adaptarPedido(await lerCampos(pedido)),
  { falha: 400 },
)
