import type { Episodio } from '../episodio'

export type MotorAnimacaoExportacao = 'kenburns' | 'agnes' | 'veo'

interface PedidoExportarCena {
  nome?: string
  episodio: Episodio
  numeroCena: number
  /** True for moving pictures, else each clip is a still. */
  animado?: boolean
  /** The project's slug; without it the slug of `nome`, else of the episode's title. */
  slugAtual?: string
  motorAnimacao?: MotorAnimacaoExportacao
  /** Leaves every clip that still fits its picture; where a service is to film, only those that were moved here give way. */
  reaproveitar?: boolean
  /** The scenes that will be asked for next in the same way: those that are made here are begun ahead. */
  proximas?: number[]
}

export interface RotasExportar {
  'POST /api/exportar/cena': {
    corpo: PedidoExportarCena
    /** Paths inside the project's folder, for each shot its image and its clip; `aviso` when another engine made them. */
    resposta: { slug: string; arquivos: string[]; aviso?: string }
  }
  /** Once all scenes are exported: writes beside the clips what an editor needs to put them together. */
  'POST /api/exportar/finalizar': {
    /** Without `slug` the project is found as for a scene. */
    corpo: { nome?: string; episodio: Episodio; slug?: string }
    /** `pasta` is the project's folder. */
    resposta: { pasta: string; slug: string }
  }
}
