import type { ItemFila } from '@/comum/fila'
import type { abrirDiario } from './checkpoint'

/** What the stages of an entry share. */
export interface Producao {
  item: ItemFila
  slug: string
  /** The episode's. */
  pasta: string
  diario: ReturnType<typeof abrirDiario>
}
