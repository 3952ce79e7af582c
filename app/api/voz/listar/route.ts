import { rota } from '@/lib/base/rota'
import { vozesRecomendadas } from '@/lib/narracao/presets-voz'

export const dynamic = 'force-dynamic'

export const GET = rota<'GET /api/voz/listar'>((pedido) =>
  vozesRecomendadas(new URL(pedido.url).searchParams.get('preset')),
)
