import { lerCorpo, rota } from '@/lib/base/rota'
import { editarIntro, excluirIntro, marcarIntro, responderIntro } from '@/lib/roteiro/intro-registro'

export const dynamic = 'force-dynamic'

export const GET = rota<'GET /api/intro/<slug>'>((_, { slug }) => responderIntro(slug), { falha: 500 })

export const POST = rota<'POST /api/intro/<slug>'>(
  async (pedido, { slug }) => marcarIntro(slug, await lerCorpo(pedido)),
  { falha: 500 },
)

export const PATCH = rota<'PATCH /api/intro/<slug>'>(
  async (pedido, { slug }) => editarIntro(slug, await lerCorpo(pedido)),
  { falha: 500 },
)

export const DELETE = rota<'DELETE /api/intro/<slug>'>((_, { slug }) => excluirIntro(slug), { falha: 500 })
