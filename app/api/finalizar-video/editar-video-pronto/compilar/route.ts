import { lerCampos, rota } from '@/lib/base/rota'
import { finalizarVideoDoPedido } from '@/lib/render/video-pronto'

export const maxDuration = 600

export const POST = rota<'POST /api/finalizar-video/editar-video-pronto/compilar'>(
  async (pedido) => {
    const resultado = await finalizarVideoDoPedido(await lerCampos(pedido))
    return Response.json(resultado, { status: resultado.ok ? 200 : 500 })
  },
  { falha: 500, dados: { ok: false, avisos: [] } },
)
