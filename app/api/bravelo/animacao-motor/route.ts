import { lerCampos, rota } from '@/lib/base/rota'
import { consultarMotorAnimacaoBRV, escolherMotorAnimacaoBRV } from '@/lib/bravelo/animacao/plano-animacao'

export const GET = rota<'GET /api/bravelo/animacao-motor'>((pedido) =>
  consultarMotorAnimacaoBRV(new URL(pedido.url).searchParams.get('slug')),
)

export const POST = rota<'POST /api/bravelo/animacao-motor'>(async (pedido) =>
  escolherMotorAnimacaoBRV(await lerCampos(pedido)),
)
