import { obterResumoCota, restaurarConfiguracaoCota, salvarConfiguracaoCota } from '@/lib/agnes/cota'
import { lerCampos, rota } from '@/lib/base/rota'

export const dynamic = 'force-dynamic'

export const GET = rota<'GET /api/config/agnes-cota'>(async () => ({ ok: true, ...(await obterResumoCota()) }))

export const PUT = rota<'PUT /api/config/agnes-cota'>(
  async (pedido) => {
    const { limiteDiarioSeg, videosPlanejados, confirmarValorAlto } = await lerCampos(pedido)
    const videos = videosPlanejados === undefined ? undefined : Number(videosPlanejados)
    return { ok: true, config: await salvarConfiguracaoCota(limiteDiarioSeg, videos, confirmarValorAlto === true) }
  },
  { falha: 400, dados: { ok: false } },
)

export const DELETE = rota<'DELETE /api/config/agnes-cota'>(async () => ({
  ok: true,
  config: await restaurarConfiguracaoCota(),
}))
