import { lerCampos, rota } from '@/lib/base/rota'
import { arquivosDoPipeline, executarPipeline } from '@/lib/scenes/pipeline'

export const dynamic = 'force-dynamic'
export const maxDuration = 600

export const GET = rota<'GET /api/quorvel/pipeline'>((pedido) =>
  arquivosDoPipeline(new URL(pedido.url).searchParams.get('slug')),
)

export const POST = rota<'POST /api/quorvel/pipeline'>(
  async (pedido) => executarPipeline(await lerCampos(pedido), pedido.signal),
  { falha: 500 },
)
