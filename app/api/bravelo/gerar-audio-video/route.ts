import { lerCampos, rota } from '@/lib/base/rota'
import { responderNarracaoBRV } from '@/lib/bravelo/narracao/etapa-narracao'

export const maxDuration = 300

export const POST = rota<'POST /api/bravelo/gerar-audio-video'>(
  async (pedido) => responderNarracaoBRV(await lerCampos(pedido)),
  { falha: 500 },
)
