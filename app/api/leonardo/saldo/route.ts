import { rota } from '@/lib/base/rota'
import { buscarSaldoLeonardo } from '@/lib/imagens/leonardo'

export const dynamic = 'force-dynamic'

export const GET = rota<'GET /api/leonardo/saldo'>(() => buscarSaldoLeonardo(), { falha: 500 })
