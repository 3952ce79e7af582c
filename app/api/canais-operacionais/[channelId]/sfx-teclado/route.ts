import { rota } from '@/lib/base/rota'
import { exigirChannelId } from '@/lib/canais/arquivos-do-canal'
import { carregarChannelKeyboardSfxProfile, removerSfxTecladoCanal } from '@/lib/canais/sfx-teclado'

export const dynamic = 'force-dynamic'

export const GET = rota<'GET /api/canais-operacionais/<channelId>/sfx-teclado'>(
  async (_, { channelId }) => ({
    ok: true,
    perfil: await carregarChannelKeyboardSfxProfile(exigirChannelId(channelId)),
  }),
  { dados: { ok: false } },
)

export const DELETE = rota<'DELETE /api/canais-operacionais/<channelId>/sfx-teclado'>(
  async (_, { channelId }) => {
    await removerSfxTecladoCanal(exigirChannelId(channelId))
    return { ok: true }
  },
  { dados: { ok: false } },
)
