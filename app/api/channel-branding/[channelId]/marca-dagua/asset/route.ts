import { rota } from '@/lib/base/rota'
import { exigirChannelId } from '@/lib/canais/arquivos-do-canal'
import { servirMarcaDagua } from '@/lib/canais/servir-arquivos'

export const dynamic = 'force-dynamic'

export const GET = rota<'GET /api/channel-branding/<channelId>/marca-dagua/asset'>(
  (pedido, { channelId }) => servirMarcaDagua(pedido, exigirChannelId(channelId)),
  { dados: { ok: false } },
)
