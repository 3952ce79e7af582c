import type { Episodio } from '../episodio'

export type MotorAnimacaoExportacao = 'kenburns' | 'agnes' | 'veo'

export interface PedidoExportarCena {
  nome?: string
  episodio: Episodio
  numeroCena: number
  /** True for moving pictures, else each clip is a still. */
  animado?: boolean
  /** The project's slug; without it the slug of `nome`, else of the episode's title. */
  slugAtual?: string
  motorAnimacao?: MotorAnimacaoExportacao
}

export interface RotasExportar {
  'POST /api/exportar/cena': {
    corpo: PedidoExportarCena
    /** Paths inside the project's folder, for each shot its image and its clip. */
    resposta: { slug: string; arquivos: string[] }
  }
}
