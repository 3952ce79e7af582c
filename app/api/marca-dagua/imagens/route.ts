import { aparar } from '@/comum/texto'
import { lerCampos, rota } from '@/lib/base/rota'
import { copiarParaBiblioteca, listarImagens, removerDaBiblioteca } from '@/lib/bibliotecas/marcas-dagua'

export const dynamic = 'force-dynamic'

export const GET = rota<'GET /api/marca-dagua/imagens'>(listarImagens)

export const POST = rota<'POST /api/marca-dagua/imagens'>(async (pedido) => {
  const caminhoFinal = await copiarParaBiblioteca(aparar((await lerCampos(pedido)).caminho))
  return { ok: true, caminhoFinal, ...(await listarImagens()) }
})

export const DELETE = rota<'DELETE /api/marca-dagua/imagens'>(async (pedido) => {
  await removerDaBiblioteca(aparar((await lerCampos(pedido)).caminho))
  return { ok: true, ...(await listarImagens()) }
})
