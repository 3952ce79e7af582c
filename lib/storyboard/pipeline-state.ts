import type { EstadoPipeline } from '@/comum/contratos/storyboard'
import { origemDasCenas } from '@/comum/situacao'
import type { TimelineShot } from '@/comum/storyboard'
import { lerRoteiroDasCenas, narracaoDoProjeto } from '@/lib/narracao/narracao-do-projeto'
import { limparSlug } from '@/lib/storage/pasta-projeto'
import { loadProfessionalStoryboard } from './record'
import { lerTimelineExistente } from './timeline-store'

/** How far a documentary project has come, or null when it has no narration yet. */
export async function estadoDoPipeline(segmento: string): Promise<EstadoPipeline | null> {
  const slug = limparSlug(segmento)
  const [narracao, storyboard, timeline, roteiro] = await Promise.all([
    narracaoDoProjeto(slug),
    loadProfessionalStoryboard(slug),
    lerTimelineExistente(slug),
    lerRoteiroDasCenas(slug),
  ])
  if (!narracao) return null

  const generatedAt = narracao.generatedAt ?? ''
  const shots = Array.isArray(timeline?.shots) ? timeline.shots : []
  const contar = (status: TimelineShot['status']) => shots.filter((shot) => shot?.status === status).length
  return {
    existe: true,
    slug,
    totalDurationSec: narracao.totalDurationSec ?? 0,
    voiceId: narracao.voiceId ?? '',
    ttsProvider: narracao.ttsProvider ?? '',
    perfilNarracaoAzure: narracao.perfilNarracaoAzure ?? '',
    feitoDe: narracao.feitoDe,
    generatedAt,
    duracaoPlanejadaSeg: narracao.duracaoPlanejadaSeg ?? null,
    cenasDe: storyboard?.createdAt ? origemDasCenas(generatedAt, storyboard.createdAt) : null,
    totalShots: shots.length,
    prontos: contar('prompt_ready'),
    erros: contar('error'),
    pendentes: contar('pending'),
    roteiro,
    audioPath: `/api/projetos/${encodeURIComponent(slug)}/qv-audio`,
  }
}
