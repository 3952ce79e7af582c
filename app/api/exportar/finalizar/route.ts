import { lerCorpo, rota } from '@/lib/base/rota'
import { finalizarExportDoPedido } from '@/lib/exportar/pedido'

export const POST = rota<'POST /api/exportar/finalizar'>(
  async (pedido) => finalizarExportDoPedido((await lerCorpo(pedido)) as Record<string, unknown>),
  { falha: 500 },
)
