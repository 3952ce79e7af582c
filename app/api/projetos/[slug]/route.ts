import { ErroApp } from '@/lib/base/erro-app'
import { lerCorpo, rota } from '@/lib/base/rota'
import { excluirProjetoComLote } from '@/lib/hibrido/lote'
import { settleScenes } from '@/lib/scenes/switch-scenes'
import { situacaoDasTarefas } from '@/lib/storage/falas-encomendadas'
import { carregarProjeto, renomearProjeto } from '@/lib/storage/projetos'

export const dynamic = 'force-dynamic'

export const GET = rota<'GET /api/projetos/<slug>'>(async (_, { slug }) => {
  await settleScenes(slug)
  const projeto = await carregarProjeto(slug)
  if (!projeto) throw new ErroApp(404, 'Projeto não encontrado.')
  return { projeto, tarefas: await situacaoDasTarefas(slug) }
})

export const PATCH = rota<'PATCH /api/projetos/<slug>'>(async (pedido, { slug }) => {
  const { nome } = (await lerCorpo(pedido)) as Record<string, unknown>
  if (typeof nome !== 'string' || !nome.trim()) throw new ErroApp(400, 'Nome inválido.')
  await renomearProjeto(slug, nome)
  return { ok: true }
})

export const DELETE = rota<'DELETE /api/projetos/<slug>'>(async (_, { slug }) => {
  await excluirProjetoComLote(slug)
  return { ok: true }
})
