import { lerCorpo, rota } from '@/lib/base/rota'
import { exportarCenaDoPedido } from '@/lib/exportar/pedido'

export const POST = rota<'POST /api/exportar/cena'>(
  async (pedido) => exportarCenaDoPedido((await lerCorpo(pedido)) as Record<string, unknown>),
  { falha: 500 },
)
