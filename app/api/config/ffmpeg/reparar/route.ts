import { rota } from '@/lib/base/rota'
import { repararFfmpeg } from '@/lib/ffmpeg/reparar'

export const dynamic = 'force-dynamic'

export const POST = rota<'POST /api/config/ffmpeg/reparar'>(repararFfmpeg, { falha: 502, dados: { ok: false } })
