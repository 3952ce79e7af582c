import { lerCampos, rota } from '@/lib/base/rota'
import { escolherPresetPadrao } from '@/lib/edicao/presets'

export const dynamic = 'force-dynamic'

export const POST = rota<'POST /api/edicao-profissional/padrao-global'>(async (pedido) =>
  escolherPresetPadrao(await lerCampos(pedido)),
)
