import { ehErroApp } from '@/lib/base/erro-app'
import { lerCorpo, rota } from '@/lib/base/rota'
import { salvarRoteiro } from '@/lib/roteiro/salvar-roteiro'

export const POST = rota<'POST /api/salvar-roteiro'>(async (pedido) => {
  try {
    return { ok: true, caminho: await salvarRoteiro((await lerCorpo(pedido)) as Record<string, unknown>) }
  } catch (erro) {
    if (ehErroApp(erro)) throw erro
    console.error('[salvar-roteiro]', erro)
    return Response.json({ erro: 'Erro ao salvar.' }, { status: 500 })
  }
})
