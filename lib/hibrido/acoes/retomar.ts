import type { RespostaHibrida } from '@/comum/contratos/hibrido'
import type { ItemLoteHibrido } from '@/comum/lote-hibrido'
import { podePublicar } from '@/lib/animacao/submissao'
import { alterarLote, definirPausaLote } from '../lote'
import { SEM_BLOQUEIO } from '../regras-lote'
import { agendarWorkerHibrido, exigirSemOutraAnimacao } from '../worker'
import { comLote, type PedidoNoLote, recusa } from './pedido'

/** What failed on this machine is tried again, and what could not be shown to Agnes is shown to her. */
function liberar(item: ItemLoteHibrido): ItemLoteHibrido {
  const livre = item.bloqueioAgnes ? { ...item, ...SEM_BLOQUEIO } : item
  return livre.providerPlanejado === 'ffmpeg' && livre.status === 'failed' ? { ...livre, status: 'pending' } : livre
}

/** Lets a batch go on where it stopped. */
export async function retomar({ slug, lote }: PedidoNoLote): Promise<RespostaHibrida> {
  exigirSemOutraAnimacao(slug)
  const bloqueados = lote.itens.filter(({ bloqueioAgnes }) => bloqueioAgnes)
  if (bloqueados.some(({ motivoBloqueioAgnes }) => motivoBloqueioAgnes !== 'preflight')) {
    const motivo = 'A execução Agnes está pausada por autenticação ou cota. Corrija a configuração antes de retomar.'
    throw recusa(409, motivo, lote)
  }
  if (bloqueados.length && !(await podePublicar())) {
    const motivo =
      'As imagens precisam de URL pública. Configure AGNES_TEMP_UPLOAD_ENDPOINT e reinicie o servidor antes de retomar Agnes.'
    throw recusa(409, motivo, lote)
  }
  await alterarLote(slug, (atual) =>
    atual.status === 'failed' ? atual : { ...atual, itens: atual.itens.map(liberar) },
  )
  const retomado = await definirPausaLote(slug, false)
  agendarWorkerHibrido(slug)
  return comLote(retomado, { workerAtivo: true })
}
