import { lerCampos, rota } from '@/lib/base/rota'
import { carregarNarracaoStatus, salvarNarracaoStatus } from '@/lib/narracao/narracao-status'

export const dynamic = 'force-dynamic'

export const GET = rota<'GET /api/config/narracao-status'>(async () => ({
  ok: true,
  status: await carregarNarracaoStatus(),
}))

export const POST = rota<'POST /api/config/narracao-status'>(async (pedido) => {
  const { doreravizovAssinaturaInativa } = await lerCampos(pedido)
  const mudanca = typeof doreravizovAssinaturaInativa === 'boolean' ? { doreravizovAssinaturaInativa } : {}
  return { ok: true, status: await salvarNarracaoStatus(mudanca) }
})
