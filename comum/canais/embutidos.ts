import { KERVALA } from './kervala'
import { LUNEDRA } from './lunedra'
import { QUORVEL } from './quorvel'
import type { CanalEditorial } from './tipos'
import { YRVANA } from './yrvana'

/** The channels that come with the program. A new channel takes from the first what its author doesn't give. */
export const CANAIS_EMBUTIDOS: readonly CanalEditorial[] = [QUORVEL, YRVANA, LUNEDRA, KERVALA]
