import { rota } from '@/lib/base/rota'
import { listarCanaisAtivos } from '@/lib/canais/perfil-operacional'

export const dynamic = 'force-dynamic'

export const GET = rota<'GET /api/finalizar-video/canais'>(async () => ({
  ok: true,
  canais: await listarCanaisAtivos(),
}))
