import { ErroApp } from '@/lib/base/erro-app'
import { rota } from '@/lib/base/rota'
import { lerManifestoComparativo } from '@/lib/imagens/model-comparison'

export const dynamic = 'force-dynamic'

export const GET = rota<'GET /api/model-comparison/packs/<slug>'>(async (_, { slug }) => {
  const manifesto = await lerManifestoComparativo(slug).catch((cause) => {
    throw new ErroApp(404, 'Pack comparativo não encontrado.', { cause })
  })
  return Response.json(manifesto, { headers: { 'Cache-Control': 'no-store' } })
})
