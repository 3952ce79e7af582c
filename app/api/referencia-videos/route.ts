import { aparar } from '@/comum/texto'
import { lerCampos, rota } from '@/lib/base/rota'
import { copiarParaReferencias, listarReferencias, removerDaBiblioteca } from '@/lib/bibliotecas/referencias'

export const dynamic = 'force-dynamic'

export const GET = rota<'GET /api/referencia-videos'>(listarReferencias)

export const POST = rota<'POST /api/referencia-videos'>(async (pedido) => {
  const caminhoFinal = await copiarParaReferencias(aparar((await lerCampos(pedido)).caminho))
  return { ok: true, caminhoFinal, ...(await listarReferencias()) }
})

export const DELETE = rota<'DELETE /api/referencia-videos'>(async (pedido) => {
  await removerDaBiblioteca(aparar((await lerCampos(pedido)).caminho))
  return { ok: true, ...(await listarReferencias()) }
})
