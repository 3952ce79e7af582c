import { availableParallelism } from 'node:os'
import pLimit from 'p-limit'
import { registroGlobal } from '@/lib/base/processo-global'

/** Runs `fn` as soon as a core is free for it: every encoder that works on one thread starts through here. */
export const comVaga = <T>(fn: () => Promise<T>): Promise<T> =>
  registroGlobal('__lumoraVagasFfmpeg', () => pLimit(availableParallelism()))(fn)

/** So many pieces of a film at once keep the cores busy and all FFmpegs together under a gigabyte. */
export const PEDACOS_DE_UMA_VEZ = 8
