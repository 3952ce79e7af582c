import { rota } from '@/lib/base/rota'
import { assistirReferencia } from '@/lib/bibliotecas/referencias'

export const dynamic = 'force-dynamic'

export const GET = rota<'GET /api/referencia-videos/preview'>(assistirReferencia)
