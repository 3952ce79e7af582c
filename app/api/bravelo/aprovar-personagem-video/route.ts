import { lerCampos, rota } from '@/lib/base/rota'
import { aprovarPersonagemDoEpisodio } from '@/lib/bravelo/personagem/escolher-personagem'

export const POST = rota<'POST /api/bravelo/aprovar-personagem-video'>(
  async (pedido) => aprovarPersonagemDoEpisodio(await lerCampos(pedido)),
  { falha: 500 },
)
