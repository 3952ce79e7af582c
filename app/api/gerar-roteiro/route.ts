import { lerCorpo, rota } from '@/lib/base/rota'
import { responderIdeias } from '@/lib/roteiro/gerarRoteiro/ideias'

export const POST = rota<'POST /api/gerar-roteiro'>(async (pedido) => responderIdeias(await lerCorpo(pedido)), {
  falha: 500,
})
