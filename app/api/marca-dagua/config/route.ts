import { lerCampos, rota } from '@/lib/base/rota'
import { gravarMarcaDagua, lerMarcaDagua } from '@/lib/edicao/secoes'

export const dynamic = 'force-dynamic'

export const GET = rota<'GET /api/marca-dagua/config'>(lerMarcaDagua)

export const POST = rota<'POST /api/marca-dagua/config'>(async (pedido) => gravarMarcaDagua(await lerCampos(pedido)))
