import { lerCampos, rota } from '@/lib/base/rota'
import { estadoMotorImagens, executarAcaoNoProjeto } from '@/lib/imagens/motor-do-projeto'

export const dynamic = 'force-dynamic'

export const GET = rota<'GET /api/projetos/<slug>/imagens/motor'>((_, { slug }) => estadoMotorImagens(slug))

export const POST = rota<'POST /api/projetos/<slug>/imagens/motor'>(async (pedido, { slug }) =>
  executarAcaoNoProjeto(slug, await lerCampos(pedido)),
)
