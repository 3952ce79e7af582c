import { lerCampos, rota } from '@/lib/base/rota'
import { escolherPreset, lerEdicaoProfissional } from '@/lib/edicao/presets'

export const dynamic = 'force-dynamic'

export const GET = rota<'GET /api/edicao-profissional/config'>(lerEdicaoProfissional)

export const POST = rota<'POST /api/edicao-profissional/config'>(async (pedido) =>
  escolherPreset(await lerCampos(pedido)),
)
