import { lerCampos, rota } from '@/lib/base/rota'
import { gerarLotePedido } from '@/lib/imagens/pedido-lote'

export const dynamic = 'force-dynamic'

export const POST = rota<'POST /api/projetos/<slug>/imagens/gerar-lote'>(
  async (pedido, { slug }) => gerarLotePedido(slug, await lerCampos(pedido), pedido.signal),
  { falha: 500 },
)
