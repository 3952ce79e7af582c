import { aparar } from '@/comum/texto'
import { lerCampos, rota } from '@/lib/base/rota'
import { abrirBibliotecaEdicao, renovarBibliotecaEdicao } from '@/lib/bibliotecas/indice-edicao'

export const dynamic = 'force-dynamic'
export const maxDuration = 300

export const GET = rota<'GET /api/biblioteca-edicao'>(abrirBibliotecaEdicao)

export const POST = rota<'POST /api/biblioteca-edicao'>(
  async (pedido) => ({ ok: true, indice: await renovarBibliotecaEdicao(aparar((await lerCampos(pedido)).pasta)) }),
  { falha: 400 },
)
