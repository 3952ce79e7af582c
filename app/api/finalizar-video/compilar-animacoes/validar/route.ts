import { lerCampos, rota } from '@/lib/base/rota'
import { validarDoPedido } from '@/lib/filme/compilar-externos'

export const POST = rota<'POST /api/finalizar-video/compilar-animacoes/validar'>(
  async (pedido) => validarDoPedido(await lerCampos(pedido)),
  { dados: { ok: false } },
)
