import { rota } from '@/lib/base/rota'
import { verLogo } from '@/lib/edicao/imagens'

export const dynamic = 'force-dynamic'

export const GET = rota<'GET /api/projetos/<slug>/assinatura-logo/preview'>((pedido, { slug }) => verLogo(pedido, slug))
