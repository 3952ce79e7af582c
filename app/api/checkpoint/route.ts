import { rota } from '@/lib/base/rota'
import { apagarCheckpoint, situacaoDoCheckpoint } from '@/lib/storyboard/restaurar-checkpoint'

export const dynamic = 'force-dynamic'

const slugDe = (pedido: Request) => new URL(pedido.url).searchParams.get('slug')

export const GET = rota<'GET /api/checkpoint'>((pedido) => situacaoDoCheckpoint(slugDe(pedido)))

export const DELETE = rota<'DELETE /api/checkpoint'>((pedido) => apagarCheckpoint(slugDe(pedido)))
