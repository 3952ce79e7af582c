import { lerCampos, rota } from '@/lib/base/rota'
import { abrirIdentidadeSemantica, renovarIdentidadeSemantica } from '@/lib/bibliotecas/identidade-semantica'

export const dynamic = 'force-dynamic'
export const maxDuration = 300

export const GET = rota<'GET /api/motor-semantico/analisar'>(abrirIdentidadeSemantica, { falha: 500 })

export const POST = rota<'POST /api/motor-semantico/analisar'>(
  async (pedido) => renovarIdentidadeSemantica((await lerCampos(pedido)).forcar === true),
  { falha: 500 },
)
