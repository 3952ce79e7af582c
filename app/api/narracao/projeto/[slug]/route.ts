import { lerCorpoOuNulo, rota } from '@/lib/base/rota'
import { canalDoPedido } from '@/lib/narracao/perfis-canal'
import { mudarNarracaoDoProjeto, narracaoDoProjeto } from '@/lib/narracao/resolver-voz'

export const dynamic = 'force-dynamic'

const recusas = { dados: { ok: false } }

export const GET = rota<'GET /api/narracao/projeto/<slug>'>(
  (pedido, { slug }) => narracaoDoProjeto(slug, canalDoPedido(pedido)),
  recusas,
)

export const POST = rota<'POST /api/narracao/projeto/<slug>'>(
  async (pedido, { slug }) => mudarNarracaoDoProjeto(slug, canalDoPedido(pedido), await lerCorpoOuNulo(pedido)),
  recusas,
)
