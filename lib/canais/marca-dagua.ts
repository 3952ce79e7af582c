import path from 'node:path'
import type { ChannelWatermarkProfile } from '@/comum/canais/perfil-operacional'
import { ehPosicaoMarcaDagua } from '@/comum/edicao'
import { numerosNaFaixa } from '@/comum/numeros'
import { limparChannelId } from '@/comum/texto'
import { ErroApp, mensagemDe } from '@/lib/base/erro-app'
import { atualizarJson, lerJsonSeguro } from '@/lib/base/json'
import type { ArquivoRecebido } from '@/lib/base/multipart'
import { ultimoComponente } from '@/lib/base/pastas'
import { diretorioDadosApp } from '@/lib/storage/paths'
import {
  caminhoSeguro,
  guardarPeloConteudo,
  naFilaDoCanal,
  pastaBrandingCanal,
  removerAntigo,
} from './arquivos-do-canal'
import { validarUploadMarcaDagua } from './validar-imagem'

const PADRAO: Omit<ChannelWatermarkProfile, 'channelId'> = {
  enabled: false,
  assetPath: null,
  assetHash: null,
  originalFilename: null,
  widthPercent: 4,
  opacity: 30,
  position: 'inferior-direita',
  marginX: 2,
  marginY: 2,
  updatedAt: null,
}

const arquivoDoPerfil = (channelId: string) =>
  path.join(diretorioDadosApp(), `channel-watermark-profile-${limparChannelId(channelId)}.json`)

type Guardado = Partial<ChannelWatermarkProfile>

const completar = (channelId: string, guardado: Guardado): ChannelWatermarkProfile => ({
  ...PADRAO,
  ...guardado,
  channelId: limparChannelId(channelId),
})

/** The image of a channel and the settings chosen beside it; a channel without any reads as the defaults. */
export const carregarChannelWatermarkProfile = async (channelId: string): Promise<ChannelWatermarkProfile> =>
  completar(channelId, await lerJsonSeguro<Guardado>(arquivoDoPerfil(channelId), {}))

/** Changes the record and gives it, before and after. */
async function alterar(channelId: string, fn: (perfil: ChannelWatermarkProfile) => Guardado) {
  let antes = completar(channelId, {})
  const depois = await atualizarJson<Guardado>(arquivoDoPerfil(channelId), {}, (guardado) => {
    antes = completar(channelId, guardado)
    return { ...antes, ...fn(antes), updatedAt: new Date().toISOString() }
  })
  return { antes, depois: completar(channelId, depois) }
}

/** Gives the channel an uploaded image, in the place of the one before, and switches it on. */
export async function salvarMarcaDaguaCanal(
  channelId: string,
  { caminho, nome }: ArquivoRecebido,
): Promise<{ perfil: ChannelWatermarkProfile; aviso?: string }> {
  const { formato, aviso } = await validarUploadMarcaDagua(caminho)
  const pasta = pastaBrandingCanal(channelId)
  return naFilaDoCanal(channelId, async () => {
    const imagem = await guardarPeloConteudo(caminho, pasta, 'marca-dagua', `.${formato}`).catch((erro) => {
      throw new ErroApp(400, `Falha ao salvar a imagem: ${mensagemDe(erro)}`, { cause: erro })
    })
    const { antes, depois } = await alterar(channelId, () => ({
      enabled: true,
      assetPath: imagem.caminho,
      assetHash: imagem.hash,
      originalFilename: ultimoComponente(nome || 'marca-dagua').slice(0, 200),
    }))
    await removerAntigo(pasta, antes.assetPath, imagem.caminho)
    return { perfil: depois, ...(aviso && { aviso }) }
  })
}

/** Takes what a request may set; a value that cannot be one leaves the stored one. */
async function atualizarConfig(channelId: string, pedido: Record<string, unknown>): Promise<ChannelWatermarkProfile> {
  const { depois } = await alterar(channelId, (perfil) => ({
    enabled: pedido.enabled === undefined ? perfil.enabled : pedido.enabled === true && perfil.assetPath !== null,
    position: ehPosicaoMarcaDagua(pedido.position) ? pedido.position : perfil.position,
    ...numerosNaFaixa(pedido, {
      widthPercent: { min: 1, max: 50, padrao: perfil.widthPercent },
      opacity: { min: 0, max: 100, padrao: perfil.opacity },
      marginX: { min: 0, max: 50, padrao: perfil.marginX },
      marginY: { min: 0, max: 50, padrao: perfil.marginY },
    }),
  }))
  return depois
}

/** The recommended settings; the image stays. */
async function restaurarConfigRecomendada(channelId: string): Promise<ChannelWatermarkProfile> {
  const { depois } = await alterar(channelId, ({ assetPath, assetHash, originalFilename }) => ({
    ...PADRAO,
    assetPath,
    assetHash,
    originalFilename,
    enabled: assetPath !== null,
  }))
  return depois
}

/** Takes the channel's image away; the other settings stay. */
export const removerMarcaDaguaCanal = (channelId: string): Promise<ChannelWatermarkProfile> =>
  naFilaDoCanal(channelId, async () => {
    const { antes, depois } = await alterar(channelId, () => ({
      enabled: false,
      assetPath: null,
      assetHash: null,
      originalFilename: null,
    }))
    await removerAntigo(pastaBrandingCanal(channelId), antes.assetPath)
    return depois
  })

/** What the channel editor asks: to remove the image, to restore the settings, or to change them. */
export function aplicarPedidoMarcaDagua(channelId: string, pedido: Record<string, unknown>) {
  if (pedido.action === 'remover') return removerMarcaDaguaCanal(channelId)
  if (pedido.action === 'restaurar') return restaurarConfigRecomendada(channelId)
  return atualizarConfig(channelId, pedido)
}

/** The channel's image, when it has one in its own folder. */
export async function caminhoMarcaDaguaSeguro(channelId: string): Promise<string | null> {
  const { assetPath } = await carregarChannelWatermarkProfile(channelId)
  return caminhoSeguro(pastaBrandingCanal(channelId), assetPath)
}
