import type { EsperaAgnes } from '@/comum/animacao-agnes'
import { registroGlobal } from '@/lib/base/processo-global'

// Two things are no failures but a matter of time: free keys may order one film a minute, and her queue is often full.

const PAUSAS_MS: Record<EsperaAgnes['motivo'], number> = { ritmo: 60_000, fila: 180_000 }

/** Nobody says how often a key may order: the first refusal tells, and from then on orders keep their distance. */
const vez = () =>
  registroGlobal('__lumoraVezNaAgnes', () => ({
    devagar: false,
    livreEm: 0,
    motivo: 'ritmo' as EsperaAgnes['motivo'],
  }))

/** Takes the turn to order a film. Where it is not free yet, tells until when and why, and nothing is to be sent. */
export function tomarVez(): EsperaAgnes | null {
  const estado = vez()
  const { livreEm, motivo, devagar } = estado
  if (livreEm > Date.now()) return { motivo, ate: new Date(livreEm).toISOString() }
  if (devagar) Object.assign(estado, { livreEm: Date.now() + PAUSAS_MS.ritmo, motivo: 'ritmo' })
  return null
}

/** After an order that was refused for lack of time or room: nobody orders before this. */
export function adiarPedidos(motivo: EsperaAgnes['motivo'], pedidaSeg = 0): EsperaAgnes {
  const estado = vez()
  const livreEm = Date.now() + Math.max(PAUSAS_MS[motivo], 1000 * (pedidaSeg || 0))
  Object.assign(estado, { livreEm, motivo, devagar: estado.devagar || motivo === 'ritmo' })
  return { motivo, ate: new Date(livreEm).toISOString() }
}
