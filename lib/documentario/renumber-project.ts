import { readdir, readFile } from 'node:fs/promises'
import path from 'node:path'
import type { JobAnimacaoAgnes, JobsAnimacaoAgnes } from '@/comum/animacao-agnes'
import type { FalhaImagem } from '@/comum/contratos/imagens'
import type { Cena, Episodio } from '@/comum/episodio'
import { tomadasDoEpisodio } from '@/comum/imagens/chave'
import { mesclarPlanoComExistente, type PlanoMotorImagens, planejarProvedoresImagem } from '@/comum/imagens/plano-motor'
import type { Projeto } from '@/comum/projeto'
import { type ImagensFeitas, origemDasCenas, origensDoEpisodio } from '@/comum/situacao'
import type { StoryboardProfissional, TimelineShot, TimelineVisual } from '@/comum/storyboard'
import { naFilaDoArquivo } from '@/lib/base/json'
import { trocarInteira } from '@/lib/base/troca-inteira'
import { lerMetadataExistente } from '@/lib/narracao/qv-audio-pipeline'
import { trocarNumeros } from '@/lib/storage/numeros-das-cenas'
import { pastaProjeto } from '@/lib/storage/pasta-projeto'
import { roteiroParaTexto } from '@/lib/storage/roteiro-texto'
import { toClockTimeline, toTimelineCsv } from '@/lib/storyboard/clock/timeline-export'
import { repairStoryboard, requireStoryboard, saveProfessionalStoryboard } from '@/lib/storyboard/record'
import { storyboardToTimeline } from '@/lib/storyboard/timeline-store'
import { cenaDoShot } from './episode'
import { type NewNumber, renumberName, renumberRecord } from './scene-numbers'
import { whenSettled } from './switch-scenes'

const shotsOf = ({ blocks }: StoryboardProfissional) => blocks.flatMap(({ shots }) => shots)

const json = (value: unknown): string => JSON.stringify(value, null, 2)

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

/** Records that name scenes in their keys, names and paths, with what else follows from that. */
const RECORDS: Record<string, (record: never) => unknown> = {
  'agnes/imagens-origem.json': (record) => record,
  'agnes/imagem-operacoes.json': (record) => record,
  'agnes/animacao-jobs.json': ofClips,
  'agnes/producao-estado.json': (record) => record,
  'imagens/encomendas.json': (record) => record,
  'qv/_geracao_imagens_checkpoint.json': ofBatches,
}

const PROJECT = 'projeto.json'
const ENGINES = 'imagens/plano-motor.json'
const LOCAL_CLIPS = 'animacoes/estado-local.json'
const TIMELINE = 'qv/metadata/visual_timeline.json'
/** Plans for scenes that are no longer the same. */
const OUTDATED = ['agnes/plano-hibrido.json', 'agnes/plano-economico.json']
const MEDIA = ['imagens', 'animacoes', 'agnes/imagens']

/** Runs `fn` while nobody else changes one of these files. */
const whileNobodyWrites = <T>(files: string[], fn: () => Promise<T>): Promise<T> =>
  files.reduceRight((inner, file) => () => naFilaDoArquivo(file, inner), fn)()

/** A record that may be missing. One that is broken is left to whoever reads it. */
const readRecord = <T>(folder: string, file: string): Promise<T | null> =>
  readFile(path.join(folder, file), 'utf8')
    .then(JSON.parse, () => null)
    .catch(() => null)

/** Where each shot went. What earlier scenes have left behind the last one goes on lying behind it. */
function numbersBetween(before: StoryboardProfissional, after: StoryboardProfissional): NewNumber {
  const [old, now] = [before, after].map((storyboard) => shotsOf(storyboard).map(({ shotId }) => shotId)) as [
    string[],
    string[],
  ]
  const places = new Map(now.map((shotId, i) => [shotId, i + 1]))
  const numbers = old.map((shotId) => {
    const place = places.get(shotId)
    if (place) return place
    throw new Error(`O shot ${shotId} se perdeu na nova linha do tempo. Nada foi alterado.`)
  })
  return (number) => numbers[number - 1] ?? number + now.length - old.length
}

/** A scene of the user's at its new time, and where its block has got further pictures, with the words that it has there. */
function moveScene(scene: Cena, shot: TimelineShot, grown: boolean): Cena {
  const { numero, narracao, inicioSeg, fimSeg, duracaoSegundos, tomadas } = cenaDoShot(shot)
  const { descricao, durationSec } = tomadas[0] as Cena['tomadas'][number]
  const moved = scene.tomadas.map((tomada) => ({ ...tomada, durationSec, ...(grown && { descricao }) }))
  return { ...scene, numero, inicioSeg, fimSeg, duracaoSegundos, ...(grown && { narracao }), tomadas: moved }
}

/** What each picture was made of, under its new key. One that was current stays so although its words have moved. */
function moveOrigins(made: ImagensFeitas, before: Episodio, after: Episodio, to: NewNumber): ImagensFeitas {
  const [then, now] = [origensDoEpisodio(before), origensDoEpisodio(after)]
  return Object.fromEntries(
    Object.entries(made).map(([key, origin]) => {
      const next = renumberName(key, to)
      return [next, origin === then[key] ? (now[next] ?? origin) : origin]
    }),
  )
}

/** The same engines for more pictures: the user is to see the plan, and its price, before it holds. */
function planAgain({ config, itens, ...plan }: PlanoMotorImagens, episode: Episodio, to: NewNumber): PlanoMotorImagens {
  const { confirmadoEm: _, ...wanted } = config
  return {
    ...plan,
    config: { ...wanted, versaoPlano: config.versaoPlano + 1 },
    itens: mesclarPlanoComExistente(
      planejarProvedoresImagem(tomadasDoEpisodio(episode), config),
      renumberRecord(itens, to),
    ),
    atualizadoEm: new Date().toISOString(),
  }
}

/** The pictures and clips that get other numbers, the highest first: each name is free by its turn. */
async function mediaToRename(folder: string, to: NewNumber): Promise<[string, string][]> {
  const found = await Promise.all(
    MEDIA.map(async (place) => {
      const names = await readdir(path.join(folder, place)).catch(() => [])
      return names.map((name) => ({ number: Number(/\d+/.exec(name)?.[0]), place, name, next: renumberName(name, to) }))
    }),
  )
  return found
    .flat()
    .filter(({ name, next }) => name !== next)
    .sort((a, b) => b.number - a.number)
    .map(({ place, name, next }) => [`${place}/${name}`, `${place}/${next}`])
}

interface Moving {
  slug: string
  folder: string
  project: Projeto & { episodio: Episodio }
  before: StoryboardProfissional
  after: StoryboardProfissional
  /** Whether there are more shots than before; else only their times are others. */
  grown: boolean
}

/** The timeline of a storyboard. One that has only been timed anew keeps the words of its shots. */
async function timelineOf({ folder, after, grown }: Moving): Promise<TimelineVisual> {
  const old = await readRecord<TimelineVisual>(folder, TIMELINE)
  const timeline = storyboardToTimeline(repairStoryboard(structuredClone(after)), old?.alignmentMethod)
  if (!grown && old?.shots.length === timeline.totalShots) {
    for (const [i, shot] of timeline.shots.entries()) {
      shot.narrationExcerpt = old.shots[i]?.narrationExcerpt ?? shot.narrationExcerpt
    }
  }
  return timeline
}

/** Brings a storyboard, and everything that goes by its numbers, into the place of the one before. */
async function move(moving: Moving): Promise<void> {
  const { slug, folder, project, before, after, grown } = moving
  const to = numbersBetween(before, after)
  const [timeline, narration] = [await timelineOf(moving), await lerMetadataExistente(slug)]
  const scenes = new Map(project.episodio.cenas.map((scene) => [to(scene.numero), scene]))
  const isCurrent = project.episodio.feitoDe === origemDasCenas(narration?.generatedAt, before.createdAt)
  const episodio: Episodio = {
    ...project.episodio,
    cenas: timeline.shots.map((shot) => {
      const scene = scenes.get(shot.globalIndex)
      return scene ? moveScene(scene, shot, grown) : cenaDoShot(shot)
    }),
    // A page that still shows the scenes as they were must not put them back.
    feitoDe: origemDasCenas(isCurrent ? narration?.generatedAt : 'antes', after.createdAt),
  }
  const imagensFeitas = moveOrigins(project.imagensFeitas ?? {}, project.episodio, episodio, to)
  const escrever: Record<string, string | null> = {
    [PROJECT]: json({ ...project, episodio, imagensFeitas, atualizadoEm: new Date().toISOString() }),
    'roteiro.txt': roteiroParaTexto(episodio),
    'qv/metadata/professional-storyboard.json': json(after),
    [TIMELINE]: json(timeline),
    'qv/metadata/timeline.json': json(toClockTimeline(after, narration?.audioAbsPath ?? '', after.totalDurationMs)),
    'qv/metadata/timeline.csv': toTimelineCsv(after),
  }
  if (grown) {
    for (const [file, complete] of Object.entries(RECORDS)) {
      const record = await readRecord<never>(folder, file)
      if (record) escrever[file] = json(complete(renumberRecord(record, to)))
    }
    const plan = await readRecord<PlanoMotorImagens>(folder, ENGINES)
    if (Array.isArray(plan?.itens) && plan.config) escrever[ENGINES] = json(planAgain(plan, episodio, to))
    const clips = await readRecord<{ cenas?: Record<string, unknown> }>(folder, LOCAL_CLIPS)
    if (clips?.cenas) {
      const cenas = Object.fromEntries(Object.entries(clips.cenas).map(([number, last]) => [to(Number(number)), last]))
      escrever[LOCAL_CLIPS] = json({ ...clips, cenas })
    }
    for (const file of OUTDATED) escrever[file] = null
  }
  await trocarInteira(folder, { escrever, renomear: grown ? await mediaToRename(folder, to) : [] })
}

/**
 * Stores a storyboard that was timed anew or has got further shots. The project's scenes follow it, and with them every
 * picture, clip, order and plan: all of it, or nothing where a step fails. Scenes that are not those of the storyboard stay.
 */
export async function storeWithScenes(slug: string, after: StoryboardProfissional): Promise<void> {
  const folder = pastaProjeto(slug)
  const files = [PROJECT, ENGINES, LOCAL_CLIPS, TIMELINE, ...Object.keys(RECORDS), ...OUTDATED]
  const change = async () => {
    const [project, before] = [await readRecord<Projeto>(folder, PROJECT), await requireStoryboard(slug)]
    const { episodio } = project ?? {}
    const shots = shotsOf(before).length
    const fits = episodio?.cenas.length === shots && episodio.cenas.every(({ numero }, i) => numero === i + 1)
    if (!project || !episodio || !fits) return saveProfessionalStoryboard(slug, after)
    after.createdAt = after.updatedAt = new Date().toISOString()
    const grown = shotsOf(after).length > shots
    await move({ slug, folder, project: { ...project, episodio }, before, after, grown })
  }
  await trocarNumeros(slug, () =>
    whenSettled(slug, () =>
      whileNobodyWrites(
        files.map((file) => path.join(folder, file)),
        change,
      ),
    ),
  )
}
