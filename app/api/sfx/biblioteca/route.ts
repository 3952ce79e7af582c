import { lerCampos, rota } from '@/lib/base/rota'
import { definirPastaBiblioteca, descreverBiblioteca } from '@/lib/bibliotecas/sfx'

export const dynamic = 'force-dynamic'

export const GET = rota<'GET /api/sfx/biblioteca'>(descreverBiblioteca)

export const POST = rota<'POST /api/sfx/biblioteca'>(async (pedido) => {
  await definirPastaBiblioteca((await lerCampos(pedido)).pasta)
  return { ok: true, ...(await descreverBiblioteca()) }
})
