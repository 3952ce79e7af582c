import type { RespostaHibrida } from '@/comum/contratos/hibrido'
import type { Episodio } from '@/comum/episodio'
import { itemAFazer, type LoteHibrido } from '@/comum/lote-hibrido'
import { inspecionarAnimacoesLocais } from '@/lib/animacao/clipes-locais'
import { duracoesPlanejadas, validarConsistenciaTimelineHibrida } from '../consistencia'
import { executarItem, repararInterrompidos } from '../executar-item'
import { alterarLote } from '../lote'
import { comStatus, SEM_BLOQUEIO } from '../regras-lote'
import { workerAtivo } from '../worker'
import { comLote, type PedidoNoLote, recusa } from './pedido'

/** Puts scenes back whose clips are missing or unfit by now, so that the next run makes or fetches them again. */
async function devolverDefeituosos(
  slug: string,
  episodio: Episodio,
  { itens }: LoteHibrido,
): Promise<LoteHibrido | null> {
  const { completo, cenas } = await inspecionarAnimacoesLocais(slug, episodio, duracoesPlanejadas(itens))
  if (completo) return null
  const defeituosas = new Set(cenas.filter(({ pendentes }) => pendentes).map(({ numeroCena }) => numeroCena))
  return alterarLote(slug, (lote, agora) => {
    const itens = lote.itens.map((item) => {
      if (!defeituosas.has(item.numeroCena)) return item
      const status = item.providerPlanejado === 'agnes' ? ('uncertain' as const) : ('failed' as const)
      return { ...item, status, erro: 'O clipe desta cena não passou na validação final.', updatedAt: agora }
    })
    return comStatus({ ...lote, itens, lock: { ...lote.lock, ativo: true } }, agora)
  })
}

const segundosDasTomadas = ({ cenas }: Episodio): number =>
  cenas.flatMap(({ tomadas }) => tomadas).reduce((soma, { durationSec = 0 }) => soma + durationSec, 0)

/** Runs one scene within the request, for whoever drives a batch step by step. */
export async function processarProximo({ slug, episodio }: PedidoNoLote): Promise<RespostaHibrida> {
  if (workerAtivo(slug)) {
    throw recusa(409, 'A execução automática está em andamento. Pause o lote antes de continuar.')
  }
  const { lote, emDuvida } = await repararInterrompidos(slug)
  if (emDuvida.length) throw recusa(409, 'Uma operação Agnes interrompida precisa ser reconciliada.', lote)
  const proximo = lote.itens.find(itemAFazer)
  if (!proximo) return comLote(lote)

  const { lote: depois, resultado } = await executarItem(slug, proximo.itemId, { mudanca: SEM_BLOQUEIO })
  if (resultado && resultado.status !== 'completed') {
    if (proximo.providerPlanejado !== 'agnes') throw recusa(500, 'Falha local.', depois)
    const incerto = 'Resultado Agnes incerto. Nenhuma nova submissão será feita.'
    throw recusa(409, resultado.status === 'uncertain' ? incerto : resultado.motivo, depois)
  }
  if (depois.status !== 'completed') {
    return comLote(depois, { prontoParaEdicao: false, validacaoConsistencia: null })
  }
  const devolvido = await devolverDefeituosos(slug, episodio, depois)
  if (devolvido) throw recusa(409, 'Há clipes que não passaram na validação final.', devolvido)
  const validacaoConsistencia = validarConsistenciaTimelineHibrida(depois, segundosDasTomadas(episodio))
  return comLote(depois, { prontoParaEdicao: true, validacaoConsistencia })
}
