import type { EsperaDoLote } from '@/comum/contratos/hibrido'
import { itemAFazer, itemEmCurso, type LoteHibrido } from '@/comum/lote-hibrido'
import { SEM_NOTICIA } from '@/lib/animacao/acompanhar-clipe'
import { carregarJobsAnimacao } from '@/lib/animacao/agnes-jobs'
import { ehDaCena } from '@/lib/storage/arquivos-do-projeto'

/** What a batch waits for at Agnes: the films that she makes, and her next turn to take an order. */
export async function esperasDoLote(slug: string, { itens }: LoteHibrido): Promise<EsperaDoLote[]> {
  const daAgnes = itens.filter(({ providerPlanejado }) => providerPlanejado === 'agnes')
  const emCurso = daAgnes.filter(itemEmCurso)
  const adiada = daAgnes.find(({ espera, ...item }) => espera && itemAFazer(item))
  const jobs = emCurso.length ? Object.values((await carregarJobsAnimacao(slug)).jobs) : []
  const filmes = emCurso.flatMap(({ numeroCena }): EsperaDoLote[] => {
    const pedido = jobs.find(
      ({ sceneId, status, jobId }) => jobId && status !== 'completed' && ehDaCena(sceneId, numeroCena),
    )
    if (!pedido) return []
    const motivo = pedido.ultimoErro === SEM_NOTICIA ? 'sem-noticia' : 'filmando'
    return [{ motivo, numeroCena, desde: pedido.enviadoEm }]
  })
  return adiada?.espera ? [...filmes, { ...adiada.espera, numeroCena: adiada.numeroCena }] : filmes
}
