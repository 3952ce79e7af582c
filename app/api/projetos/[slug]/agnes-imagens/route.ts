import { after } from 'next/server'
import { lerCampos, rota } from '@/lib/base/rota'
import { consultarImagensAgnes, pedirImagemAgnes, verificarImagemAgnes } from '@/lib/imagens/agnes-pedidos'

export const dynamic = 'force-dynamic'
export const maxDuration = 300

export const GET = rota<'GET /api/projetos/<slug>/agnes-imagens'>((pedido, { slug }) =>
  consultarImagensAgnes(slug, new URL(pedido.url).searchParams.get('id')),
)

export const POST = rota<'POST /api/projetos/<slug>/agnes-imagens'>(async (pedido, { slug }) =>
  Response.json(await pedirImagemAgnes(slug, await lerCampos(pedido), after), { status: 202 }),
)

export const PATCH = rota<'PATCH /api/projetos/<slug>/agnes-imagens'>(async (pedido, { slug }) =>
  Response.json(await verificarImagemAgnes(slug, await lerCampos(pedido), after), { status: 202 }),
)
