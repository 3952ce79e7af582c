import { lerCampos, rota } from '@/lib/base/rota'
import { estadoMotorImagens, executarAcaoMotor } from '@/lib/imagens/acoes-motor'

export const dynamic = 'force-dynamic'

export const GET = rota<'GET /api/projetos/<slug>/imagens/motor'>((_, { slug }) => estadoMotorImagens(slug))

export const POST = rota<'POST /api/projetos/<slug>/imagens/motor'>(async (pedido, { slug }) =>
  executarAcaoMotor(slug, await lerCampos(pedido)),
)
