import { lerCampos, lerCorpoOuNulo, rota } from '@/lib/base/rota'
import { removerChaveDoPedido, salvarChavesDoPedido, statusChaves } from '@/lib/secrets/config-usuario'

export const dynamic = 'force-dynamic'

export const GET = rota<'GET /api/config/chaves'>(async () => ({ ok: true, chaves: await statusChaves() }))

export const POST = rota<'POST /api/config/chaves'>(async (pedido) => ({
  ok: true,
  chaves: await salvarChavesDoPedido(await lerCorpoOuNulo(pedido)),
}))

export const DELETE = rota<'DELETE /api/config/chaves'>(async (pedido) => ({
  ok: true,
  chaves: await removerChaveDoPedido((await lerCampos(pedido)).campo),
}))
