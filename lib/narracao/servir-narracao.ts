import { ehErroApp } from '@/lib/base/erro-app'
import { servirArquivo } from '@/lib/base/servir-arquivo'
import { limparSlug } from '@/lib/storage/pasta-projeto'
import { resolverAudioPath } from './qv-audio-pipeline'

/** The sound of a project's narration, for players. */
export async function servirNarracao(pedido: Request, slugPedido: string): Promise<Response> {
  try {
    const arquivo = await resolverAudioPath(limparSlug(slugPedido))
    return await servirArquivo(pedido, arquivo, { tipo: /\.wav$/i.test(arquivo) ? 'audio/wav' : 'audio/mpeg' })
  } catch (erro) {
    if (ehErroApp(erro)) return new Response(erro.message, { status: erro.status })
    return new Response('Áudio não encontrado', { status: 404 })
  }
}
