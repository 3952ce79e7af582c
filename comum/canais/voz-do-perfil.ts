import type { ProvedorVoz, VozParaSelecao } from '../config-narracao'
import { semAcentos } from '../texto'
import { VOZES_DORERAVIZOV } from '../vozes'
import type { PerfilOperacionalCanal } from './perfil-operacional'

/** Finds out whether a voice is meant, by any of its names. Accents and capitals don't count. */
function quemEh(escrita: string): (...nomes: string[]) => boolean {
  const simples = (nome: string) => semAcentos(nome).toLowerCase()
  const procurada = simples(escrita)
  return (...nomes) => nomes.some((nome) => simples(nome) === procurada)
}

/** The key of a premium voice, which users also write by its name or its id at the service. */
function chavePremium(escrita: string): string | undefined {
  const ehEla = quemEh(escrita)
  return Object.entries(VOZES_DORERAVIZOV).find(([chave, { id, nome }]) => ehEla(chave, id, nome))?.[0]
}

type Narracao = Partial<PerfilOperacionalCanal['narration']>

/** The voice that a channel's profile names; null where it leaves the choice to the user's defaults. */
export function vozDoPerfil(narration: Narracao | null | undefined): { provider: ProvedorVoz; voiceId: string } | null {
  const voiceId = narration?.voiceId?.trim()
  if (!voiceId) return null
  const chave = chavePremium(voiceId)
  // Profiles write the premium service in small letters, voice lists don't.
  const { provider } = narration ?? {}
  const premium = provider ? provider.toLowerCase() === 'doreravizov' : chave !== undefined
  if (!premium) return { provider: 'azureSpeech', voiceId }
  return chave ? { provider: 'doreRavizov', voiceId: chave } : null // another voice would be paid for in its place
}

/** An Azure voice's own name begins with its language. */
const NOME_AZURE = /^[a-z]{2,3}-[A-Z]/

/**
 * The id of the voice that the user has written for a channel, by its id or its name; null where none is known by it.
 * Without a list of Azure's voices, whatever looks like one of them is believed.
 */
export function reconhecerVoz(narration: Narracao, vozes: VozParaSelecao[]): string | null {
  const voz = vozDoPerfil(narration)
  if (voz?.provider !== 'azureSpeech') return voz?.voiceId ?? null
  const ehEla = quemEh(voz.voiceId)
  const doAzure = vozes.filter(({ provider }) => provider === 'azureSpeech')
  const achadas = doAzure.filter(({ voiceId, nomeAmigavel }) => ehEla(voiceId, nomeAmigavel))
  const achada = achadas.find(({ locale }) => locale === 'pt-BR') ?? achadas[0]
  if (achada) return achada.voiceId
  return !doAzure.length && NOME_AZURE.test(voz.voiceId) ? voz.voiceId : null
}
