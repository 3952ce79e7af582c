import path from 'node:path'
import { ErroApp } from '@/lib/base/erro-app'
import { servirArquivo } from '@/lib/base/servir-arquivo'
import { caminhoMarcaDaguaSeguro } from './marca-dagua'
import { caminhoSfxTecladoSeguro } from './sfx-teclado'

const TIPOS: Record<string, string> = {
  '.png': 'image/png',
  '.webp': 'image/webp',
  '.wav': 'audio/wav',
  '.ogg': 'audio/ogg',
  '.m4a': 'audio/mp4',
  '.aac': 'audio/mp4',
}

async function servir(pedido: Request, caminho: string | null, tipoPadrao: string, nenhum: string, sumiu: string) {
  if (!caminho) throw new ErroApp(404, nenhum)
  const tipo = TIPOS[path.extname(caminho).toLowerCase()] ?? tipoPadrao
  return servirArquivo(pedido, caminho, { tipo }).catch((erro) => {
    throw new ErroApp(404, sumiu, { cause: erro })
  })
}

export const servirMarcaDagua = async (pedido: Request, channelId: string): Promise<Response> =>
  servir(
    pedido,
    await caminhoMarcaDaguaSeguro(channelId),
    'image/png',
    "Nenhuma marca-d'água configurada para este canal.",
    "Arquivo de marca-d'água não encontrado em disco.",
  )

export const servirSfxTeclado = async (pedido: Request, channelId: string): Promise<Response> =>
  servir(
    pedido,
    await caminhoSfxTecladoSeguro(channelId),
    'audio/mpeg',
    'Nenhum SFX de teclado configurado para este canal.',
    'Arquivo de SFX de teclado não encontrado em disco.',
  )
