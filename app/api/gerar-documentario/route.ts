import { lerCorpo, rota } from '@/lib/base/rota'
import { responderDocumentario } from '@/lib/roteiro/gerarRoteiro/documentario'

export const POST = rota<'POST /api/gerar-documentario'>(async (pedido) =>
  responderDocumentario(await lerCorpo(pedido)),
)
