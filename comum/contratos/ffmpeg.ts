export interface ExecutavelLocalizado {
  caminho: string
  versao: string
}

export interface CandidatoRejeitado {
  caminho: string
  motivo: string
}

/** A working pair and where it was found. */
export interface ParLocalizado {
  ok: true
  fonte: string
  fonteDescricao: string
  ffmpeg: ExecutavelLocalizado
  ffprobe: ExecutavelLocalizado
}

export type DiagnosticoExecutavel =
  | { caminhoResolvido: string; encontrado: true; versao: string }
  | { caminhoResolvido: ''; encontrado: false; erro: string }

export interface DiagnosticoFfmpeg {
  ok: true
  /** "electron": inside the desktop window. */
  ambiente: 'electron' | 'web'
  pastas: { dadosApp: string; projetos: string }
  ffmpeg: { ffmpeg: DiagnosticoExecutavel; ffprobe: DiagnosticoExecutavel }
}

export interface RotasFfmpeg {
  'GET /api/config/diagnostico': { resposta: DiagnosticoFfmpeg }
  'GET /api/config/ffmpeg': {
    /** "1" looks for FFmpeg anew. */
    consulta: { forcar?: '1' }
    resposta: ParLocalizado | { ok: false; candidatosRejeitados: CandidatoRejeitado[] }
  }
  /** Takes the folder, or the FFmpeg file, that the user chose. */
  'POST /api/config/ffmpeg': { corpo: { pasta: string }; resposta: ParLocalizado }
  /** Downloads a verified pair and puts it in the place of the broken one. */
  'POST /api/config/ffmpeg/reparar': {
    resposta: {
      ok: true
      destino: 'empacotado' | 'configurado-usuario'
      versaoInstalada: string
      fonteAtual?: string
    }
  }
}
