import type { Registro } from '@/comum/registro'
import { lerCorpo, rota } from '@/lib/base/rota'
import { restaurarDeCheckpoint } from '@/lib/storyboard/restaurar-checkpoint'

export const POST = rota<'POST /api/restaurar-de-checkpoint'>(async (pedido) =>
  restaurarDeCheckpoint((await lerCorpo(pedido)) as Registro),
)
