import { lerCampos, rota } from '@/lib/base/rota'
import { compilarDoPedido } from '@/lib/filme/compilar-externos'

export const maxDuration = 600

export const POST = rota<'POST /api/finalizar-video/compilar-animacoes/compilar'>(
  async (pedido) => {
    const resultado = await compilarDoPedido(await lerCampos(pedido))
    return Response.json(resultado, { status: resultado.ok ? 200 : 500 })
  },
  { falha: 500, dados: { ok: false, avisos: [] } },
)
