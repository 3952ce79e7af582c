import path from 'node:path'
import type { JobAnimacaoAgnes } from '@/comum/animacao-agnes'
import { type ItemLoteHibrido, type MotivoBloqueioAgnes, SEM_OPERACAO, segundosDoDia } from '@/comum/lote-hibrido'
import { carregarJobsAnimacao } from '@/lib/animacao/agnes-jobs'
import { mensagemDe } from '@/lib/base/erro-app'
import { exportarCena } from '@/lib/exportar/cena'
import { ehDaCena, originalDe } from '@/lib/storage/arquivos-do-projeto'
import { comNumerosFixos } from '@/lib/storage/numeros-das-cenas'
import { pastaProjeto } from '@/lib/storage/pasta-projeto'
import { carregarProjeto } from '@/lib/storage/projetos'
import { duracoesPlanejadas } from './consistencia'
import type { ResultadoExecucaoCena } from './regras-lote'

/** The orders of all shots of a scene. */
export async function jobsDaCena(slug: string, numeroCena: number): Promise<JobAnimacaoAgnes[]> {
  const jobs = Object.values((await carregarJobsAnimacao(slug)).jobs)
  return jobs.filter(({ sceneId }) => ehDaCena(sceneId, numeroCena))
}

type SituacaoDaCena = 'pronta' | 'aberta' | 'falhou' | 'nao-enviada'

const podeEstarPago = ({ status, jobId, emDuvida }: JobAnimacaoAgnes) =>
  status !== 'completed' && Boolean(jobId || emDuvida || status === 'uncertain_provider_response')

/** How a scene stands at Agnes, given the orders of its shots. */
export function situacaoDosJobs(jobs: JobAnimacaoAgnes[]): SituacaoDaCena {
  if (jobs.some(podeEstarPago)) return 'aberta'
  if (jobs.some(({ status }) => status === 'failed' || status === 'cancelled' || status === 'expired')) return 'falhou'
  return jobs.length && jobs.every(({ status }) => status === 'completed') ? 'pronta' : 'nao-enviada'
}

export const segundosInformados = (jobs: JobAnimacaoAgnes[]): number =>
  jobs.reduce((soma, { resultadoRemoto }) => soma + (resultadoRemoto?.seconds ?? 0), 0)

/** What a batch has taken of the day for a scene: a clip that was there before it costs nothing more. */
function segundosCobrados(item: ItemLoteHibrido, jobs: JobAnimacaoAgnes[]): number {
  const novos = jobs.filter(({ enviadoEm }) => enviadoEm && enviadoEm >= item.createdAt)
  return novos.length ? segundosInformados(novos) || segundosDoDia(item) : 0
}

const CATEGORIAS: [RegExp, MotivoBloqueioAgnes][] = [
  [/chave Agnes|não está configurada/i, 'auth'],
  [/nenhuma nova chamada/i, 'quota'],
]

/** What a run that Agnes brought no clip of means. Only the records of its orders tell whether anything may be paid. */
function julgarFalha(item: ItemLoteHibrido, jobs: JobAnimacaoAgnes[], erro: unknown): ResultadoExecucaoCena {
  const aberto = jobs.find(podeEstarPago)
  const job = aberto ?? jobs.find(({ status }) => status !== 'completed')
  const motivo = job ? (job.ultimoErro ?? 'Resultado Agnes incerto.') : mensagemDe(erro)
  const situacao = situacaoDosJobs(jobs)
  if (situacao === 'falhou') {
    return {
      status: 'failed',
      motivo,
      interromperAgnes: /nenhuma nova chamada|chave Agnes não foi aceita/i.test(motivo),
    }
  }
  const espera = aberto ? undefined : jobs.find(({ status, espera }) => status === 'pending' && espera)?.espera
  if (espera) return { status: 'waiting', motivo, espera }
  if (situacao === 'nao-enviada' && jobs.length) {
    const categoria = CATEGORIAS.find(([forma]) => forma.test(motivo))?.[1] ?? 'preflight'
    return { status: 'blocked', motivo, categoria }
  }
  if (situacao === 'pronta') return { status: 'failed', motivo } // all this was paid before: it failed here
  return { status: 'uncertain', operationId: aberto?.jobId ?? item.operationId ?? SEM_OPERACAO, motivo }
}

interface Opcoes {
  /** Orders nothing. */
  soBuscar?: boolean
  /** Agnes has taken the order of a clip. */
  aoPedir?: () => void
}

async function executar(slug: string, item: ItemLoteHibrido, opcoes: Opcoes): Promise<ResultadoExecucaoCena> {
  const episodio = (await carregarProjeto(slug))?.episodio
  if (!episodio) return { status: 'failed', motivo: 'Projeto não encontrado.' }
  const agnes = item.providerPlanejado === 'agnes'
  try {
    const arquivos = await exportarCena(slug, episodio, item.numeroCena, {
      duracoes: duracoesPlanejadas([item]),
      animar: true,
      motor: agnes ? 'agnes' : 'kenburns',
      reaproveitar: true,
      fallbackLocal: false,
      semEsperar: true,
      ...opcoes,
    })
    const clipe = arquivos.findLast((arquivo) => arquivo.endsWith('.mp4'))
    if (!clipe) return { status: 'failed', motivo: 'Arquivo final ausente.' }
    const normalizedMediaPath = path.join(pastaProjeto(slug), clipe)
    if (!agnes) return { status: 'completed', normalizedMediaPath, cobradosSeg: 0 }
    return {
      status: 'completed',
      normalizedMediaPath,
      originalMediaPath: originalDe(normalizedMediaPath, 'agnes'),
      cobradosSeg: segundosCobrados(item, await jobsDaCena(slug, item.numeroCena)),
    }
  } catch (erro) {
    if (agnes) return julgarFalha(item, await jobsDaCena(slug, item.numeroCena), erro)
    return { status: 'failed', motivo: `Falha local ao animar a cena: ${mensagemDe(erro)}`.slice(0, 500) }
  }
}

/** Makes the clips of one scene of a batch, by the engine that is planned for it. Nothing is ever ordered twice. */
export const executarCenaLote = (slug: string, item: ItemLoteHibrido, opcoes: Opcoes = {}) =>
  comNumerosFixos(slug, () => executar(slug, item, opcoes))

/** Looks up a clip in doubt, and fetches it when it is ready. */
export async function reconciliarCenaLote(slug: string, item: ItemLoteHibrido): Promise<ResultadoExecucaoCena> {
  const jobs = await jobsDaCena(slug, item.numeroCena)
  if (situacaoDosJobs(jobs) === 'falhou') {
    const motivo = jobs.find(({ status }) => status !== 'completed')?.ultimoErro
    return { status: 'failed', motivo: motivo ?? 'Operação Agnes comprovadamente falhou.' }
  }
  if (!jobs.some(({ jobId }) => jobId)) return { status: 'uncertain', operationId: SEM_OPERACAO }
  const resultado = await executarCenaLote(slug, item, { soBuscar: true })
  // A further shot that was never ordered is not ordered here either.
  return resultado.status === 'blocked' ? { status: 'failed', motivo: resultado.motivo } : resultado
}
