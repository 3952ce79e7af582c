import { rota } from '@/lib/base/rota'
import { servirNarracaoBRV } from '@/lib/bravelo/servir-arquivos'

export const dynamic = 'force-dynamic'

export const GET = rota<'GET /api/bravelo/audio/<slug>'>((pedido, { slug }) => servirNarracaoBRV(pedido, slug))
