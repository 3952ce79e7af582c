import { lerCampos, rota } from '@/lib/base/rota'
import { mostrarPrompts } from '@/lib/bravelo/imagens/responder-imagens'

export const POST = rota<'POST /api/bravelo/preview-prompts-video'>(
  async (pedido) => mostrarPrompts(await lerCampos(pedido)),
  { falha: 500 },
)
