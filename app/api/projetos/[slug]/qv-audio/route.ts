import { rota } from '@/lib/base/rota'
import { servirNarracao } from '@/lib/narracao/servir-narracao'

export const dynamic = 'force-dynamic'

export const GET = rota<'GET /api/projetos/<slug>/qv-audio'>((pedido, { slug }) => servirNarracao(pedido, slug))
