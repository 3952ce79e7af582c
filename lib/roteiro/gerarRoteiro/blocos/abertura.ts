import type { PedidoDeFormato } from '@/comum/contratos/formatos'
import { montarBlocoMetaRoteiro } from './meta'
import { montarPerfilWhiteboard } from './whiteboard'

/** How every prompt for a script on a theme begins: who writes, how long it must be, and what suits a whiteboard. */
export const montarAbertura = (
  papel: string,
  duracaoSeg: number,
  numCenas: number | undefined,
  { tipoConteudo }: PedidoDeFormato,
): string[] => [
  papel,
  montarBlocoMetaRoteiro(duracaoSeg, numCenas),
  ...(tipoConteudo === 'whiteboard' ? [montarPerfilWhiteboard()] : []),
]
