import { comoRegistro } from '@/comum/registro'
import { lerCorpo, rota } from '@/lib/base/rota'
import { consultarAnimacaoBRV, iniciarAnimacaoBRV } from '@/lib/bravelo/animacao/job-animacao'

export const maxDuration = 600

export const POST = rota<'POST /api/bravelo/animar-cenas-video'>(async (pedido) =>
  Response.json(await iniciarAnimacaoBRV(comoRegistro(await lerCorpo(pedido))), { status: 202 }),
)

export const GET = rota<'GET /api/bravelo/animar-cenas-video'>((pedido) =>
  consultarAnimacaoBRV(new URL(pedido.url).searchParams.get('slug')),
)
