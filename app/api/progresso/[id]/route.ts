import { rota } from '@/lib/base/rota'
import { cancelarJob, progressoDoJob } from '@/lib/storage/jobs'

export const dynamic = 'force-dynamic'

export const GET = rota<'GET /api/progresso/<id>'>(
  (_, { id }) => progressoDoJob(id) ?? Response.json({ status: 'nao_encontrado' }, { status: 404 }),
)

export const DELETE = rota<'DELETE /api/progresso/<id>'>((_, { id }) => {
  cancelarJob(id)
  return { ok: true }
})
