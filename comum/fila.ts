import type { AvaliacaoRoteiroBRV, MetaEpisodioBRV, SaudeEpisodio } from './bravelo'
import type { CustoPorCanalEMes } from './custo'
import type { EstatisticasAgregadas } from './telemetria'

// Monologues that are made one after the other while nobody looks.

export type StatusFinal = 'concluido' | 'pausado_por_limite_de_custo'
export type StatusItemFila = 'pendente' | 'rodando' | 'erro' | StatusFinal

export type EtapaDoEpisodio = 'roteiro' | 'personagem' | 'audio' | 'cenas' | 'imagens' | 'animar'
export type EtapaFila = 'iniciando' | EtapaDoEpisodio | StatusFinal

/** What an entry is asked for. Of choices that nobody knows, each stage makes what it can. */
export interface PedidoFila {
  tema: string
  duracaoMinutos: number
  /** "male", "female" or "random". */
  genero: string
  tom: string
  /** "premium" also makes the film of its clips. */
  modo: string
  /** A free tag, by which costs are added up. */
  canal: string
  autoApprove: boolean
}

/** An entry of `fila.json`. */
export interface ItemFila extends PedidoFila {
  id: string
  status: StatusItemFila
  etapaAtual?: EtapaFila
  /** Why it failed, what its film still lacks, or that it goes on after a restart. */
  erro?: string
  /** Of the episode that was made. */
  slug?: string
  /** Orders that may have been charged for nothing, and that the user knew of when asking: when each was placed. */
  duvidasVistas?: string[]
  criadoEm: string
  atualizadoEm: string
}

/** What is known of a finished episode. */
export interface DetalheItemFila {
  qcRoteiro: (AvaliacaoRoteiroBRV & { tom?: string }) | null
  saudeEpisodio: SaudeEpisodio | null
  meta: MetaEpisodioBRV | null
}

/** The same over all episodes. */
export interface EstatisticasFila {
  telemetria: EstatisticasAgregadas
  custoPorCanalEMes: CustoPorCanalEMes
}
