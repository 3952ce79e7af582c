import { lerCampos, rota } from '@/lib/base/rota'
import { gravarSecao, lerSecao } from '@/lib/edicao/secoes'

export const dynamic = 'force-dynamic'

export const GET = rota<'GET /api/abertura/config'>((pedido) => lerSecao('abertura', pedido))

export const POST = rota<'POST /api/abertura/config'>(async (pedido) =>
  gravarSecao('abertura', await lerCampos(pedido)),
)
