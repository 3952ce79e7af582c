import { lerCorpo, rota } from '@/lib/base/rota'
import { responderAdicao, responderFila } from '@/lib/fila/responder'

export const dynamic = 'force-dynamic'

export const GET = rota<'GET /api/fila'>(responderFila)

export const POST = rota<'POST /api/fila'>(async (pedido) => responderAdicao(await lerCorpo(pedido)))
