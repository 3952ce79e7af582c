import { lerCorpo, rota } from '@/lib/base/rota'
import { listarProjetos } from '@/lib/storage/listar-projetos'
import { salvarPedido } from '@/lib/storage/salvar-projeto'

export const dynamic = 'force-dynamic'

export const GET = rota<'GET /api/projetos'>(async () => ({ projetos: await listarProjetos() }))

export const POST = rota<'POST /api/projetos'>(async (pedido) => {
  const corpo = (await lerCorpo(pedido)) as Record<string, unknown>
  return { projeto: await salvarPedido(corpo) }
})
