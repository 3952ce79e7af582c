import { lerCampos, rota } from '@/lib/base/rota'
import { analisarReferencias } from '@/lib/bibliotecas/referencia-analise'

export const dynamic = 'force-dynamic'
export const maxDuration = 300

export const POST = rota<'POST /api/referencia-videos/analisar'>(async (pedido) => ({
  resultados: await analisarReferencias((await lerCampos(pedido)).caminhos),
}))
