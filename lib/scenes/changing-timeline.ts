import { emFila } from '@/lib/base/processo-global'
import { exigirLivre, tarefaDoProjeto } from '@/lib/storage/tarefas'
import { settleScenes } from './switch-scenes'

/**
 * Runs what changes a project's storyboard after its scenes have been made: never beside a film or a preview, which
 * are timed by it, and after any run that is writing it. Whoever asks for the same meanwhile gets the same answer.
 */
export async function changingTimeline<T>(slug: string, what: string, change: () => Promise<T>): Promise<T> {
  exigirLivre(slug, 'previa')
  const result = await tarefaDoProjeto<() => T>(slug, { tipo: 'video-final' }, what, async ({ responder }) => {
    const changed = emFila(`diretor:${slug}`, async () => {
      await settleScenes(slug)
      return change()
    })
    // Its failure is told here and is none of the film's.
    const fail = (failure: unknown) => () => {
      throw failure
    }
    responder(await changed.then((value) => () => value, fail))
  })
  return result()
}
