import { writeFile } from 'node:fs/promises'
import type { PedidoCenas } from '@/comum/contratos/storyboard'
import { impressao } from '@/comum/hash'
import type { FeitoDe } from '@/comum/situacao'
import type { TimelineVisual } from '@/comum/storyboard'
import { mensagemDe } from '@/lib/base/erro-app'
import { escreverJsonAtomico, lerJsonSeguro } from '@/lib/base/json'
import { trocarArquivo } from '@/lib/base/pastas'
import { arquivoQV } from '@/lib/storage/arquivos-do-projeto'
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
  /** The title that the project's episode had when it began. */
  titleBefore?: string | undefined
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

type Told = Pick<ScenesRun, 'slug' | 'roteiro' | 'titulo' | 'emergencyMode' | 'signal'> & { recriar?: boolean }

interface Read {
  feitoDe: FeitoDe
  context: DocumentaryContext
}

/**
 * What the whole documentary is about. The text model reads a script once, unless everything is to be made anew. The
 * emergency mode is for the hour in which it does not answer.
 */
export async function contextOf(told: Told): Promise<DocumentaryContext> {
  const { slug, roteiro, titulo, emergencyMode, signal, recriar } = told
  if (emergencyMode) return withSettingOf(minimalContext(roteiro, titulo), [roteiro])
  const file = arquivoQV(slug, 'documentary-context.json')
  const feitoDe = impressao(roteiro, titulo)
  const before = recriar ? null : await lerJsonSeguro<Read | null>(file, null)
  if (before?.feitoDe === feitoDe) return before.context
  const context = await createDocumentaryContext(roteiro, titulo, signal)
  const read: Read = { feitoDe, context }
  if (context._fromLLM) await escreverJsonAtomico(file, read).catch(() => {}) // then it is read once more
  return context
}
