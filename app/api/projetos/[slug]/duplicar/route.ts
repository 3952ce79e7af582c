import { rota } from '@/lib/base/rota'
import { duplicarProjeto } from '@/lib/storage/duplicar-projeto'

export const POST = rota<'POST /api/projetos/<slug>/duplicar'>(async (_, { slug }) => ({
  ok: true,
  ...(await duplicarProjeto(slug)),
}))
