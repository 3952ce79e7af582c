import { mensagemDe } from '@/lib/base/erro-app'
import { lerCampos, rota } from '@/lib/base/rota'
import { readModelPreferences, salvarPreferenciaDoPedido } from '@/lib/ia-texto/preferencias'

export const dynamic = 'force-dynamic'

export const GET = rota<'GET /api/model-preferences'>(readModelPreferences)

export const PUT = rota<'PUT /api/model-preferences'>(async (pedido) => {
  try {
    return await salvarPreferenciaDoPedido(await lerCampos(pedido))
  } catch (erro) {
    return Response.json({ error: mensagemDe(erro) || 'Falha ao salvar preferência' }, { status: 400 })
  }
})
