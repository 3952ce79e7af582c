import { stat } from 'node:fs/promises'
import path from 'node:path'
import { servirArquivo } from '@/lib/base/servir-arquivo'

const TIPOS: Record<string, string> = {
  '.mp3': 'audio/mpeg',
  '.wav': 'audio/wav',
  '.m4a': 'audio/mp4',
  '.aac': 'audio/aac',
  '.ogg': 'audio/ogg',
}

/** A sound from anywhere on the disk, for the page's player. */
export async function ouvirMusica(pedido: Request): Promise<Response> {
  const caminho = new URL(pedido.url).searchParams.get('caminho')
  if (!caminho) return new Response("Parâmetro 'caminho' obrigatório", { status: 400 })
  const tipo = TIPOS[path.extname(caminho).toLowerCase()]
  if (!tipo) return new Response('Extensão de áudio não suportada', { status: 400 })
  const estado = await stat(caminho).catch(() => null)
  if (!estado?.isFile()) return new Response('Arquivo de música não encontrado', { status: 404 })
  return servirArquivo(pedido, caminho, { tipo })
}
