import { rota } from '@/lib/base/rota'
import { servirPrevia } from '@/lib/narracao/previas'

export const dynamic = 'force-dynamic'

export const GET = rota<'GET /api/narracao/previa/audio'>(servirPrevia, { dados: { ok: false } })
