import { rota } from '@/lib/base/rota'
import { listarReferencias, salvarUploadReferencia } from '@/lib/bibliotecas/referencias'

export const dynamic = 'force-dynamic'
export const maxDuration = 300

export const POST = rota<'POST /api/referencia-videos/upload'>(async (pedido) => {
  const { caminhoFinal } = await salvarUploadReferencia(pedido)
  return { ok: true, caminhoFinal, ...(await listarReferencias()) }
})
