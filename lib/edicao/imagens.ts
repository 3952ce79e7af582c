import path from 'node:path'
import { ErroApp } from '@/lib/base/erro-app'
import { type ArquivoRecebido, comArquivoEnviado, RECUSAS_BREVES } from '@/lib/base/multipart'
import { servirArquivo } from '@/lib/base/servir-arquivo'
import { servirImagem } from '@/lib/bibliotecas/marcas-dagua'
import { guardarPeloConteudo } from '@/lib/canais/arquivos-do-canal'
import { TAMANHO_MAXIMO_BYTES, validarUploadMarcaDagua } from '@/lib/canais/validar-imagem'
import { slugDoPedido } from '@/lib/storage/pasta-projeto'
import { pastaDasLogos, resolvedEditingConfig } from './resolver'

const TIPOS: Record<string, string> = { '.png': 'image/png', '.webp': 'image/webp' }

/** An image that the settings name. They may name any file of the disk: nothing but images is shown. */
async function servirDosAjustes(pedido: Request, imagem: string): Promise<Response | null> {
  const tipo = TIPOS[path.extname(imagem).toLowerCase()]
  return tipo ? servirArquivo(pedido, imagem, { tipo }).catch(() => null) : null
}

/** An image of the library, or the one that a project's video is marked with. */
export async function verMarcaDagua(pedido: Request): Promise<Response> {
  const slug = new URL(pedido.url).searchParams.get('slug')
  if (!slug) return servirImagem(pedido)
  const { arquivo } = (await resolvedEditingConfig(slugDoPedido(slug))).marcaDagua
  const resposta = arquivo && (await servirDosAjustes(pedido, arquivo))
  return resposta || new Response('Imagem não encontrada', { status: 404 })
}

/** The logo that a project's video shows, whether it is switched on or not. */
export async function verLogo(pedido: Request, slug: string): Promise<Response> {
  const recusar = (mensagem: string) => new ErroApp(404, mensagem, { dados: { ok: false } })
  const { arquivo } = (await resolvedEditingConfig(slugDoPedido(slug))).assinatura
  if (!arquivo) throw recusar('Nenhuma logo resolvida para este projeto.')
  const resposta = await servirDosAjustes(pedido, arquivo)
  if (!resposta) throw recusar('Arquivo da logo não encontrado em disco.')
  return resposta
}

/** Keeps an uploaded logo in the project; its settings decide whether the video shows it. */
export function receberLogo(pedido: Request, slug: string): Promise<{ ok: true; caminho: string; aviso?: string }> {
  const guardar = async ({ caminho: enviada }: ArquivoRecebido) => {
    const { formato, aviso } = await validarUploadMarcaDagua(enviada)
    const pasta = pastaDasLogos(slugDoPedido(slug))
    const { caminho } = await guardarPeloConteudo(enviada, pasta, 'logo', `.${formato}`).catch((cause) => {
      throw new ErroApp(500, 'Falha ao salvar a imagem no projeto.', { cause })
    })
    return { ok: true as const, caminho, ...(aviso && { aviso }) }
  }
  return comArquivoEnviado(pedido, TAMANHO_MAXIMO_BYTES, guardar, { recusas: RECUSAS_BREVES })
}
