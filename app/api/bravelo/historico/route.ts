import { rota } from '@/lib/base/rota'
import { excluirEpisodioBRV, listarHistoricoBRV } from '@/lib/bravelo/historico'

export const dynamic = 'force-dynamic'

export const GET = rota<'GET /api/bravelo/historico'>(async () => ({ historico: await listarHistoricoBRV() }))

export const DELETE = rota<'DELETE /api/bravelo/historico'>(
  async (pedido) => {
    await excluirEpisodioBRV(new URL(pedido.url).searchParams.get('slug') ?? '')
    return { ok: true }
  },
  { falha: 500 },
)
