import { lerCorpo, rota } from '@/lib/base/rota'
import { responderNoticias } from '@/lib/roteiro/gerarRoteiro/noticias'

export const POST = rota<'POST /api/gerar-noticias'>(async (pedido) => responderNoticias(await lerCorpo(pedido)), {
  falha: 500,
})
