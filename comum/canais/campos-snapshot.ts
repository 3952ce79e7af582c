import { ROTULOS_SFX } from '../edicao'
import { ESTILOS_LEGENDA } from '../legendas'
import { NOMES_PROVEDORES_NARRACAO } from '../rotulos-voz'
import { ROTULOS_TRANSICOES } from '../transicoes'

/** The settings of a channel that a project's frozen copy is compared in, with the names the user reads. */
export const ROTULOS_CAMPOS_SNAPSHOT = {
  'branding.watermarkEnabled': "Marca-d'água ativa",
  'branding.watermarkRequired': "Marca-d'água obrigatória",
  'branding.watermarkPosition': "Posição da marca-d'água",
  'branding.watermarkOpacity': "Opacidade da marca-d'água",
  'branding.watermarkScale': "Tamanho da marca-d'água",
  'branding.openingLogoEnabled': 'Logo de abertura ativa',
  'branding.openingLogoDurationMs': 'Duração da logo (ms)',
  'branding.keyboardSfxEnabled': 'SFX de teclado próprio',
  'narration.provider': 'Provedor de voz',
  'narration.voiceId': 'Voz preferida',
  'narration.profile': 'Perfil de narração',
  'narration.emotionalDirection': 'Direção emocional',
  'editing.preset': 'Preset de edição',
  'editing.legendaEstilo': 'Estilo de legenda',
  'editing.transicoesModo': 'Transições',
  'editing.aberturaAtivada': 'Introdução ativa',
  'editing.sfxAtivado': 'SFX de ambientação',
  'editing.sfxIntensidade': 'Intensidade do SFX',
  'music.mode': 'Modo de música',
  'music.volume': 'Volume da música',
  'music.duckingEnabled': 'Ducking ativo',
  'music.duckingIntensidade': 'Intensidade do ducking',
  'music.avoidRecentTracks': 'Evitar repetir faixa',
  'music.loopEnabled': 'Repetir em loop',
} as const

export const ROTULOS_POSICAO_MARCA_DAGUA = {
  'superior-esquerda': 'Superior esquerda',
  'superior-direita': 'Superior direita',
  'inferior-esquerda': 'Inferior esquerda',
  'inferior-direita': 'Inferior direita',
}

export const ROTULOS_MUSICA_DO_CANAL = {
  automatica: 'automática',
  'sem-musica': 'sem música',
  'escolher-por-video': 'escolher em cada vídeo',
}

/** What the user reads for the values of those settings that have a few. */
export const ROTULOS_VALORES_SNAPSHOT: Partial<Record<string, Record<string, string>>> = {
  'branding.watermarkPosition': ROTULOS_POSICAO_MARCA_DAGUA,
  'narration.provider': NOMES_PROVEDORES_NARRACAO,
  'editing.legendaEstilo': Object.fromEntries(Object.entries(ESTILOS_LEGENDA).map(([id, { nome }]) => [id, nome])),
  'editing.transicoesModo': ROTULOS_TRANSICOES,
  'editing.sfxIntensidade': ROTULOS_SFX,
  'music.mode': ROTULOS_MUSICA_DO_CANAL,
}
