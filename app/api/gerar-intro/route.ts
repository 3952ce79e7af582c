import { lerCorpo, rota } from '@/lib/base/rota'
import { responderGerarIntro } from '@/lib/roteiro/intro'

export const POST = rota<'POST /api/gerar-intro'>(async (pedido) => responderGerarIntro(await lerCorpo(pedido)), {
  falha: 500,
})
