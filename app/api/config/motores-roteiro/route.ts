import { rota } from '@/lib/base/rota'
import { motoresConfigurados } from '@/lib/ia-texto/motores'

export const dynamic = 'force-dynamic'

export const GET = rota<'GET /api/config/motores-roteiro'>(async () => ({
  ok: true,
  motores: await motoresConfigurados(),
}))
