import type { Episodio } from '../episodio'
import type { MotorRoteiro } from '../roteiro'

/** Thirty seconds that lead into a project's main video. */
export interface IntroEpisodio {
  projectName: string
  /** Only an approved intro gets pictures and a voice. */
  status: 'DRAFT' | 'APPROVED' | 'NEEDS_UPDATE'
  linkedScript: string
  hook: string
  mystery: string
  tension: string
  openLoop: string
  /** What is narrated, scene by scene. */
  scenes: string[]
  imagePrompts: string[]
  animationPrompts: string[]
  episodio: Episodio | null
  geradoEm: string
}

/** A picture as a data URL. */
export interface ImagemDaIntro {
  index: number
  src: string
}

export interface RotasIntro {
  'POST /api/gerar-intro': {
    corpo: { slug: string; episodio: Episodio; motorRoteiro?: MotorRoteiro }
    resposta: { intro: IntroEpisodio }
  }
  'GET /api/intro/<slug>': { resposta: { intro: IntroEpisodio } }
  /** Marks an approved intro as outdated; any other becomes an empty draft. */
  'POST /api/intro/<slug>': {
    corpo: { projectName?: string; linkedScript?: string }
    resposta: { intro: IntroEpisodio }
  }
  /** Replaces the named fields. */
  'PATCH /api/intro/<slug>': { corpo: Partial<IntroEpisodio>; resposta: { intro: IntroEpisodio } }
  'DELETE /api/intro/<slug>': { resposta: { ok: true } }
  'GET /api/intro/<slug>/imagens': { resposta: { imagens: ImagemDaIntro[] } }
  'POST /api/intro/<slug>/imagens': {
    /** A paid engine draws nothing until its price is agreed to. */
    corpo: { motor?: string; custoConfirmado?: boolean }
    resposta: { imagens: ImagemDaIntro[]; promptsUsados: string[] }
  }
  'DELETE /api/intro/<slug>/imagens': { resposta: { ok: true } }
  /** The narration itself; HEAD tells its path in `X-Audio-Path`. */
  'GET /api/intro/<slug>/audio': { resposta: never }
  /** `duracao` counts words. */
  'POST /api/intro/<slug>/audio': { resposta: { ok: true; duracao: number; audioPath: string } }
  'DELETE /api/intro/<slug>/audio': { resposta: { ok: true } }
}
