/** Where a scene of a long story lies in the full narration. */
export interface AlinhamentoCenaLN {
  sceneNumber: number
  audioStartMs: number
  audioEndMs: number
  actualNarrationDurationMs: number
  /** How long its clip must be. */
  targetAnimationDurationMs: number
  /** From 0 to 1. */
  alignmentConfidence: number
  syncStatus: 'ready' | 'low_confidence' | 'error'
  erro?: string
  /** The scene's own sound; a failed scene has none there. */
  audioPath: string
}

export interface ValidacaoAlinhamentoLN {
  valido: boolean
  erros: string[]
  avisos: string[]
}

export interface ResultadoSincronizacaoLN {
  finalPath: string
  duracaoFinalMs: number
  method: 'original' | 'cut' | 'cut_after_loop'
  /** What is left between clip and sound. */
  diffMs: number
  syncStatus: 'synced' | 'needs_reprocess'
}

export interface RotasHistoriaLonga {
  /** Has one scene spoken. What was spoken in the same words and voice is not ordered again. */
  'POST /api/ln/audio-cena': {
    corpo: { slug: string; numeroCena: number | string; narracao: string; vozId?: string }
    resposta: { ok: true; caminho: string; duracaoMs: number; nomeArquivo: string }
  }
  /** Cuts the full narration into one sound for each scene. */
  'POST /api/ln/alinhar': {
    corpo: {
      slug: string
      audioArquivo?: string
      cenas: { numero: number | string; narracao: string }[]
      modeloWhisper?: string
    }
    resposta: ValidacaoAlinhamentoLN & {
      ok: true
      audioUsado: string
      cenas: AlinhamentoCenaLN[]
      relatorio: string
      logs: string[]
    }
  }
  /** Makes a clip as long as a sound. */
  'POST /api/ln/sync-cena': {
    corpo: { slug: string; numeroCena: number | string; audioCaminho: string; animacaoCaminho: string }
    resposta: ResultadoSincronizacaoLN & { ok: true }
  }
}
