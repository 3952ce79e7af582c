import { rota } from '@/lib/base/rota'
import { lerEstatisticas } from '@/lib/fila/responder'

export const dynamic = 'force-dynamic'

export const GET = rota<'GET /api/fila/estatisticas'>(lerEstatisticas)
