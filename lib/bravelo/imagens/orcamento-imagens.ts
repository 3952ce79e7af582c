import type { ColetorCusto } from '@/comum/custo'
import { custoAcumulado, estimarCusto, orcamentoExcedido } from '@/lib/storage/custo'

/** Gives back what was set aside for a picture, once its cost is on record or it has none. */
type Liberar = () => void

export interface Orcamento {
  /** Sets the price of a picture aside before it is ordered; null when it would pass the limit. */
  reservar: (modelo: string) => Promise<Liberar | null>
}

/** Keeps the pictures of an episode within a limit, those under way included. Without a collector there is none. */
export function criarOrcamento(coletor: ColetorCusto | undefined, limiteUsd: number): Orcamento {
  let reservado = 0
  return {
    async reservar(modelo) {
      if (!coletor) return () => {}
      const estimado = await estimarCusto('imagens', modelo, 'imagem', 1)
      if (orcamentoExcedido(coletor, reservado + estimado, limiteUsd)) {
        console.warn(
          `[audio-first] ETAPA 5 — ORÇAMENTO MÁXIMO (US$${limiteUsd.toFixed(2)}) do episódio seria ultrapassado (acumulado US$${(custoAcumulado(coletor) + reservado).toFixed(4)} + estimado US$${estimado.toFixed(4)} da próxima chamada) — NÃO iniciando a chamada de geração de imagem.`,
        )
        return null
      }
      reservado += estimado
      return () => {
        reservado -= estimado
      }
    },
  }
}
