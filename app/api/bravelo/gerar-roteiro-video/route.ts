import { lerCampos, rota } from '@/lib/base/rota'
import { responderRoteiroBRV } from '@/lib/bravelo/roteiro/responder-roteiro'

export const POST = rota<'POST /api/bravelo/gerar-roteiro-video'>(
  async (pedido) => responderRoteiroBRV(await lerCampos(pedido)),
  { falha: 500 },
)
