import { open } from 'node:fs/promises'
import path from 'node:path'
import type { AudioMetaBRV } from '@/comum/bravelo'
import { ErroApp } from '@/lib/base/erro-app'
import { ultimoComponente } from '@/lib/base/pastas'
import { servirArquivo } from '@/lib/base/servir-arquivo'
import { pastaBaseBRV } from '@/lib/storage/pasta-episodio'
import { acharArquivo, exigirRegistro } from './arquivos'
import { episodioPedido } from './episodio-pedido'

/** A narration by Azure is WAV, whatever its file is called. */
async function tipoDoSom(arquivo: string): Promise<string> {
  const aberto = await open(arquivo)
  const { buffer } = await aberto.read(Buffer.alloc(4), 0, 4, 0).finally(() => aberto.close())
  return buffer.toString('latin1') === 'RIFF' ? 'audio/wav' : 'audio/mpeg'
}

/** The sound of an episode's narration, for players. */
export async function servirNarracaoBRV(pedido: Request, nome: string): Promise<Response> {
  try {
    const { pasta } = episodioPedido(nome)
    const { audioPath } = await exigirRegistro<AudioMetaBRV>(pasta, 'audio_meta.json')
    const arquivo = acharArquivo(audioPath, pasta)
    return await servirArquivo(pedido, arquivo, { tipo: await tipoDoSom(arquivo) })
  } catch (cause) {
    throw new ErroApp(404, 'Áudio não encontrado. Gere o áudio primeiro.', { cause })
  }
}

export async function servirImagemBRV(pedido: Request, nome: string, arquivo: string): Promise<Response> {
  try {
    const imagem = path.join(episodioPedido(nome).pasta, 'imagens', ultimoComponente(arquivo))
    return await servirArquivo(pedido, imagem, { tipo: /\.png$/i.test(imagem) ? 'image/png' : 'image/jpeg' })
  } catch {
    return new Response('Imagem não encontrada', { status: 404 })
  }
}

/** The archive that an earlier version made of an episode. */
export async function baixarEpisodioBRV(pedido: Request, slug: string): Promise<Response> {
  try {
    const zip = path.join(pastaBaseBRV(slug), 'bravelo', 'episodio.zip')
    const nome = encodeURIComponent(ultimoComponente(slug))
    const cabecalhos = { 'Content-Disposition': `attachment; filename="${nome}.zip"` }
    return await servirArquivo(pedido, zip, { tipo: 'application/zip', cabecalhos })
  } catch (cause) {
    throw new ErroApp(404, 'Arquivo não encontrado', { cause })
  }
}
