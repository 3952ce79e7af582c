import { rota } from '@/lib/base/rota'
import { exigirChannelId } from '@/lib/canais/arquivos-do-canal'
import { excluirCanalComSeguranca } from '@/lib/canais/excluir-canal'

export const dynamic = 'force-dynamic'

export const POST = rota<'POST /api/canais-operacionais/<channelId>/excluir-com-seguranca'>(
  async (_, { channelId }) => ({
    ok: true,
    referencias: await excluirCanalComSeguranca(exigirChannelId(channelId)),
  }),
  { dados: { ok: false } },
)
