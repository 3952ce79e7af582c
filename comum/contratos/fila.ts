import type { DetalheItemFila, EstatisticasFila, ItemFila, PedidoFila } from '../fila'

/** All but the details and the figures also see to it that waiting entries are worked on. */
export interface RotasFila {
  /** The oldest first, and the most that the pictures of each may cost, in dollars. */
  'GET /api/fila': { resposta: { itens: ItemFila[]; limiteUsd: number } }
  'POST /api/fila': {
    corpo: Pick<PedidoFila, 'tema' | 'duracaoMinutos'> & Partial<PedidoFila>
    resposta: { ok: true; item: ItemFila }
  }
  /** Takes up an entry that has failed. */
  'POST /api/fila/<id>': { resposta: { ok: true } }
  'DELETE /api/fila/<id>': { resposta: { ok: true } }
  'GET /api/fila/detalhe/<slug>': { resposta: DetalheItemFila }
  'GET /api/fila/estatisticas': { resposta: EstatisticasFila }
}
