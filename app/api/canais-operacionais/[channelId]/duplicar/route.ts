import { lerCampos, rota } from '@/lib/base/rota'
import { exigirChannelId } from '@/lib/canais/arquivos-do-canal'
import { duplicarPerfilOperacional } from '@/lib/canais/perfil-operacional'

export const dynamic = 'force-dynamic'

export const POST = rota<'POST /api/canais-operacionais/<channelId>/duplicar'>(
  async (pedido, { channelId }) => {
    const origem = exigirChannelId(channelId)
    const destino = exigirChannelId((await lerCampos(pedido)).destino, 'channelId de destino inválido')
    return { ok: true, perfil: await duplicarPerfilOperacional(origem, destino) }
  },
  { dados: { ok: false } },
)
