import { rota } from '@/lib/base/rota'
import { baixarEpisodioBRV } from '@/lib/bravelo/servir-arquivos'

export const dynamic = 'force-dynamic'

export const GET = rota<'GET /api/bravelo/download/<slug>'>((pedido, { slug }) => baixarEpisodioBRV(pedido, slug))
