import { lerCampos, rota } from '@/lib/base/rota'
import { gravarSecao, lerPreMix } from '@/lib/edicao/secoes'

export const dynamic = 'force-dynamic'

export const GET = rota<'GET /api/pre-mix/config'>(lerPreMix)

export const POST = rota<'POST /api/pre-mix/config'>(async (pedido) => gravarSecao('preMix', await lerCampos(pedido)))
