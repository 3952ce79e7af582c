import type { ProvedorVoz } from '../config-narracao'
import { ehChaveVozDoreRavizov } from '../vozes'
import type { PerfilOperacionalCanal } from './perfil-operacional'

/** The voice that a channel's profile names; null where it leaves the choice to the user's defaults. */
export function vozDoPerfil(
  narration: Partial<PerfilOperacionalCanal['narration']> | null | undefined,
): { provider: ProvedorVoz; voiceId: string } | null {
  const voiceId = narration?.voiceId?.trim()
  if (!voiceId) return null
  // Profiles write the premium service in small letters, voice lists don't.
  const { provider } = narration ?? {}
  const premium = provider ? provider.toLowerCase() === 'doreravizov' : ehChaveVozDoreRavizov(voiceId)
  return { provider: premium ? 'doreRavizov' : 'azureSpeech', voiceId }
}
