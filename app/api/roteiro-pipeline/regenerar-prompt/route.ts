import { lerCampos, rota } from '@/lib/base/rota'
import { regenerarPrompt } from '@/lib/scenes/regenerate-shot'

export const maxDuration = 120

export const POST = rota<'POST /api/roteiro-pipeline/regenerar-prompt'>(
  async (pedido) => regenerarPrompt(await lerCampos(pedido)),
  { falha: 500 },
)
