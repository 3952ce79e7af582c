import { lerCorpo, rota } from '@/lib/base/rota'
import { listarChavesImagens } from '@/lib/imagens/arquivos'
import { receberImagens } from '@/lib/imagens/receber'
import { exigirSlug } from '@/lib/storage/pasta-projeto'

export const dynamic = 'force-dynamic'

export const GET = rota<'GET /api/projetos/<slug>/imagens'>(async (_, { slug }) => ({
  keys: await listarChavesImagens(slug),
}))

export const POST = rota<'POST /api/projetos/<slug>/imagens'>(async (pedido, { slug }) => {
  const { imagens, legendadas } = (await lerCorpo(pedido)) as { imagens: Record<string, unknown>; legendadas?: unknown }
  return receberImagens(exigirSlug(slug), imagens, legendadas === true)
})
