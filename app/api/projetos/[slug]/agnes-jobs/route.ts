import { resumirJobs } from '@/lib/animacao/agnes-jobs'
import { rota } from '@/lib/base/rota'

export const dynamic = 'force-dynamic'

export const GET = rota<'GET /api/projetos/<slug>/agnes-jobs'>((_, { slug }) => resumirJobs(slug))
