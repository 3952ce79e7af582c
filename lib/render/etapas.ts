import type { Etapa, Relato } from './etapa'
import { introducao } from './etapas/introducao/etapa'
import { legendasEMarcaDagua, srtSeparado } from './etapas/legendas-e-marca-dagua/etapa'
import { musica } from './etapas/musica'
import { planoDeEdicao } from './etapas/plano-edicao/etapa'
import { sfx } from './etapas/sfx/etapa'
import { stems } from './etapas/stems'

// The stages of a film, in their order. A new one is an `Etapa` in a module of its own and takes its row here; nothing
// else changes, neither the other stages nor the chain.

/** On the picture and the narration, before the two are joined: what comes in front of the film. */
export const ANTES_DO_SOM: Etapa[] = [introducao]

/**
 * On the film with its sound: layers over the picture, music, effects, subtitles and watermark. What is only written
 * beside the film, as the single sounds, comes last: it sees the finished film and gives none.
 */
export const ACABAMENTO: Etapa[] = [planoDeEdicao, musica, sfx, srtSeparado, legendasEMarcaDagua, stems]

/** The fields of all stages before any of them has run. */
export const SEM_ACABAMENTO = {
  aberturaAplicada: false,
  aberturaDuracaoSeg: null,
  aberturaAviso: null,
  assinaturaAplicada: false,
  assinaturaDuracaoSeg: null,
  assinaturaAviso: null,
  ganchosColdOpen: null,
  offsetMsIntro: 0,
  transicoesIdentidadeAplicadas: [],
  motorSemanticoAplicados: [],
  editingPlanAviso: null,
  visualMasterWithMusicPath: null,
  musicaFaixaUsada: null,
  musicaMotivo: null,
  musicaAproximada: false,
  musicaAviso: null,
  sfxAplicado: false,
  sfxEventos: [],
  sfxAviso: null,
  visualMasterWithSubtitlesPath: null,
  srtExportadoPath: null,
  legendaErro: null,
  marcaDaguaAplicada: false,
  marcaDaguaAviso: null,
  stemsExportados: null,
} satisfies Relato
