import { rota } from '@/lib/base/rota'
import { retomarEpisodioBRV } from '@/lib/bravelo/retomar'

export const dynamic = 'force-dynamic'

export const GET = rota<'GET /api/bravelo/retomar/<slug>'>((_, { slug }) => retomarEpisodioBRV(slug))
