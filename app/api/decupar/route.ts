import { lerCorpo, rota } from '@/lib/base/rota'
import { responderDecupagem } from '@/lib/roteiro/decupagem/decupar'

export const POST = rota<'POST /api/decupar'>(async (pedido) => responderDecupagem(await lerCorpo(pedido)))
