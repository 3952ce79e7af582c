import { lerCampos, rota } from '@/lib/base/rota'
import { abrirIdentidadeTransicoes, renovarIdentidadeTransicoes } from '@/lib/bibliotecas/identidade-transicoes'

export const dynamic = 'force-dynamic'
export const maxDuration = 300

export const GET = rota<'GET /api/transicoes-identidade/analisar'>(abrirIdentidadeTransicoes, { falha: 500 })

export const POST = rota<'POST /api/transicoes-identidade/analisar'>(
  async (pedido) => renovarIdentidadeTransicoes((await lerCampos(pedido)).forcar === true),
  { falha: 500 },
)
