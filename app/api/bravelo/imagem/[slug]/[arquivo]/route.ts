import { rota } from '@/lib/base/rota'
import { servirImagemBRV } from '@/lib/bravelo/servir-arquivos'

export const dynamic = 'force-dynamic'

export const GET = rota<'GET /api/bravelo/imagem/<slug>/<arquivo>'>((pedido, { slug, arquivo }) =>
  servirImagemBRV(pedido, slug, arquivo),
)
