import { lerCampos, rota } from '@/lib/base/rota'
import { escolherFaixaAutomaticaParaProjeto } from '@/lib/bibliotecas/escolher-musica'
import { slugDoPedido } from '@/lib/storage/pasta-projeto'

export const dynamic = 'force-dynamic'

export const POST = rota<'POST /api/musica/escolher-automatica'>(async (pedido) =>
  escolherFaixaAutomaticaParaProjeto(slugDoPedido((await lerCampos(pedido)).slug)),
)
