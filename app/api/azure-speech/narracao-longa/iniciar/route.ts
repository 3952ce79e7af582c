import { lerCampos, rota } from '@/lib/base/rota'
import { iniciarNarracaoLonga } from '@/lib/narracao/iniciar-narracao-longa'

export const POST = rota<'POST /api/azure-speech/narracao-longa/iniciar'>(async (pedido) =>
  iniciarNarracaoLonga(await lerCampos(pedido)),
)
