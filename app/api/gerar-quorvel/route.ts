import { lerCorpo, rota } from '@/lib/base/rota'
import { gerarQuorvel } from '@/lib/storyboard/classic/gerar-quorvel'

export const maxDuration = 300

export const POST = rota<'POST /api/gerar-quorvel'>(async (pedido) =>
  gerarQuorvel(await lerCorpo(pedido), pedido.signal),
)
