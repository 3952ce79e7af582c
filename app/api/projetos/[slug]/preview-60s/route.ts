import { rota } from '@/lib/base/rota'
import { servirPrevia } from '@/lib/filme/preview-files'

export const dynamic = 'force-dynamic'

export const GET = rota<'GET /api/projetos/<slug>/preview-60s'>((pedido, { slug }) => servirPrevia(pedido, slug))
