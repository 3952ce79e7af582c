import { rota } from '@/lib/base/rota'
import { canalDoPedido, carregarChannelNarrationProfile } from '@/lib/narracao/perfis-canal'

export const dynamic = 'force-dynamic'

export const GET = rota<'GET /api/narracao/canal'>(async (pedido) => ({
  ok: true,
  perfil: await carregarChannelNarrationProfile(canalDoPedido(pedido)),
}))
