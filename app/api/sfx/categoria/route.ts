import { lerCampos, rota } from '@/lib/base/rota'
import { corrigirCategoria } from '@/lib/bibliotecas/sfx-indice'

export const dynamic = 'force-dynamic'

export const POST = rota<'POST /api/sfx/categoria'>(async (pedido) => corrigirCategoria(await lerCampos(pedido)), {
  falha: 500,
})
