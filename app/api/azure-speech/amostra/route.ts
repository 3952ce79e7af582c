import { lerCampos, rota } from '@/lib/base/rota'
import { amostraDoPedido } from '@/lib/narracao/amostras'

export const POST = rota<'POST /api/azure-speech/amostra'>(async (pedido) => amostraDoPedido(await lerCampos(pedido)))
