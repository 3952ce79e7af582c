import { diaDaCota, registrarConsumo } from '@/lib/agnes/cota'
import { carregarJobsAnimacao } from '@/lib/animacao/agnes-jobs'
import { cenaAgnes } from './clipes'
import type { MaterialDaAnimacao } from './preparar-animacao'

/** Counts the seconds that an episode's clips have taken of Agnes' day: each clip once, however often this is done. */
export async function registrarConsumoAgnesBRV({ slug, pasta, cenas, motores }: MaterialDaAnimacao): Promise<void> {
  const { jobs } = await carregarJobsAnimacao(slug, pasta)
  for (const [i, { duracao }] of cenas.entries()) {
    const job = jobs[cenaAgnes(i)]
    if (motores[i] !== 'agnes' || job?.status !== 'completed') continue
    const agora = new Date()
    const chave = `brv:${slug}:cena-${i + 1}`
    await registrarConsumo({
      operationId: chave,
      idempotencyKey: chave,
      projectId: slug,
      itemId: `cena-${i + 1}`,
      duracaoSolicitadaSeg: duracao,
      segundosConfirmados: job.resultadoRemoto?.seconds ?? duracao,
      estado: 'concluido',
      horario: agora.toISOString(),
      updatedAt: agora.toISOString(),
      // A clip that is only used again counts on the day on which it was made.
      dataCota: diaDaCota(job.enviadoEm ? new Date(job.enviadoEm) : agora),
    })
  }
}
