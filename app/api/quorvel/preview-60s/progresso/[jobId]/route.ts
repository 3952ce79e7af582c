import { rota } from '@/lib/base/rota'
import { responderJobPreview60s } from '@/lib/filme/preview-jobs'

export const dynamic = 'force-dynamic'

export const GET = rota<'GET /api/quorvel/preview-60s/progresso/<jobId>'>((_, { jobId }) =>
  responderJobPreview60s(jobId),
)
