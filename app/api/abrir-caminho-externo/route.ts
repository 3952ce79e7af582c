import { abrirCaminhoExterno } from '@/lib/ambiente/abrir-no-explorador'
import { lerCampos, rota } from '@/lib/base/rota'

export const dynamic = 'force-dynamic'

export const POST = rota<'POST /api/abrir-caminho-externo'>(async (pedido) =>
  abrirCaminhoExterno((await lerCampos(pedido)).caminho),
)
