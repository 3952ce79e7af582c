import { lerCampos, rota } from '@/lib/base/rota'
import { escolherEdicaoDoEpisodio, lerEdicaoDoEpisodio } from '@/lib/bravelo/escolha-da-edicao'

export const dynamic = 'force-dynamic'

const recusas = { dados: { ok: false } }

export const GET = rota<'GET /api/bravelo/edicao-profissional/<slug>'>(
  (_pedido, { slug }) => lerEdicaoDoEpisodio(slug),
  recusas,
)

export const POST = rota<'POST /api/bravelo/edicao-profissional/<slug>'>(
  async (pedido, { slug }) => escolherEdicaoDoEpisodio(slug, (await lerCampos(pedido)).professionalEditingEnabled),
  recusas,
)
