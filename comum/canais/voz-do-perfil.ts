import type { ProvedorVoz } from '../config-narracao'
import { VOZES_DORERAVIZOV } from '../vozes'
import type { PerfilOperacionalCanal } from './perfil-operacional'

/** The key of a premium voice, which users also write by its name or its id at the service. */
function chavePremium(escrita: string): string | undefined {
  const procurada = escrita.toLowerCase()
  const voz = Object.entries(VOZES_DORERAVIZOV).find(([chave, { id, nome }]) =>
    [chave, id, nome].some((dela) => dela.toLowerCase() === procurada),
  )
  return voz?.[0]
}

/** The voice that a channel's profile names; null where it leaves the choice to the user's defaults. */
export function vozDoPerfil(
  narration: Partial<PerfilOperacionalCanal['narration']> | null | undefined,
): { provider: ProvedorVoz; voiceId: string } | null {
  const voiceId = narration?.voiceId?.trim()
  if (!voiceId) return null
  const chave = chavePremium(voiceId)
  // Profiles write the premium service in small letters, voice lists don't.
  const { provider } = narration ?? {}
  const premium = provider ? provider.toLowerCase() === 'doreravizov' : chave !== undefined
  if (!premium) return { provider: 'azureSpeech', voiceId }
  return chave ? { provider: 'doreRavizov', voiceId: chave } : null // another voice would be paid for in its place
}
