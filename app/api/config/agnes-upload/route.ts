import { lerUpload, mudarUpload, removerUpload } from '@/lib/agnes/upload-temporario/rota'
import { lerCampos, rota } from '@/lib/base/rota'

export const dynamic = 'force-dynamic'

export const GET = rota<'GET /api/config/agnes-upload'>(async () => ({ ok: true, config: await lerUpload() }))

export const POST = rota<'POST /api/config/agnes-upload'>(async (pedido) => mudarUpload(await lerCampos(pedido)))

export const DELETE = rota<'DELETE /api/config/agnes-upload'>(async () => {
  await removerUpload()
  return { ok: true }
})
