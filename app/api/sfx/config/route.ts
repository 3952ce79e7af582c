import { lerCampos, rota } from '@/lib/base/rota'
import { gravarSecao, lerSecao } from '@/lib/edicao/secoes'

export const dynamic = 'force-dynamic'

export const GET = rota<'GET /api/sfx/config'>((pedido) => lerSecao('sfx', pedido))

export const POST = rota<'POST /api/sfx/config'>(async (pedido) => gravarSecao('sfx', await lerCampos(pedido)))
