import { lerCampos, rota } from '@/lib/base/rota'
import { sortearPersonagemDoEpisodio } from '@/lib/bravelo/personagem/escolher-personagem'

export const POST = rota<'POST /api/bravelo/sortear-personagem-video'>(
  async (pedido) => sortearPersonagemDoEpisodio((await lerCampos(pedido)).slug),
  { falha: 500 },
)
