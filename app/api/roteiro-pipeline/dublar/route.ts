import { lerCampos, rota } from '@/lib/base/rota'
import { dublar } from '@/lib/narracao/dublar'

export const POST = rota<'POST /api/roteiro-pipeline/dublar'>(async (pedido) => dublar(await lerCampos(pedido)))
