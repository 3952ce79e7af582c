import { rota } from '@/lib/base/rota'
import { baixarProjeto } from '@/lib/storage/baixar-projeto'

export const dynamic = 'force-dynamic'

export const GET = rota<'GET /api/projetos/<slug>/baixar'>((pedido, { slug }) => baixarProjeto(pedido, slug))
