import { rota } from '@/lib/base/rota'
import { manifestoDoProjeto } from '@/lib/imagens/arquivos'

export const dynamic = 'force-dynamic'

export const GET = rota<'GET /api/projetos/<slug>/imagens/manifesto'>((_, { slug }) => manifestoDoProjeto(slug))
