import { lerCorpo, rota } from '@/lib/base/rota'
import { yrvanaScenes } from '@/lib/scenes/script-scenes'

export const POST = rota<'POST /api/gerar-yrvana'>(async (pedido) => yrvanaScenes(await lerCorpo(pedido)), {
  falha: 500,
})
