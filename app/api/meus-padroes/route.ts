import { lerCampos, rota } from '@/lib/base/rota'
import { lerMeusPadroes, mudarMeusPadroes } from '@/lib/edicao/meus-padroes'

export const dynamic = 'force-dynamic'

export const GET = rota<'GET /api/meus-padroes'>(lerMeusPadroes)

export const POST = rota<'POST /api/meus-padroes'>(async (pedido) => mudarMeusPadroes(await lerCampos(pedido)))
