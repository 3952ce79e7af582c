import { lerCampos, rota } from '@/lib/base/rota'
import { contarPromptsCorrompidos, restaurarPrompts } from '@/lib/storyboard/restaurar-prompts'

export const dynamic = 'force-dynamic'

export const GET = rota<'GET /api/restaurar-prompts-qv'>((pedido) =>
  contarPromptsCorrompidos(new URL(pedido.url).searchParams.get('slug')),
)

export const POST = rota<'POST /api/restaurar-prompts-qv'>(
  async (pedido) => restaurarPrompts(await lerCampos(pedido), pedido.signal),
  { falha: 500 },
)
