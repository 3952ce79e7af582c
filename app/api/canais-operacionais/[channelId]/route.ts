import type { PatchPerfilCanal } from '@/comum/canais/perfil-operacional'
import { ErroApp } from '@/lib/base/erro-app'
import { lerCorpoOuNulo, rota } from '@/lib/base/rota'
import { exigirChannelId } from '@/lib/canais/arquivos-do-canal'
import {
  excluirPerfilOperacionalFisicamente,
  lerPerfilParaEditar,
  salvarPerfilOperacional,
} from '@/lib/canais/perfil-operacional'

export const dynamic = 'force-dynamic'

export const GET = rota<'GET /api/canais-operacionais/<channelId>'>(
  async (_, { channelId }) => ({ ok: true, perfil: await lerPerfilParaEditar(exigirChannelId(channelId)) }),
  { dados: { ok: false } },
)

export const PATCH = rota<'PATCH /api/canais-operacionais/<channelId>'>(
  async (pedido, { channelId }) => {
    const id = exigirChannelId(channelId)
    const patch = await lerCorpoOuNulo(pedido)
    if (patch === null) throw new ErroApp(400, 'corpo inválido')
    return { ok: true, perfil: await salvarPerfilOperacional(id, patch as PatchPerfilCanal) }
  },
  { falha: 500, dados: { ok: false } },
)

export const DELETE = rota<'DELETE /api/canais-operacionais/<channelId>'>(
  async (_, { channelId }) => {
    await excluirPerfilOperacionalFisicamente(exigirChannelId(channelId))
    return { ok: true }
  },
  { dados: { ok: false } },
)
