// What the finishing of a video can be told, section by section. A project stores only what it overrides.
import type { LegendaConfig } from './legendas'
import type { TransicoesConfig } from './transicoes'

export const FAIXAS_ABERTURA = {
  duracaoSeg: { min: 3, max: 6, padrao: 4 },
  holdTituloMs: { min: 150, max: 400, padrao: 250 },
}
export const ABERTURA_ANO_MANUAL_MAX_CHARS = 40

/** The title card of the introduction. */
export interface AberturaConfig {
  ativada: boolean
  /** Empty: the episode's own title. */
  titulo: string
  subtitulo: string
  /** "automatico" shows the current year, "manual" shows `anoManual`. */
  anoModo: 'automatico' | 'manual'
  anoManual: string | null
  duracaoSeg: number
  /** How long the title holds after its entrance. */
  holdTituloMs: number
}

export const FAIXAS_ASSINATURA = {
  duracaoPretoAntesMs: { min: 100, max: 250, padrao: 150 },
  duracaoLogoMs: { min: 350, max: 700, padrao: 500 },
  duracaoPretoDepoisMs: { min: 50, max: 100, padrao: 80 },
  tamanho: { min: 10, max: 60, padrao: 28 },
}

/** The logo shown between two black moments, right after the title card. */
export interface AssinaturaLogoConfig {
  ativada: boolean
  /** A PNG or WEBP of this project; null lets the channel's logo through. */
  arquivo: string | null
  duracaoPretoAntesMs: number
  duracaoLogoMs: number
  duracaoPretoDepoisMs: number
  /** Height in percent of the video's. */
  tamanho: number
  /** The logo appears along the loudness of its sound. */
  sincronizadoComSfx: boolean
}

/** Why a film has no logo, and no watermark, where they are switched on and no image was ever chosen. */
export const SEM_LOGO = 'Não encontramos a logo configurada para este canal. Escolha outra logo ou continue sem ela.'
export const SEM_MARCA_DAGUA = "Nenhum arquivo de marca-d'água selecionado."

export const MARCA_DAGUA_POSICOES = [
  'superior-esquerda',
  'superior-direita',
  'inferior-esquerda',
  'inferior-direita',
] as const
export type PosicaoMarcaDagua = (typeof MARCA_DAGUA_POSICOES)[number]

export const ehPosicaoMarcaDagua = (valor: unknown): valor is PosicaoMarcaDagua =>
  MARCA_DAGUA_POSICOES.includes(valor as PosicaoMarcaDagua)

export interface MarcaDaguaConfig {
  ativado: boolean
  /** A PNG or WEBP image. */
  arquivo: string | null
  posicao: PosicaoMarcaDagua
  /** Width in percent of the video's. */
  tamanho: number
  opacidade: number
  /** Distance from the edges, in percent of the video. */
  margem: number
  fadeIn: boolean
  /** Shown for the first seconds only; null: through the whole video. */
  duracaoSeg: number | null
}

export const MUSICA_MODOS = ['desligada', 'manual', 'automatica'] as const
export const MUSICA_MODOS_MIXAGEM = ['constante', 'ducking'] as const

export interface MusicaConfig {
  modo: (typeof MUSICA_MODOS)[number]
  /** "ducking" lowers the music while the narration speaks. */
  modoMixagem: (typeof MUSICA_MODOS_MIXAGEM)[number]
  /** The track of the manual mode. */
  arquivoManual: string | null
  volume: number
  duckingIntensidade: number
  duckingAttackMs?: number
  duckingReleaseMs?: number
  fadeIn: boolean
  fadeOut: boolean
  /** Cuts the track's own silence at its beginning. */
  ignorarSilencioInicial: boolean
  loopEnabled?: boolean
  /** What the automatic pick chose last; the next one avoids it. */
  ultimaFaixaAutomatica: string | null
  ultimaFaixaAutomaticaOrigem?: 'biblioteca-canal' | 'biblioteca-global' | null
  ultimaFaixaAutomaticaMotivo?: string | null
}

export interface PreMixConfig {
  limiterAtivado: boolean
  /** Also writes narration, music and effects as files of their own. */
  exportarStems: boolean
}

/** The kinds of sound effects: folders of the library, categories of the classifier, keys of a manual choice. */
export const SFX_TIPOS = ['teclado', 'whoosh', 'impacto', 'riser', 'ambiente', 'transicao', 'glitch'] as const
export type TipoSfx = (typeof SFX_TIPOS)[number]
export const SFX_TIPO_LABELS: Record<TipoSfx, string> = {
  teclado: 'Teclado',
  whoosh: 'Whoosh',
  impacto: 'Impacto',
  riser: 'Riser',
  ambiente: 'Ambiente',
  transicao: 'Transição',
  glitch: 'Glitch',
}

export const SFX_INTENSIDADES = ['leve', 'media', 'forte'] as const
export type IntensidadeSfx = (typeof SFX_INTENSIDADES)[number]

export const ROTULOS_SFX: Record<IntensidadeSfx, string> = { leve: 'Leve', media: 'Média', forte: 'Forte' }

/** The most effects in the first 30 seconds. */
export const SFX_MAX_EVENTOS_INICIAIS: Record<IntensidadeSfx, number> = { leve: 4, media: 6, forte: 8 }

export interface SfxConfig {
  ativado: boolean
  intensidade: IntensidadeSfx
  volume: number
  /** Files chosen by hand; the other kinds come from the library. */
  escolhaManual: Partial<Record<TipoSfx, string>>
}

export interface SecoesEdicao {
  abertura: AberturaConfig
  assinatura: AssinaturaLogoConfig
  legenda: LegendaConfig
  marcaDagua: MarcaDaguaConfig
  musica: MusicaConfig
  preMix: PreMixConfig
  sfx: SfxConfig
  transicoes: TransicoesConfig
}

export type SecaoEdicao = keyof SecoesEdicao

/** Some keys of some sections: one layer of the settings. */
export type PatchEdicao = { [Secao in SecaoEdicao]?: Partial<SecoesEdicao[Secao]> }

/** The settings that hold for a project, and what its channel adds. */
export interface ConfigEdicaoResolvida extends SecoesEdicao {
  /** The channel's own typing sound. */
  arquivoTecladoCanal: string | null
  /** Whether the channel's part comes from the project's frozen copy or from the channel as it is now. */
  origemPerfilCanal: 'snapshot' | 'ao-vivo' | 'nenhum'
  /** Tells that the channel's logo has changed since the project froze its copy. */
  avisoLogoDesatualizadaNoSnapshot: string | null
}

/** What a render will use, and what it misses. */
export interface ResumoEdicao {
  slug: string
  fluxo: string
  canal: { id: string | null; origemPerfil: ConfigEdicaoResolvida['origemPerfilCanal'] }
  abertura: { tituloEncontrado: boolean; aviso: string | null }
  marcaDagua: {
    ativado: boolean
    arquivoEncontrado: boolean
    caminho: string | null
    obrigatoria: boolean
    aviso: string | null
  }
  logo: { ativado: boolean; arquivoEncontrado: boolean; obrigatoria: boolean; aviso: string | null }
  sfxTeclado: {
    ativado: boolean
    encontrado: boolean
    origem: 'canal' | 'biblioteca' | null
    pastaConfigurada: string
    aviso: string | null
  }
  legenda: Pick<LegendaConfig, 'ativado'> & { aviso: string | null }
  musica: Pick<MusicaConfig, 'modo' | 'modoMixagem' | 'volume'> & {
    duckingAtivo: boolean
    nomeFaixa: string | null
    aviso: string | null
  }
  /** Labels of the sections that the project itself sets. */
  overridesAtivos: string[]
  /** The channel demands its branding, and a file of it is missing. */
  bloqueadoPorBrandingObrigatorio: boolean
  /** Every setting as the next video takes it. */
  secoes: SecoesEdicao
}
