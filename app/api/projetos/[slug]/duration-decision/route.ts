import { lerCorpoOuNulo, rota } from '@/lib/base/rota'
import { decidirDuracao } from '@/lib/narracao/decisao-duracao'

export const POST = rota<'POST /api/projetos/<slug>/duration-decision'>(
  async (pedido, { slug }) => decidirDuracao(slug, await lerCorpoOuNulo(pedido)),
  { dados: { ok: false } },
)
