import { rota } from '@/lib/base/rota'
import { servirPreviaEconomica } from '@/lib/bravelo/edicao/previa-economica'

export const dynamic = 'force-dynamic'

export const GET = rota<'GET /api/bravelo/previa-economica-video/<slug>'>((pedido, { slug }) =>
  servirPreviaEconomica(pedido, slug),
)
