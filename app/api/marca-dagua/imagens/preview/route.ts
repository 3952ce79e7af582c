import { rota } from '@/lib/base/rota'
import { verMarcaDagua } from '@/lib/edicao/imagens'

export const dynamic = 'force-dynamic'

export const GET = rota<'GET /api/marca-dagua/imagens/preview'>(verMarcaDagua)
