import type { VozAzure } from '@/comum/vozes'

/** One record of the service's voice list, as far as it is read. */
interface RegistroDeVoz {
  ShortName?: string
  DisplayName?: string
  LocalName?: string
  Locale?: string
  LocaleName?: string
  Gender?: string
  VoiceType?: string | null
  Status?: string
  StyleList?: unknown
}

/** Guesses whether a voice costs more than the free tier gives; the first rule that applies decides. */
function classificar({ ShortName = '', DisplayName = '', VoiceType, Status }: RegistroDeVoz) {
  const nomes = `${ShortName} ${DisplayName}`
  if (/hd|dragon/i.test(nomes)) return 'Nome sugere voz HD (modalidade avançada, fora do F0 padrão).'
  if (/custom/i.test(`${nomes} ${VoiceType}`)) {
    return 'Voz Custom Neural — exige treinamento próprio, fora do F0 padrão.'
  }
  if (Status && Status !== 'GA') {
    return `Status "${Status}" (não é GA/geralmente disponível) — tratada como avançada por segurança.`
  }
  return null
}

export function comoVozAzure(registro: RegistroDeVoz): VozAzure {
  const { ShortName = '', DisplayName, LocalName, Locale = '', LocaleName, Gender, VoiceType, StyleList } = registro
  const motivoAvancada = classificar(registro)
  return {
    shortName: ShortName,
    nomeAmigavel: DisplayName || LocalName || ShortName,
    locale: Locale,
    localeNome: LocaleName || Locale,
    genero: Gender === 'Male' || Gender === 'Female' ? Gender : 'Outro',
    tipo: VoiceType ?? null,
    estilos: Array.isArray(StyleList) ? StyleList : [],
    avancada: motivoAvancada !== null,
    motivoClassificacao: motivoAvancada ?? 'Voz Neural padrão (GA) — sem sinal de modalidade avançada no nome/status.',
  }
}
