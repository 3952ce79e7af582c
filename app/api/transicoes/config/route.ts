import { lerCampos, rota } from '@/lib/base/rota'
import { escolherTransicoes, lerTransicoes } from '@/lib/edicao/transicoes'

export const dynamic = 'force-dynamic'

export const GET = rota<'GET /api/transicoes/config'>((pedido) =>
  lerTransicoes(new URL(pedido.url).searchParams.get('slug')),
)

export const POST = rota<'POST /api/transicoes/config'>(async (pedido) => escolherTransicoes(await lerCampos(pedido)))
