import { carregarEstadoProducao, escolherModoAnimacao } from '@/lib/animacao/estado-producao'
import { lerCampos, rota } from '@/lib/base/rota'
import { projetoDoEndereco } from '@/lib/storage/pasta-projeto'

export const dynamic = 'force-dynamic'

export const GET = rota<'GET /api/projetos/<slug>/agnes-producao'>(async (_, { slug }) => ({
  ok: true,
  estado: await carregarEstadoProducao(projetoDoEndereco(slug)),
}))

export const PATCH = rota<'PATCH /api/projetos/<slug>/agnes-producao'>(async (pedido, { slug }) => {
  const { modoAnimacao } = await lerCampos(pedido)
  return { ok: true, estado: await escolherModoAnimacao(projetoDoEndereco(slug), modoAnimacao) }
})
