import { mensagemDe } from '@/lib/base/erro-app'
import { rota } from '@/lib/base/rota'
import { catalogoDeModelos } from '@/lib/imagens/catalogo-modelos'

export const dynamic = 'force-dynamic'

export const GET = rota<'GET /api/model-catalog/<provider>'>(async (pedido, { provider }) => {
  const { searchParams } = new URL(pedido.url)
  const modality = searchParams.get('modality')
  if ((provider !== 'openrouter' && provider !== 'together') || (modality !== 'text' && modality !== 'image')) {
    return Response.json({ error: 'Provider ou modalidade inválida' }, { status: 400 })
  }
  try {
    return await catalogoDeModelos(provider, modality, searchParams.get('refresh') === '1')
  } catch (erro) {
    return Response.json({ error: mensagemDe(erro) || 'Falha ao carregar catálogo' }, { status: 503 })
  }
})
