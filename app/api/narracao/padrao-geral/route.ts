import { lerCampos, rota } from '@/lib/base/rota'
import { salvarVozPadraoDoPedido } from '@/lib/narracao/perfis-canal'

export const POST = rota<'POST /api/narracao/padrao-geral'>(
  async (pedido) => ({ ok: true, perfil: await salvarVozPadraoDoPedido(await lerCampos(pedido)) }),
  { dados: { ok: false } },
)
