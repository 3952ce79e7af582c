import { servirImagemComparativa } from '@/lib/imagens/model-comparison'

export const dynamic = 'force-dynamic'

export async function GET(pedido: Request, contexto: { params: Promise<{ slug: string; asset: string[] }> }) {
  const { slug, asset } = await contexto.params
  return servirImagemComparativa(pedido, slug, asset).catch(
    () => new Response('Imagem comparativa não encontrada.', { status: 404 }),
  )
}
