import { lerCampos, rota } from '@/lib/base/rota'
import { lerCanalDoProjeto, mudarCanalDoProjeto } from '@/lib/canais/canal-do-projeto'
import { slugDoPedido } from '@/lib/storage/pasta-projeto'

export const dynamic = 'force-dynamic'

export const GET = rota<'GET /api/projetos/<slug>/canal'>((_, { slug }) => lerCanalDoProjeto(slugDoPedido(slug)), {
  dados: { ok: false },
})

export const POST = rota<'POST /api/projetos/<slug>/canal'>(
  async (pedido, { slug }) => mudarCanalDoProjeto(slugDoPedido(slug), await lerCampos(pedido)),
  { falha: 500, dados: { ok: false } },
)
