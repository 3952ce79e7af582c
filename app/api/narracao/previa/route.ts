import { lerCampos, rota } from '@/lib/base/rota'
import { previaDoPedido } from '@/lib/narracao/previas'

export const POST = rota<'POST /api/narracao/previa'>(async (pedido) => previaDoPedido(await lerCampos(pedido)), {
  dados: { ok: false },
})
