import { rota } from '@/lib/base/rota'
import { exigirChannelId } from '@/lib/canais/arquivos-do-canal'
import { servirSfxTeclado } from '@/lib/canais/servir-arquivos'

export const dynamic = 'force-dynamic'

export const GET = rota<'GET /api/canais-operacionais/<channelId>/sfx-teclado/asset'>(
  (pedido, { channelId }) => servirSfxTeclado(pedido, exigirChannelId(channelId)),
  { dados: { ok: false } },
)
