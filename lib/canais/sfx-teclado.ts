import path from 'node:path'
import type { ChannelKeyboardSfxProfile } from '@/comum/canais/perfil-operacional'
import { limparChannelId } from '@/comum/texto'
import { ErroApp, mensagemDe } from '@/lib/base/erro-app'
import { atualizarJson, lerJsonSeguro } from '@/lib/base/json'
import type { ArquivoRecebido } from '@/lib/base/multipart'
import { ultimoComponente } from '@/lib/base/pastas'
import { validarArquivoAudio } from '@/lib/ffmpeg/sondas'
import { diretorioDadosApp } from '@/lib/storage/paths'
import {
  caminhoSeguro,
  guardarPeloConteudo,
  naFilaDoCanal,
  pastaBrandingCanal,
  removerAntigo,
} from './arquivos-do-canal'

export const TAMANHO_MAXIMO_SFX_TECLADO_BYTES = 20 * 2 ** 20

const pastaDoTeclado = (channelId: string) => path.join(pastaBrandingCanal(channelId), 'teclado')

const arquivoDoPerfil = (channelId: string) =>
  path.join(diretorioDadosApp(), `channel-keyboard-sfx-${limparChannelId(channelId)}.json`)

const semSom = (channelId: string): ChannelKeyboardSfxProfile => ({
  channelId,
  assetPath: null,
  originalFilename: null,
  updatedAt: null,
})

/** The typing sound of a channel; without one all its fields are null. */
export const carregarChannelKeyboardSfxProfile = (channelId: string): Promise<ChannelKeyboardSfxProfile> =>
  lerJsonSeguro(arquivoDoPerfil(channelId), semSom(channelId))

/** Stores a record and deletes the sound that only the one before named. */
async function trocarPerfil(channelId: string, perfil: ChannelKeyboardSfxProfile): Promise<ChannelKeyboardSfxProfile> {
  let antigo: string | null = null
  await atualizarJson(arquivoDoPerfil(channelId), semSom(channelId), (antes) => {
    antigo = antes.assetPath
    return perfil
  })
  await removerAntigo(pastaDoTeclado(channelId), antigo, perfil.assetPath)
  return perfil
}

/** Gives the channel an uploaded sound, in the place of the one before. */
export async function salvarSfxTecladoCanal(
  channelId: string,
  { caminho, nome }: ArquivoRecebido,
): Promise<ChannelKeyboardSfxProfile> {
  const originalFilename = ultimoComponente(nome || 'sfx-teclado')
  const extensao = path.extname(originalFilename).toLowerCase() || '.mp3'
  const som = await validarArquivoAudio(caminho, extensao)
  if (!som.valido) throw new ErroApp(400, som.erro)
  return naFilaDoCanal(channelId, async () => {
    const guardado = await guardarPeloConteudo(caminho, pastaDoTeclado(channelId), 'sfx-teclado', extensao).catch(
      (erro) => {
        throw new ErroApp(400, `Falha ao salvar o áudio: ${mensagemDe(erro)}`, { cause: erro })
      },
    )
    return trocarPerfil(channelId, {
      channelId,
      assetPath: guardado.caminho,
      originalFilename: originalFilename.slice(0, 200),
      updatedAt: new Date().toISOString(),
    })
  })
}

export async function removerSfxTecladoCanal(channelId: string): Promise<void> {
  await naFilaDoCanal(channelId, () => trocarPerfil(channelId, semSom(channelId)))
}

/** The channel's sound, when it has one in its own folder. */
export async function caminhoSfxTecladoSeguro(channelId: string): Promise<string | null> {
  const { assetPath } = await carregarChannelKeyboardSfxProfile(channelId)
  return caminhoSeguro(pastaDoTeclado(channelId), assetPath)
}
