import { rota } from '@/lib/base/rota'
import { servirImagem } from '@/lib/imagens/arquivos'

export const dynamic = 'force-dynamic'

export const GET = rota<'GET /api/projetos/<slug>/imagens/<key>'>((pedido, { slug, key }) =>
  servirImagem(pedido, slug, key),
)
