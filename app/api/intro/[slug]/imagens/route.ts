import { lerCampos, rota } from '@/lib/base/rota'
import { excluirImagensDaIntro, gerarImagensDaIntro, listarImagensDaIntro } from '@/lib/imagens/intro'

export const dynamic = 'force-dynamic'

export const GET = rota<'GET /api/intro/<slug>/imagens'>((_, { slug }) => listarImagensDaIntro(slug))

export const POST = rota<'POST /api/intro/<slug>/imagens'>(
  async (pedido, { slug }) => gerarImagensDaIntro(slug, await lerCampos(pedido)),
  { falha: 500 },
)

export const DELETE = rota<'DELETE /api/intro/<slug>/imagens'>((_, { slug }) => excluirImagensDaIntro(slug), {
  falha: 500,
})
