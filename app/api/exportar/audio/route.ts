import { lerCorpo, rota } from '@/lib/base/rota'
import { narrarLegendas } from '@/lib/narracao/audio'

export const POST = rota<'POST /api/exportar/audio'>(async (pedido) => narrarLegendas(await lerCorpo(pedido)), {
  falha: 500,
})
