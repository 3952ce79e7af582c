import { lerCorpo, rota } from '@/lib/base/rota'
import { responderAlinhar } from '@/lib/narracao/ln-alinhamento'

export const POST = rota<'POST /api/ln/alinhar'>(async (pedido) => responderAlinhar(await lerCorpo(pedido)), {
  falha: 500,
})
