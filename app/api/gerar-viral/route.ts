import { lerCorpo, rota } from '@/lib/base/rota'
import { responderViral } from '@/lib/roteiro/gerarRoteiro/viral'

export const POST = rota<'POST /api/gerar-viral'>(async (pedido) => responderViral(await lerCorpo(pedido)), {
  falha: 500,
})
