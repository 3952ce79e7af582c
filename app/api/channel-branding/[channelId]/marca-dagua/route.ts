import { ErroApp } from '@/lib/base/erro-app'
import { lerCorpoOuNulo, rota } from '@/lib/base/rota'
import { exigirChannelId } from '@/lib/canais/arquivos-do-canal'
import { aplicarPedidoMarcaDagua, carregarChannelWatermarkProfile } from '@/lib/canais/marca-dagua'

export const dynamic = 'force-dynamic'

export const GET = rota<'GET /api/channel-branding/<channelId>/marca-dagua'>(
  async (_, { channelId }) => ({
    ok: true,
    perfil: await carregarChannelWatermarkProfile(exigirChannelId(channelId)),
  }),
  { dados: { ok: false } },
)

export const POST = rota<'POST /api/channel-branding/<channelId>/marca-dagua'>(
  async (pedido, { channelId }) => {
    const id = exigirChannelId(channelId)
    const corpo = await lerCorpoOuNulo(pedido)
    if (!corpo) throw new ErroApp(400, 'corpo inválido')
    return { ok: true, perfil: await aplicarPedidoMarcaDagua(id, corpo as Record<string, unknown>) }
  },
  { falha: 500, dados: { ok: false } },
)
