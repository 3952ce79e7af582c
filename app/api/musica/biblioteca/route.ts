import { lerCampos, rota } from '@/lib/base/rota'
import { definirPastaBiblioteca, descreverBiblioteca } from '@/lib/bibliotecas/musica'

export const dynamic = 'force-dynamic'

export const GET = rota<'GET /api/musica/biblioteca'>(descreverBiblioteca)

export const POST = rota<'POST /api/musica/biblioteca'>(async (pedido) => {
  await definirPastaBiblioteca((await lerCampos(pedido)).pasta)
  return { ok: true, ...(await descreverBiblioteca()) }
})
