import { lerCampos, rota } from '@/lib/base/rota'
import { lerMotorImagens, mudarMotorImagens } from '@/lib/bravelo/imagens/motor-imagens'

export const dynamic = 'force-dynamic'

export const GET = rota<'GET /api/bravelo/imagens-motor'>((pedido) =>
  lerMotorImagens(new URL(pedido.url).searchParams.get('slug')),
)

export const POST = rota<'POST /api/bravelo/imagens-motor'>(async (pedido) =>
  mudarMotorImagens(await lerCampos(pedido)),
)
