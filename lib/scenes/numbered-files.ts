import { readdir, readFile } from 'node:fs/promises'
import path from 'node:path'
import type { JobAnimacaoAgnes, JobsAnimacaoAgnes } from '@/comum/animacao-agnes'
import type { FalhaImagem } from '@/comum/contratos/imagens'
import type { Episodio } from '@/comum/episodio'
import { tomadasDoEpisodio } from '@/comum/imagens/chave'
import { mesclarPlanoComExistente, type PlanoMotorImagens, planejarProvedoresImagem } from '@/comum/imagens/plano-motor'
import { ehRegistro } from '@/comum/registro'
import { naFilaDoArquivo } from '@/lib/base/json'
import type { TrocaInteira } from '@/lib/base/troca-inteira'
import { CHECKPOINT_DAS_IMAGENS, type NovoNumero, renumerarNome } from '@/lib/storage/arquivos-do-projeto'

/** A key, a name or the path of a file. Addresses are those of other computers. */
const renumberText = (text: string, to: NovoNumero): string =>
  text.includes('://') ? text : text.replace(/[^\\/]+$/, (name) => renumerarNome(name, to))

/** A record in which everything that is named after a scene has its new number, keys included. */
function renumberRecord<T>(value: T, to: NovoNumero): T {
  const renumber = (part: unknown): unknown => {
    if (typeof part === 'string') return renumberText(part, to)
    if (Array.isArray(part)) return part.map(renumber)
    if (!ehRegistro(part)) return part
    return Object.fromEntries(Object.entries(part).map(([key, inner]) => [renumerarNome(key, to), renumber(inner)]))
  }
  return renumber(value) as T
}

interface Renumbering {
  to: NovoNumero
  /** The scenes for which the engines of the pictures are planned at once. */
  episode?: Episodio
}

/** What a clip on its way is made of names its scene, too. Without it, what was paid is fetched and not ordered again. */
const fetchable = ({ assinaturaEntrada, ...job }: JobAnimacaoAgnes): JobAnimacaoAgnes =>
  job.jobId && job.status !== 'completed' ? job : { ...job, assinaturaEntrada }

const ofClips = ({ jobs, ...rest }: JobsAnimacaoAgnes) => ({
  ...rest,
  jobs: Object.fromEntries(Object.entries(jobs ?? {}).map(([scene, job]) => [scene, fetchable(job)])),
})

const ofBatches = ({ falhas = [], ...rest }: { falhas?: FalhaImagem[] }) => ({
  ...rest,
  falhas: falhas.map((failure) => ({ ...failure, numero: Number.parseInt(failure.chave, 10) })),
})

const ofLocalClips = ({ cenas = {}, ...rest }: { cenas?: Record<string, unknown> }, { to }: Renumbering) => ({
  ...rest,
  cenas: Object.fromEntries(Object.entries(cenas).map(([number, last]) => [to(Number(number)), last])),
})

/** The same engines for more pictures: the user is to see the plan, and its price, before it holds. */
function planAgain(plan: PlanoMotorImagens, { episode }: Renumbering): PlanoMotorImagens {
  const { config, itens } = plan
  if (!episode || !config || !Array.isArray(itens)) return plan // edited by hand, and no plan any more
  const { confirmadoEm: _, ...wanted } = config
  return {
    ...plan,
    config: { ...wanted, versaoPlano: config.versaoPlano + 1 },
    itens: mesclarPlanoComExistente(planejarProvedoresImagem(tomadasDoEpisodio(episode), config), itens),
    atualizadoEm: new Date().toISOString(),
  }
}

const asItIs = (record: unknown) => record

/** Records that name scenes in their keys, names and paths, with what else follows from new numbers there. */
const RECORDS: Record<string, (record: never, renumbering: Renumbering) => unknown> = {
  'agnes/imagens-origem.json': asItIs,
  'agnes/imagem-operacoes.json': asItIs,
  'agnes/animacao-jobs.json': ofClips,
  'agnes/producao-estado.json': asItIs,
  'animacoes/estado-local.json': ofLocalClips,
  'imagens/encomendas.json': asItIs,
  'imagens/plano-motor.json': planAgain,
  [CHECKPOINT_DAS_IMAGENS]: ofBatches,
  // Plans for scenes that are no longer the same.
  'agnes/plano-hibrido.json': () => null,
  'agnes/plano-economico.json': () => null,
}

/** The project's own record. */
export const PROJECT = 'projeto.json'

/** Runs `fn` while nobody else changes a project's record, those that name its scenes, or one of these. */
export const whileNobodyWrites = <T>(folder: string, fn: () => Promise<T>, files: string[] = []): Promise<T> =>
  [PROJECT, ...files, ...Object.keys(RECORDS)].reduceRight(
    (inner, file) => () => naFilaDoArquivo(path.join(folder, file), inner),
    fn,
  )()

/** A record that may be missing. One that is broken is left to whoever reads it. */
export const readRecord = <T>(folder: string, file: string): Promise<T | null> =>
  readFile(path.join(folder, file), 'utf8')
    .then(JSON.parse)
    .catch(() => null)

const MEDIA = ['imagens', 'animacoes', 'agnes/imagens']

/** The pictures and clips that get other numbers. */
async function mediaToRename(folder: string, to: NovoNumero): Promise<[string, string][]> {
  const found = await Promise.all(
    MEDIA.map(async (place) => {
      const names = await readdir(path.join(folder, place)).catch(() => [])
      return names.map((name): [string, string] => [`${place}/${name}`, `${place}/${renumerarNome(name, to)}`])
    }),
  )
  return found.flat().filter(([name, next]) => name !== next)
}

/** What new numbers of the scenes change in a project's folder, beside the scenes themselves. */
export async function renumberFiles(folder: string, to: NovoNumero, episode?: Episodio): Promise<TrocaInteira> {
  const escrever: TrocaInteira['escrever'] = {}
  for (const [file, follow] of Object.entries(RECORDS)) {
    const record = await readRecord<never>(folder, file)
    const next = record && follow(renumberRecord(record, to), { to, ...(episode && { episode }) })
    if (record) escrever[file] = next ? JSON.stringify(next, null, 2) : null
  }
  return { escrever, renomear: await mediaToRename(folder, to) }
}
