import { rota } from '@/lib/base/rota'
import { servirVideoFinal } from '@/lib/filme/video-final'

export const dynamic = 'force-dynamic'

export const GET = rota<'GET /api/projetos/<slug>/video-final/arquivo'>((pedido, { slug }) =>
  servirVideoFinal(pedido, slug),
)
