import type { RegistroConsumoAgnes } from '@/comum/cota-agnes'
import { type ItemLoteHibrido, type LoteHibrido, segundosDoDia } from '@/comum/lote-hibrido'
import { diaDaCota, registrarConsumo } from '@/lib/agnes/cota'

/** What one scene of a batch takes of the day stands in one record, from its reservation to its end. */
async function registrar(
  { batchId, slug }: LoteHibrido,
  item: ItemLoteHibrido,
  mudanca: Pick<RegistroConsumoAgnes, 'estado'> & Partial<RegistroConsumoAgnes>,
): Promise<void> {
  const agora = new Date().toISOString()
  await registrarConsumo({
    operationId: `${batchId}:${item.itemId}`,
    batchId,
    projectId: slug,
    itemId: item.itemId,
    duracaoSolicitadaSeg: item.duracaoPlanejadaSeg,
    horario: agora,
    updatedAt: agora,
    dataCota: diaDaCota(),
    idempotencyKey: item.idempotencyKey,
    ...mudanca,
  })
}

export const reservar = (lote: LoteHibrido, item: ItemLoteHibrido): Promise<void> =>
  registrar(lote, item, {
    estado: 'reservado',
    segundosReservados: segundosDoDia(item),
    createdAt: lote.criadoEm,
  })

export const liberarReserva = (lote: LoteHibrido, item: ItemLoteHibrido, motivoFallback: string): Promise<void> =>
  registrar(lote, item, { estado: 'falhou_sem_consumo', segundosReservados: 0, segundosIncertos: 0, motivoFallback })

export const confirmarConsumoItem = (
  lote: LoteHibrido,
  item: ItemLoteHibrido,
  segundosConfirmados: number,
  videoId?: string,
): Promise<void> =>
  registrar(lote, item, {
    estado: 'concluido',
    segundosConfirmados,
    segundosReservados: 0,
    segundosIncertos: 0,
    origem: 'production',
    ...(videoId && { videoId }),
  })
