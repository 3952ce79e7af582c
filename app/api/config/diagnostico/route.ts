import { rota } from '@/lib/base/rota'
import { diagnosticar } from '@/lib/ffmpeg/diagnostico'

export const dynamic = 'force-dynamic'

export const GET = rota<'GET /api/config/diagnostico'>(diagnosticar)
