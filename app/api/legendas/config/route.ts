import { lerCampos, rota } from '@/lib/base/rota'
import { gravarSecao, lerLegendas } from '@/lib/edicao/secoes'

export const dynamic = 'force-dynamic'

export const GET = rota<'GET /api/legendas/config'>(lerLegendas)

export const POST = rota<'POST /api/legendas/config'>(async (pedido) => gravarSecao('legenda', await lerCampos(pedido)))
