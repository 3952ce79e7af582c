import { rota } from '@/lib/base/rota'
import { lerDetalhe } from '@/lib/fila/responder'

export const dynamic = 'force-dynamic'

export const GET = rota<'GET /api/fila/detalhe/<slug>'>((_, { slug }) => lerDetalhe(slug))
