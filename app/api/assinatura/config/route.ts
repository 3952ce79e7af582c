import { lerCampos, rota } from '@/lib/base/rota'
import { gravarSecao, lerAssinatura } from '@/lib/edicao/secoes'

export const dynamic = 'force-dynamic'

export const GET = rota<'GET /api/assinatura/config'>(lerAssinatura)

export const POST = rota<'POST /api/assinatura/config'>(async (pedido) =>
  gravarSecao('assinatura', await lerCampos(pedido)),
)
