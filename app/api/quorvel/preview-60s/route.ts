import { lerCampos, rota } from '@/lib/base/rota'
import { iniciarPrevia60s } from '@/lib/filme/preview-jobs'

export const POST = rota<'POST /api/quorvel/preview-60s'>(async (pedido) => iniciarPrevia60s(await lerCampos(pedido)))
