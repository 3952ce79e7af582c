import { lerCampos, rota } from '@/lib/base/rota'
import { agirNaProducaoHibrida, verProducaoHibrida } from '@/lib/hibrido/acoes'

export const dynamic = 'force-dynamic'
export const maxDuration = 600

const recusas = { falha: 500, dados: { ok: false } }

export const GET = rota<'GET /api/projetos/<slug>/producao-hibrida'>((_, { slug }) => verProducaoHibrida(slug), recusas)

export const POST = rota<'POST /api/projetos/<slug>/producao-hibrida'>(
  async (pedido, { slug }) => agirNaProducaoHibrida(slug, await lerCampos(pedido)),
  recusas,
)
