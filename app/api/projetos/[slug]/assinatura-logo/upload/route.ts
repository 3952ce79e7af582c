import { rota } from '@/lib/base/rota'
import { receberLogo } from '@/lib/edicao/imagens'

export const dynamic = 'force-dynamic'
export const maxDuration = 60

export const POST = rota<'POST /api/projetos/<slug>/assinatura-logo/upload'>((pedido, { slug }) =>
  receberLogo(pedido, slug),
)
