import type { PatchPerfilCanal, SnapshotPerfilCanal } from '@/comum/canais/perfil-operacional'
import type { ConfigEdicaoResolvida, PatchEdicao } from '@/comum/edicao'
import { arquivoDoSnapshot } from '@/lib/canais/canal-do-projeto'
import { carregarChannelWatermarkProfile } from '@/lib/canais/marca-dagua'
import { carregarPerfilOperacional } from '@/lib/canais/perfil-operacional'
import { carregarChannelKeyboardSfxProfile } from '@/lib/canais/sfx-teclado'
import { detectarLogoDesatualizada } from './logo-desatualizada'

/** What a channel adds to the settings of its projects. */
type CamadaCanal = { secoes: PatchEdicao } & Pick<
  ConfigEdicaoResolvida,
  'arquivoTecladoCanal' | 'origemPerfilCanal' | 'avisoLogoDesatualizadaNoSnapshot'
>

const SEM_CANAL: CamadaCanal = {
  secoes: {},
  arquivoTecladoCanal: null,
  origemPerfilCanal: 'nenhum',
  avisoLogoDesatualizadaNoSnapshot: null,
}

function musicaDoCanal(music: NonNullable<PatchPerfilCanal['music']>): PatchEdicao['musica'] {
  if (music.mode === 'sem-musica') return { modo: 'desligada' }
  if (music.mode !== 'automatica') return {}
  return {
    modo: 'automatica',
    ...(music.duckingEnabled !== undefined && { modoMixagem: music.duckingEnabled ? 'ducking' : 'constante' }),
    volume: music.volume,
    duckingIntensidade: music.duckingIntensidade,
    duckingAttackMs: music.attackMs,
    duckingReleaseMs: music.releaseMs,
    loopEnabled: music.loopEnabled,
  }
}

/**
 * A channel's profile in the terms of the editing settings; its image serves as watermark and as logo of the opening.
 * What an old profile lacks adds no key, since an undefined one would erase the value of the layer below.
 */
export function montarPatchEdicaoCanal(
  { branding = {}, editing = {}, music = {} }: PatchPerfilCanal,
  imagem: string | null,
): PatchEdicao {
  const secoes: PatchEdicao = {
    abertura: { ativada: editing.aberturaAtivada },
    assinatura: {
      ativada: branding.openingLogoEnabled,
      ...(branding.openingLogoEnabled !== undefined && { arquivo: branding.openingLogoEnabled ? imagem : null }),
      duracaoLogoMs: branding.openingLogoDurationMs,
    },
    legenda: { estilo: editing.legendaEstilo },
    marcaDagua: {
      ativado: branding.watermarkEnabled,
      ...(branding.watermarkEnabled && {
        arquivo: imagem,
        posicao: branding.watermarkPosition,
        opacidade: branding.watermarkOpacity,
        tamanho: branding.watermarkScale,
      }),
    },
    musica: musicaDoCanal(music),
    sfx: { ativado: editing.sfxAtivado, intensidade: editing.sfxIntensidade },
    transicoes: { modo: editing.transicoesModo },
  }
  for (const secao of Object.values(secoes) as Record<string, unknown>[]) {
    for (const campo of Object.keys(secao)) if (secao[campo] === undefined) delete secao[campo]
  }
  return secoes
}

async function doSnapshot(slug: string, snapshot: SnapshotPerfilCanal): Promise<CamadaCanal> {
  const imagem = arquivoDoSnapshot(slug, snapshot.resolvedWatermarkAsset)
  const teclado = arquivoDoSnapshot(slug, snapshot.resolvedKeyboardSfxAsset)
  return {
    secoes: montarPatchEdicaoCanal(snapshot.profile, imagem),
    arquivoTecladoCanal: snapshot.profile.branding?.keyboardSfxEnabled ? teclado : null,
    origemPerfilCanal: 'snapshot',
    avisoLogoDesatualizadaNoSnapshot: await detectarLogoDesatualizada({ ...snapshot, resolvedWatermarkAsset: imagem }),
  }
}

async function doCanal(channelId: string): Promise<CamadaCanal> {
  const [perfil, imagem, teclado] = await Promise.all([
    carregarPerfilOperacional(channelId),
    carregarChannelWatermarkProfile(channelId),
    carregarChannelKeyboardSfxProfile(channelId),
  ])
  if (!perfil) return SEM_CANAL
  return {
    secoes: montarPatchEdicaoCanal(perfil, imagem.assetPath),
    arquivoTecladoCanal: perfil.branding?.keyboardSfxEnabled ? teclado.assetPath : null,
    origemPerfilCanal: 'ao-vivo',
    avisoLogoDesatualizadaNoSnapshot: null,
  }
}

/** The project's frozen copy of its channel, else the channel as it is now. */
export function resolverCamadaCanal(
  slug: string,
  snapshot: SnapshotPerfilCanal | undefined,
  channelId: string | null | undefined,
): Promise<CamadaCanal> | CamadaCanal {
  if (snapshot) return doSnapshot(slug, snapshot)
  return channelId ? doCanal(channelId) : SEM_CANAL
}
