import { rota } from '@/lib/base/rota'
import { listarImagens, salvarUploadImagem } from '@/lib/bibliotecas/marcas-dagua'

export const dynamic = 'force-dynamic'
export const maxDuration = 60

export const POST = rota<'POST /api/marca-dagua/imagens/upload'>(async (pedido) => {
  const enviada = await salvarUploadImagem(pedido)
  return { ok: true, ...enviada, ...(await listarImagens()) }
})
