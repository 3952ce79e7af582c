import { rota } from '@/lib/base/rota'
import { situacaoDoVideoFinal } from '@/lib/filme/video-final'

export const dynamic = 'force-dynamic'

export const GET = rota<'GET /api/projetos/<slug>/video-final'>((_, { slug }) => situacaoDoVideoFinal(slug))
