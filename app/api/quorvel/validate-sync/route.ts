import { lerCampos, rota } from '@/lib/base/rota'
import { validateSync } from '@/lib/filme/validate-sync'

export const POST = rota<'POST /api/quorvel/validate-sync'>(async (pedido) => validateSync(await lerCampos(pedido)))
