import { lerCampos, rota } from '@/lib/base/rota'
import { gravarSecao, lerTransicoes } from '@/lib/edicao/secoes'

export const dynamic = 'force-dynamic'

export const GET = rota<'GET /api/transicoes/config'>(lerTransicoes)

export const POST = rota<'POST /api/transicoes/config'>(async (pedido) =>
  gravarSecao('transicoes', await lerCampos(pedido)),
)
