import { lerCorpo, rota } from '@/lib/base/rota'
import { responderPergunta } from '@/lib/roteiro/gerarRoteiro/perguntas'

export const POST = rota<'POST /api/gerar-pergunta'>(async (pedido) => responderPergunta(await lerCorpo(pedido)), {
  falha: 500,
})
