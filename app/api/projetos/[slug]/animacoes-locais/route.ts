import { lerCampos, rota } from '@/lib/base/rota'
import { animarCenaLocal, resumirAnimacoesLocais } from '@/lib/exportar/animar-cena-local'

export const dynamic = 'force-dynamic'
export const maxDuration = 600

const recusas = { dados: { ok: false } }

export const GET = rota<'GET /api/projetos/<slug>/animacoes-locais'>(
  async (_, { slug }) => ({ ok: true, resumo: await resumirAnimacoesLocais(slug) }),
  recusas,
)

export const POST = rota<'POST /api/projetos/<slug>/animacoes-locais'>(async (pedido, { slug }) => {
  const { numeroCena } = await lerCampos(pedido)
  return animarCenaLocal(slug, numeroCena)
}, recusas)
