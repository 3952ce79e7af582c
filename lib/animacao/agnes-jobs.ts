import path from 'node:path'
import { type JobAnimacaoAgnes, type JobsAnimacaoAgnes, jobEmCurso } from '@/comum/animacao-agnes'
import { ErroApp } from '@/lib/base/erro-app'
import { atualizarJson, lerJsonSeguro } from '@/lib/base/json'
import { pastaProjeto, projetoPedido } from '@/lib/storage/pasta-projeto'

/** Episodes that have a folder of their own give it as `baseDir`. */
const arquivoDe = (slug: string, baseDir = pastaProjeto(slug)) => path.join(baseDir, 'agnes', 'animacao-jobs.json')

const completar = (lido: Partial<JobsAnimacaoAgnes> | null): JobsAnimacaoAgnes => ({
  versao: 1,
  jobs: lido?.jobs ?? {},
})

export const carregarJobsAnimacao = async (slug: string, baseDir?: string): Promise<JobsAnimacaoAgnes> =>
  completar(await lerJsonSeguro<Partial<JobsAnimacaoAgnes> | null>(arquivoDe(slug, baseDir), null))

export const obterJobCena = async (
  slug: string,
  sceneId: string,
  baseDir?: string,
): Promise<JobAnimacaoAgnes | undefined> => (await carregarJobsAnimacao(slug, baseDir)).jobs[sceneId]

/** Writes these fields over what is known of a scene's clip; one that is undefined is removed. */
export async function atualizarJobCena(
  slug: string,
  sceneId: string,
  mudanca: Partial<JobAnimacaoAgnes>,
  baseDir?: string,
): Promise<JobAnimacaoAgnes> {
  const agora = new Date().toISOString()
  const { jobs } = await atualizarJson<Partial<JobsAnimacaoAgnes> | null, JobsAnimacaoAgnes>(
    arquivoDe(slug, baseDir),
    null,
    (lido) => {
      const { jobs } = completar(lido)
      const job: JobAnimacaoAgnes = {
        sceneId,
        provider: 'agnes',
        model: '',
        status: 'pending',
        createdAt: agora,
        tentativas: 0,
        duracaoSolicitadaSeg: 5,
        resolucaoSolicitada: '1280x720',
        caminhoLocalEsperado: '',
        ...jobs[sceneId],
        ...mudanca,
        updatedAt: agora,
      }
      return { versao: 1, jobs: { ...jobs, [sceneId]: job } }
    },
  )
  return jobs[sceneId] as JobAnimacaoAgnes
}

/** The clips that a project has ordered, counted by how they stand. */
export async function resumirJobs(slugPedido: string) {
  const slug = projetoPedido(slugPedido, (texto) => texto.replace(/[^a-z0-9_\- ]/gi, ''))
  if (!slug) throw new ErroApp(400, 'slug inválido')
  const jobs = Object.values((await carregarJobsAnimacao(slug)).jobs)
  const contar = (serve: (job: JobAnimacaoAgnes) => boolean) => jobs.filter(serve).length
  const resumo = {
    total: jobs.length,
    concluidos: contar(({ status }) => status === 'completed'),
    falharam: contar(({ status }) => status === 'failed' || status === 'expired'),
    emAndamento: contar(jobEmCurso),
  }
  return { ok: true as const, jobs, resumo }
}
