import { rota } from '@/lib/base/rota'
import { progressoDaNarracao, sinalizarCancelamento } from '@/lib/narracao/azure-narracao-job'

export const dynamic = 'force-dynamic'

export const GET = rota<'GET /api/azure-speech/narracao-longa/progresso/<jobId>'>(
  (_, { jobId }) => progressoDaNarracao(jobId) ?? Response.json({ status: 'nao_encontrado' }, { status: 404 }),
)

export const DELETE = rota<'DELETE /api/azure-speech/narracao-longa/progresso/<jobId>'>((_, { jobId }) => {
  sinalizarCancelamento(jobId)
  return { ok: true }
})
