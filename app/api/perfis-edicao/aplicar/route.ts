import { lerCampos, rota } from '@/lib/base/rota'
import { aplicarPerfil } from '@/lib/edicao/perfis'

export const dynamic = 'force-dynamic'

export const POST = rota<'POST /api/perfis-edicao/aplicar'>(async (pedido) => aplicarPerfil(await lerCampos(pedido)), {
  falha: 400,
})
