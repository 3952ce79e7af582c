import { stat } from 'node:fs/promises'
import path from 'node:path'
import { dentroDaPasta } from '@/lib/base/pastas'
import { servirArquivo } from '@/lib/base/servir-arquivo'
import { carregarBibliotecaConfig } from './referencias'

const TIPOS: Record<string, string> = { '.mp4': 'video/mp4', '.mov': 'video/quicktime' }

/** A film of the references' folder, for the page's player. */
export async function assistirReferencia(pedido: Request): Promise<Response> {
  const recusar = (texto: string, status: number) => new Response(texto, { status })
  const caminho = new URL(pedido.url).searchParams.get('caminho')
  if (!caminho) return recusar("Parâmetro 'caminho' obrigatório", 400)
  const tipo = TIPOS[path.extname(caminho).toLowerCase()]
  if (!tipo) return recusar('Extensão de vídeo não suportada', 400)
  if (!dentroDaPasta((await carregarBibliotecaConfig()).pasta, caminho)) {
    return recusar('Caminho fora da pasta gerenciada de Referências', 400)
  }
  const estado = await stat(caminho).catch(() => null)
  if (!estado?.isFile()) return recusar('Vídeo não encontrado', 404)
  return servirArquivo(pedido, path.resolve(caminho), { tipo })
}
