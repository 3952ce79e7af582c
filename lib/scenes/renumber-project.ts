import type { Cena, Episodio } from '@/comum/episodio'
import type { AlinhamentoNarracao } from '@/comum/narracao'
import type { Projeto } from '@/comum/projeto'
import { type ImagensFeitas, origemDasCenas, origensDoEpisodio } from '@/comum/situacao'
import { gerarSRTGenerico, lerSRT } from '@/comum/srt'
import type { StoryboardProfissional, TimelineShot } from '@/comum/storyboard'
import { trocarInteira } from '@/lib/base/troca-inteira'
import { paraMs } from '@/lib/narracao/alinhamento'
import { lerAlinhamento } from '@/lib/narracao/ler-alinhamento'
import { lerMetadataExistente } from '@/lib/narracao/qv-audio-pipeline'
import { type NovoNumero, registroQV, renumerarNome } from '@/lib/storage/arquivos-do-projeto'
import { trocarNumeros } from '@/lib/storage/numeros-das-cenas'
import { pastaProjeto } from '@/lib/storage/pasta-projeto'
import { projetoLegivel } from '@/lib/storage/projetos'
import { roteiroParaTexto } from '@/lib/storage/roteiro-texto'
import { toClockTimeline, toTimelineCsv } from '@/lib/storyboard/clock/timeline-export'
import { repairStoryboard, requireStoryboard, saveProfessionalStoryboard } from '@/lib/storyboard/record'
import { storyboardToTimeline } from '@/lib/storyboard/timeline-store'
import { cenaDoShot } from './episode'
import { PROJECT, readRecord, renumberFiles, whileNobodyWrites } from './numbered-files'
import { whenSettled } from './switch-scenes'

const shotsOf = ({ blocks }: StoryboardProfissional) => blocks.flatMap(({ shots }) => shots)

const json = (value: unknown): string => JSON.stringify(value, null, 2)

const TIMELINE = registroQV('visual_timeline.json')

/** Where each shot went. What earlier scenes have left behind the last one goes on lying behind it. */
function numbersBetween(before: StoryboardProfissional, after: StoryboardProfissional): NovoNumero {
  const [old, now] = [shotsOf(before), shotsOf(after)]
  const places = new Map(now.map(({ shotId }, i) => [shotId, i + 1]))
  const numbers = old.map(({ shotId }) => {
    const place = places.get(shotId)
    if (place) return place
    throw new Error(`O shot ${shotId} se perdeu na nova linha do tempo. Nada foi alterado.`)
  })
  return (number) => numbers[number - 1] ?? number + now.length - old.length
}

/** A scene of the user's at its new time, with the words that it has there. */
function moveScene(scene: Cena, shot: TimelineShot): Cena {
  const { tomadas, ...place } = cenaDoShot(shot)
  const { descricao, durationSec } = tomadas[0] as Cena['tomadas'][number]
  return { ...scene, ...place, tomadas: scene.tomadas.map((tomada) => ({ ...tomada, descricao, durationSec })) }
}

/** What each picture was made of, under its new key. One that was current stays so although its words have moved. */
function moveOrigins(made: ImagensFeitas, before: Episodio, after: Episodio, to: NovoNumero): ImagensFeitas {
  const [then, now] = [origensDoEpisodio(before), origensDoEpisodio(after)]
  return Object.fromEntries(
    Object.entries(made).map(([key, origin]) => {
      const next = renumerarNome(key, to)
      return [next, origin === then[key] ? (now[next] ?? origin) : origin]
    }),
  )
}

/** A new clock for all that is timed by the narration, subtitles included. */
interface NewTimes {
  alignment: AlinhamentoNarracao
  toHeard: (ms: number) => number
}

const ALIGNMENT = registroQV('narration_alignment.json')

function moveSubtitles(srt: string, { toHeard }: NewTimes): string {
  const move = (seconds: number) => toHeard(paraMs(seconds)) / 1000
  return gerarSRTGenerico(
    lerSRT(srt).map(({ inicioSeg, fimSeg, texto }) => ({ inicioSeg: move(inicioSeg), fimSeg: move(fimSeg), texto })),
  )
}

interface Moving {
  slug: string
  folder: string
  project: Projeto & { episodio: Episodio }
  before: StoryboardProfissional
  after: StoryboardProfissional
  /** Whether there are more shots than before; else only their times are others. */
  grown: boolean
  times?: NewTimes | undefined
}

/** Brings a storyboard, and everything that goes by its numbers, into the place of the one before. */
async function move({ slug, folder, project, before, after, grown, times }: Moving): Promise<void> {
  const to = numbersBetween(before, after)
  const alignment = times?.alignment ?? (await lerAlinhamento(slug))
  const timeline = storyboardToTimeline(repairStoryboard(structuredClone(after)), alignment)
  const narration = await lerMetadataExistente(slug)
  const scenes = new Map(project.episodio.cenas.map((scene) => [to(scene.numero), scene]))
  const isCurrent = project.episodio.feitoDe === origemDasCenas(narration?.generatedAt, before.createdAt)
  const episodio: Episodio = {
    ...project.episodio,
    cenas: timeline.shots.map((shot) => {
      const scene = scenes.get(shot.globalIndex)
      return scene ? moveScene(scene, shot) : cenaDoShot(shot)
    }),
    ...(times && { srt: moveSubtitles(project.episodio.srt ?? '', times) }),
    // A page that still shows the scenes as they were must not put them back.
    feitoDe: origemDasCenas(isCurrent ? narration?.generatedAt : 'antes', after.createdAt),
  }
  const imagensFeitas = moveOrigins(project.imagensFeitas ?? {}, project.episodio, episodio, to)
  const atualizadoEm = new Date().toISOString()
  const escrever = {
    [PROJECT]: json(projetoLegivel({ ...project, episodio, imagensFeitas, atualizadoEm }, folder)),
    'roteiro.txt': roteiroParaTexto(episodio),
    [registroQV('professional-storyboard.json')]: json(after),
    [TIMELINE]: json(timeline),
    [registroQV('timeline.json')]: json(toClockTimeline(after, narration?.audioAbsPath ?? '', after.totalDurationMs)),
    [registroQV('timeline.csv')]: toTimelineCsv(after),
    ...(times && { [ALIGNMENT]: json(times.alignment), 'legenda.srt': episodio.srt ?? '' }),
  }
  const numbered = grown ? await renumberFiles(folder, to, episodio) : { escrever: {}, renomear: [] }
  await trocarInteira(folder, { escrever: { ...escrever, ...numbered.escrever }, renomear: numbered.renomear })
}

/**
 * Stores a storyboard that was timed anew or has got further shots. The project's scenes follow it, and with them every
 * picture, clip, order and plan: all of it, or nothing where a step fails. Scenes that are not those of the storyboard stay.
 */
export async function storeWithScenes(slug: string, after: StoryboardProfissional, times?: NewTimes): Promise<void> {
  const folder = pastaProjeto(slug)
  const before = await requireStoryboard(slug)
  const shots = shotsOf(before).length
  const grown = shotsOf(after).length > shots
  const change = async () => {
    const project = projetoLegivel(await readRecord(folder, PROJECT), folder)
    const { episodio } = project ?? {}
    const fits = episodio?.cenas.length === shots && episodio.cenas.every(({ numero }, i) => numero === i + 1)
    if (!project || !episodio || !fits) {
      if (!times) await saveProfessionalStoryboard(slug, after)
      return
    }
    after.createdAt = after.updatedAt = new Date().toISOString()
    await move({ slug, folder, project: { ...project, episodio }, before, after, grown, times })
  }
  const switchAll = () => whenSettled(slug, () => whileNobodyWrites(folder, change, [TIMELINE]))
  await (grown ? trocarNumeros(slug, switchAll) : switchAll())
}
