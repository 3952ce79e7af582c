import { rota } from '@/lib/base/rota'
import { gerarImagemFoto } from '@/lib/imagens/imagem-foto'

export const dynamic = 'force-dynamic'

export const GET = rota<'GET /api/imagem-foto'>((pedido) => gerarImagemFoto(new URL(pedido.url).searchParams))
