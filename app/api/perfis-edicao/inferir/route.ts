import { lerCampos, rota } from '@/lib/base/rota'
import { inferirDosVideos } from '@/lib/edicao/perfis'

export const dynamic = 'force-dynamic'
export const maxDuration = 300

export const POST = rota<'POST /api/perfis-edicao/inferir'>(async (pedido) => inferirDosVideos(await lerCampos(pedido)))
