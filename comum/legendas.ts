export const LEGENDA_ESTILOS_VALIDOS = ['documentario', 'cinema', 'minimalista'] as const
export const LEGENDA_CORES_VALIDAS = ['branco', 'amarelo', 'vermelho', 'verde'] as const
export const LEGENDA_MODOS_VALIDOS = ['normal', 'speed'] as const

/** How a project's final video shows its subtitles: legenda-config.json of the project. */
export interface LegendaConfig {
  /** Burn them into the picture. */
  ativado: boolean
  estilo: (typeof LEGENDA_ESTILOS_VALIDOS)[number]
  /** "normal" shows blocks of at most two lines, "speed" one word at a time. */
  modo: (typeof LEGENDA_MODOS_VALIDOS)[number]
  cor: (typeof LEGENDA_CORES_VALIDAS)[number]
  /** Also lay the subtitle file beside the exported video. */
  exportarSrtSeparado: boolean
}

export const MENSAGEM_SEM_SRT = 'Este projeto ainda não possui legenda sincronizada.'
