import type { TipoSfx } from './edicao'

/** A sound of the user's media libraries. */
export interface FaixaSonora {
  nome: string
  caminho: string
  /** Null: it cannot be read. */
  duracaoSeg: number | null
}

export interface FaixaBiblioteca extends FaixaSonora {
  /** Why it cannot be read. */
  erro: string | null
}

/** "desconhecido": it sounds like no kind in particular. */
export type CategoriaSfx = TipoSfx | 'desconhecido'

/** An effect with what it sounds like. */
export interface SfxClassificado extends FaixaSonora {
  /** The kind whose folder it lies in. */
  categoriaPasta: TipoSfx | null
  categoriaSugerida: CategoriaSfx
  /** How sure the suggestion is, from 0 to 95. */
  confianca: number
  /** What the user has said; it beats the suggestion. */
  categoriaManual: TipoSfx | null
  categoriaEfetiva: CategoriaSfx
  analisadoEm: string | null
}

/** Why a track was chosen that shares no theme with the text. */
export const ESCOLHA_APROXIMADA = 'Escolha aproximada — nenhuma correspondência forte encontrada.'

export interface EscolhaFaixaAutomatica {
  /** Null: there was nothing to choose from, and `aviso` says so. */
  caminho: string | null
  nome: string | null
  motivo: string | null
  /** No track fits the text; this is any of them. */
  aproximada: boolean
  aviso: string | null
  origem: 'biblioteca-canal' | 'biblioteca-global' | null
}

/** An image that can be laid over a video. */
export interface ImagemMarcaDagua {
  nome: string
  caminho: string
  tamanhoBytes: number
  /** In pixels; null: the image cannot be read, and `erro` says why. */
  largura: number | null
  altura: number | null
  erro: string | null
}
