import { rota } from '@/lib/base/rota'
import { canalDoPedido } from '@/lib/narracao/perfis-canal'
import { vozesDisponiveis } from '@/lib/narracao/resolver-voz'

export const dynamic = 'force-dynamic'

export const GET = rota<'GET /api/narracao/vozes'>((pedido) => vozesDisponiveis(canalDoPedido(pedido)), {
  dados: { ok: false },
})
