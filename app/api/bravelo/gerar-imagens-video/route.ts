import { lerCampos, rota } from '@/lib/base/rota'
import { responderImagensBRV } from '@/lib/bravelo/imagens/responder-imagens'

export const maxDuration = 900

export const POST = rota<'POST /api/bravelo/gerar-imagens-video'>(
  async (pedido) => responderImagensBRV(await lerCampos(pedido)),
  { falha: 500 },
)
