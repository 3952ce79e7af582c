import { rota } from '@/lib/base/rota'
import { assistirReferencia } from '@/lib/bibliotecas/assistir-referencia'

export const dynamic = 'force-dynamic'

export const GET = rota<'GET /api/referencia-videos/preview'>(assistirReferencia)
