import { lerCorpo, rota } from '@/lib/base/rota'
import { responderSincronizarCena } from '@/lib/narracao/ln-sync'

export const POST = rota<'POST /api/ln/sync-cena'>(async (pedido) => responderSincronizarCena(await lerCorpo(pedido)), {
  falha: 500,
})
