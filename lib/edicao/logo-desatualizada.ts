import type { SnapshotPerfilCanal } from '@/comum/canais/perfil-operacional'
import { sha256DoArquivo } from '@/lib/base/sha'
import { carregarChannelWatermarkProfile } from '@/lib/canais/marca-dagua'
import { carregarPerfilOperacional } from '@/lib/canais/perfil-operacional'

const CONSELHO = 'Use "Atualizar com os padrões atuais do canal" (ao lado da seleção de canal) pra aplicar.'

/** The first thing about the channel's logo that has changed since the project froze its copy, in words for the user. */
async function mudancaDaLogo({ profile, resolvedWatermarkAsset: imagem, snapshotCriadoEm }: SnapshotPerfilCanal) {
  const canal = profile.channelId
  const data = new Date(snapshotCriadoEm).toLocaleString('pt-BR')
  const atual = (await carregarPerfilOperacional(canal))?.branding
  if (!atual) return null

  const antes = profile.branding ?? {}
  if (!antes.openingLogoEnabled !== !atual.openingLogoEnabled) {
    return atual.openingLogoEnabled
      ? `A logo de abertura foi ATIVADA no canal "${canal}" depois que este projeto congelou sua configuração (${data}) — a prévia/vídeo deste projeto ainda usa a config antiga, sem a logo.`
      : `A logo de abertura foi DESATIVADA no canal "${canal}" depois que este projeto congelou sua configuração (${data}) — a prévia/vídeo deste projeto ainda pode mostrar a logo antiga.`
  }
  if (!atual.openingLogoEnabled) return null
  if (antes.openingLogoDurationMs !== atual.openingLogoDurationMs) {
    return `A duração da logo de abertura do canal "${canal}" mudou desde que este projeto congelou sua configuração (${data}): congelada em ${antes.openingLogoDurationMs}ms, atual ${atual.openingLogoDurationMs}ms.`
  }
  if (!imagem) return null
  const [{ assetHash }, hash] = await Promise.all([
    carregarChannelWatermarkProfile(canal),
    sha256DoArquivo(imagem).catch(() => null),
  ])
  return assetHash && hash && assetHash !== hash
    ? `A imagem da logo de abertura do canal "${canal}" foi trocada depois que este projeto congelou sua configuração (${data}) — a prévia/vídeo deste projeto ainda usa a imagem antiga.`
    : null
}

export async function detectarLogoDesatualizada(snapshot: SnapshotPerfilCanal): Promise<string | null> {
  const mudanca = await mudancaDaLogo(snapshot)
  return mudanca && `${mudanca} ${CONSELHO}`
}
