import { lerCampos, rota } from '@/lib/base/rota'
import { gravarMusica, lerMusica } from '@/lib/edicao/secoes'

export const dynamic = 'force-dynamic'

export const GET = rota<'GET /api/musica/config'>(lerMusica)

export const POST = rota<'POST /api/musica/config'>(async (pedido) => gravarMusica(await lerCampos(pedido)))
