import { lerCampos, rota } from '@/lib/base/rota'
import { exigirChannelId } from '@/lib/canais/arquivos-do-canal'
import { listarPerfisOperacionais, salvarPerfilOperacional } from '@/lib/canais/perfil-operacional'

export const dynamic = 'force-dynamic'

export const GET = rota<'GET /api/canais-operacionais'>(async () => ({
  ok: true,
  perfis: await listarPerfisOperacionais(),
}))

export const POST = rota<'POST /api/canais-operacionais'>(
  async (pedido) => {
    const corpo = await lerCampos(pedido)
    return { ok: true, perfil: await salvarPerfilOperacional(exigirChannelId(corpo.channelId), corpo) }
  },
  { falha: 500, dados: { ok: false } },
)
