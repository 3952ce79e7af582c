import { lerCampos, rota } from '@/lib/base/rota'
import { aplicarPreset } from '@/lib/edicao/presets'

export const dynamic = 'force-dynamic'

export const POST = rota<'POST /api/edicao-profissional/aplicar-preset'>(async (pedido) =>
  aplicarPreset(await lerCampos(pedido)),
)
