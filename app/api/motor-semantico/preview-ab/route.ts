import { rota } from '@/lib/base/rota'
import { recusarPreviaAB } from '@/lib/filme/preview-jobs'

export const POST = rota<'POST /api/motor-semantico/preview-ab'>(() =>
  recusarPreviaAB('o motor semântico visual agora é aplicado'),
)
