import { servirArquivo } from '@/lib/base/servir-arquivo'
import { resolverAudioPath } from './qv-audio-pipeline'

/** The sound of a project's narration, for players. */
export async function servirNarracao(pedido: Request, slugPedido: string): Promise<Response> {
  const slug = slugPedido.replace(/[^\w-]/g, '')
  if (!slug) return new Response('slug inválido', { status: 400 })
  try {
    const arquivo = await resolverAudioPath(slug)
    return await servirArquivo(pedido, arquivo, { tipo: /\.wav$/i.test(arquivo) ? 'audio/wav' : 'audio/mpeg' })
  } catch {
    return new Response('Áudio não encontrado', { status: 404 })
  }
}
