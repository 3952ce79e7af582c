import { lerCampos, rota } from '@/lib/base/rota'
import { refazerImagemBRV } from '@/lib/bravelo/imagens/refazer-imagem'

export const maxDuration = 120

export const POST = rota<'POST /api/bravelo/regenerar-imagem-cena'>(
  async (pedido) => refazerImagemBRV(await lerCampos(pedido)),
  { falha: 500 },
)
