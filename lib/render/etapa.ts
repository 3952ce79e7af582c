import type { SecoesEdicao } from '@/comum/edicao'
import type {
  EventoOverlaySemantico,
  EventoTransicaoIdentidade,
  SynchronizationRepairResult,
} from '@/comum/video-final'
import { mensagemDe } from '@/lib/base/erro-app'
import { exigirClipe } from '@/lib/ffmpeg/clipe'
import { medirDuracaoAudioMs } from '@/lib/ffmpeg/duracao'
import type { FrameTimeline } from '@/lib/storyboard/clock/frame-timeline'
import type { DecodedAudioMetadata } from './audio-master'
import type { ClipesPorShot } from './clipes-do-filme'
import type { IntroMontada } from './etapas/introducao/montar'
import type { FalhaEventoVisual } from './etapas/plano-edicao/camadas'

/** What a run is asked for. A section that is absent leaves its stage out. */
export interface RepairSynchronizationOptions extends Partial<Omit<SecoesEdicao, 'legenda'>> {
  /** Decodes and computes only; nothing of the project's timeline is written. */
  dryRun?: boolean
  /** Stores the new times but makes no video. */
  skipCompilation?: boolean
  skipValidation?: boolean
  legendas?: SecoesEdicao['legenda']
  /** The channel's own typing sound, for the title card. */
  arquivoTecladoCanal?: string | null
}

/** What all stages of one run have in common. */
export interface Obra {
  slug: string
  opcoes: RepairSynchronizationOptions
  timeline: FrameTimeline
  clipes: ClipesPorShot
  /** The narration by itself, without an intro. */
  narracao: DecodedAudioMetadata
  /** The project's folder of films. */
  pastaExport: string
  /** For files that only this run needs, also from stage to stage; it goes when the run ends. */
  pastaDeTrabalho: string
  registrar: (linha: string) => void
}

/** The film as the last good stage left it. */
export interface Filme {
  /** Its picture; from the joining of the sound on, with it. */
  video: string
  /** All that is heard in it, as WAV. Who adds a sound mixes from this and joins the mix to the copied picture. */
  som: string
  /** How much later everything comes than in the narration: the length of the intro. */
  inicioMs: number
  /** The mixes that stages have made, each with all that was heard up to then. */
  mixagens: { musica?: string; sfx?: string }
  /** What stands in front of it, for those who tell of it or take its sounds apart. */
  introducao?: IntroMontada
  /** The track that is heard in it. */
  faixaDaMusica?: string
  /** What the editing plan has laid over it, and what it could not. */
  camadas?: CamadasDoFilme
}

interface CamadasDoFilme {
  transicoes: { aplicadas: EventoTransicaoIdentidade[]; falhas: FalhaEventoVisual<EventoTransicaoIdentidade>[] }
  overlays: { aplicados: EventoOverlaySemantico[]; falhas: FalhaEventoVisual<EventoOverlaySemantico>[] }
}

export type Relato = Partial<SynchronizationRepairResult>

type CampoDeAviso =
  'aberturaAviso' | 'editingPlanAviso' | 'musicaAviso' | 'sfxAviso' | 'legendaErro' | 'marcaDaguaAviso'

/**
 * One step of the finishing. It takes the film and gives the next one, in a file of its own; without `filme` the film
 * stays, as where nothing was asked for or where a file is written beside it. `relato` holds the stage's own fields of
 * the report and no others. Throwing costs the film nothing, unless it is essential: it goes on as it was.
 */
export interface Etapa {
  aplicar: (filme: Filme, obra: Obra) => Promise<{ filme?: Filme; relato?: Relato }>
  /** The field that tells why it failed, where the report has one. */
  campoDoAviso?: CampoDeAviso
  /** The line of the log that does. */
  avisar: (motivo: string) => string
  /** Without it there shall be no film at all: its failure ends the run. */
  essencial?: boolean
}

async function exigirFilme({ video, som }: Filme): Promise<void> {
  await exigirClipe(video)
  await medirDuracaoAudioMs(som)
}

/**
 * Leads a film through stages, one after the other. Each gets the last good film, whatever became of those before; why
 * one has failed stands in `avisos`.
 */
export async function percorrer(
  etapas: Etapa[],
  inicial: Filme,
  obra: Obra,
): Promise<{ filme: Filme; relato: Relato; avisos: string[] }> {
  let filme = inicial
  const relato: Relato = {}
  const avisos: string[] = []
  for (const { aplicar, campoDoAviso, avisar, essencial } of etapas) {
    try {
      const feito = await aplicar(filme, obra)
      if (feito.filme) await exigirFilme(feito.filme)
      filme = feito.filme ?? filme
      Object.assign(relato, feito.relato)
    } catch (erro) {
      if (essencial) throw erro
      const motivo = mensagemDe(erro)
      avisos.push(avisar(motivo))
      obra.registrar(`Aviso: ${avisar(motivo)}`)
      if (campoDoAviso) relato[campoDoAviso] = motivo
    }
  }
  return { filme, relato, avisos }
}
