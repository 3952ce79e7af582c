import { availableParallelism } from 'node:os'
import { seLivre } from '@/lib/base/processo-global'

/**
 * Scenes are asked for one at a time, which would leave most cores idle: the next ones are begun beside the asked one.
 * Only a few, so that the work soon ends when nobody asks any more. Whatever fails here is told when it is asked for.
 */
export function adiantar(slug: string, proximas: number[], fazer: (numeroCena: number) => Promise<unknown>): void {
  for (const proxima of proximas.slice(0, 2 * availableParallelism())) {
    seLivre(`adiantar:${slug}/${proxima}`, () => fazer(proxima))?.catch(() => {})
  }
}
