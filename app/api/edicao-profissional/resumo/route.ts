import { rota } from '@/lib/base/rota'
import { resumirEdicao } from '@/lib/edicao/resumo'
import { slugDoPedido } from '@/lib/storage/pasta-projeto'

export const dynamic = 'force-dynamic'

export const GET = rota<'GET /api/edicao-profissional/resumo'>((pedido) =>
  resumirEdicao(slugDoPedido(new URL(pedido.url).searchParams.get('slug'))),
)
