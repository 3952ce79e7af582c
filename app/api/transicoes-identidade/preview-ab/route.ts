import { rota } from '@/lib/base/rota'
import { recusarPreviaAB } from '@/lib/filme/preview-jobs'

export const POST = rota<'POST /api/transicoes-identidade/preview-ab'>(() =>
  recusarPreviaAB('transições de identidade agora são aplicadas'),
)
