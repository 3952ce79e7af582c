import { abrirPasta } from '@/lib/ambiente/abrir-no-explorador'
import { lerCorpo, rota } from '@/lib/base/rota'

export const dynamic = 'force-dynamic'

export const POST = rota<'POST /api/abrir-pasta'>(async (pedido) =>
  abrirPasta((await lerCorpo(pedido)) as { slug?: string; caminho?: string }),
)
