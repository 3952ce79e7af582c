import { lerCampos, rota } from '@/lib/base/rota'
import { testarConexao } from '@/lib/conexoes/testar-conexao'

export const POST = rota<'POST /api/config/chaves/testar'>(async (pedido) => ({
  ok: true,
  resultado: await testarConexao((await lerCampos(pedido)).provedor),
}))
