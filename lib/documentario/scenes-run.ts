import { writeFile } from 'node:fs/promises'
import type { PedidoCenas } from '@/comum/contratos/storyboard'
import type { TimelineVisual } from '@/comum/storyboard'
import { ateCancelar } from '@/lib/base/com-limite'
import { mensagemDe } from '@/lib/base/erro-app'
import { trocarArquivo } from '@/lib/base/pastas'
import { arquivoQV } from '@/lib/narracao/qv-audio-pipeline'
import {
  createDocumentaryContext,
  type DocumentaryContext,
  minimalContext,
} from '@/lib/storyboard/context/documentary-context'
import { withSettingOf } from '@/lib/storyboard/context/local-context'

/** One run of the scenes step: what was asked for, and how it reports. */
export interface ScenesRun extends Required<Omit<PedidoCenas, 'jobId' | 'duracaoSolicitadaSeg'>> {
  /** The project has scenes to live by until these are finished, which are therefore made beside them. */
  inWork: boolean
  /** When the narration was made. */
  narratedAt: string
  /** Where the job's progress stands when the cutting begins. */
  cutAt: number
  report: (percentual: number, mensagem: string) => void
  /** Aborted once the page has gone away. */
  signal: AbortSignal
}

/** What either way of cutting the narration ends in. */
export interface Scenes {
  timeline: TimelineVisual
  /** When their storyboard was begun. */
  createdAt: string
  shotsComErro: number
  promptsLocais: number
}

/** The script as it was narrated, by which a project is resumed. Its loss stops nothing. */
export async function keepScript({ slug, roteiro }: ScenesRun): Promise<void> {
  const file = arquivoQV(slug, 'roteiro.txt')
  try {
    await trocarArquivo(file, (temporary) => writeFile(temporary, roteiro))
  } catch (erro) {
    console.warn('[cenas] roteiro.txt não foi gravado:', mensagemDe(erro))
  }
}

type Told = Pick<ScenesRun, 'roteiro' | 'titulo' | 'emergencyMode' | 'signal'>

/** What the whole documentary is about. The emergency mode is for the hour in which the text model does not answer. */
export const contextOf = async ({ roteiro, titulo, emergencyMode, signal }: Told): Promise<DocumentaryContext> =>
  emergencyMode
    ? withSettingOf(minimalContext(roteiro, titulo), [roteiro])
    : ateCancelar(createDocumentaryContext(roteiro, titulo), signal)
