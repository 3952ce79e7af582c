import type { MusicaConfig, PosicaoMarcaDagua } from './edicao'
import type { TransicaoModo } from './transicoes'

/** Bundles of settings that the program brings along. */
export const PRESETS_EDICAO = ['desligada', 'script-edit-1'] as const
export type PresetEdicao = (typeof PRESETS_EDICAO)[number]

export const PRESET_LABELS: Record<PresetEdicao, string> = { desligada: 'Desligada', 'script-edit-1': 'SCRIPT EDIT 1' }

export const PRESET_DESCRICOES: Record<PresetEdicao, string> = {
  desligada: 'Nenhuma edição automática — só o que você configurar manualmente em cada seção.',
  'script-edit-1':
    'Padrão profissional global: abertura de 3-4s (tela escura, só título+ano, texto digitado), edição mais dinâmica nos primeiros 30s, SFX no volume original bem posicionados, transições cinematográficas elegantes, música baixa em volume constante com loop contínuo, legenda profissional, narração sempre em primeiro plano.',
}

/** What was last applied to a project. It tells the user, and steers no film. */
export interface EdicaoProfissionalConfig {
  preset: PresetEdicao
  perfilEdicaoId: string | null
}

export const RITMOS = ['calmo', 'moderado', 'intenso'] as const
export const NIVEIS_SFX = ['discreto', 'moderado', 'intenso'] as const
export const INTENSIDADES_MUSICA = ['baixa', 'media', 'alta'] as const

export type NivelSfx = (typeof NIVEIS_SFX)[number]

/** A style of editing that the user has named, taken from films or set by hand. */
export interface PerfilEdicao {
  id: string
  nome: string
  origem: 'inferido' | 'manual'
  criadoEm: string
  atualizadoEm: string
  /** The names of the films that it was taken from. */
  baseadoEmVideos: string[]
  aberturaAtiva: boolean
  aberturaDuracaoSeg: number
  aberturaTituloDigitado: boolean
  ritmoInicial: (typeof RITMOS)[number]
  sfxPrimeiros30s: NivelSfx
  sfxApos30s: NivelSfx
  transicoesModo: TransicaoModo
  musicaModoMixagem: MusicaConfig['modoMixagem']
  musicaIntensidade: (typeof INTENSIDADES_MUSICA)[number]
  /** Null: the style has no watermark, and leaves the project's as it is. */
  marcaDaguaPosicao: PosicaoMarcaDagua | null
  marcaDaguaTamanho: number | null
  marcaDaguaOpacidade: number | null
  /** How sure the corner was found in the films. */
  marcaDaguaConfianca: number | null
}
