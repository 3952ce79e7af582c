import { lerCampos, rota } from '@/lib/base/rota'
import { excluirPerfil, listarPerfis, salvarPerfil } from '@/lib/edicao/perfis'

export const dynamic = 'force-dynamic'

export const GET = rota<'GET /api/perfis-edicao'>(async () => ({ itens: await listarPerfis() }))

export const POST = rota<'POST /api/perfis-edicao'>(async (pedido) => salvarPerfil(await lerCampos(pedido)))

export const DELETE = rota<'DELETE /api/perfis-edicao'>(async (pedido) => excluirPerfil(await lerCampos(pedido)))
