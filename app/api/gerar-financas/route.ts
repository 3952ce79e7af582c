import { lerCorpo, rota } from '@/lib/base/rota'
import { financeScenes } from '@/lib/scenes/script-scenes'

export const POST = rota<'POST /api/gerar-financas'>(async (pedido) => financeScenes(await lerCorpo(pedido)), {
  falha: 500,
})
