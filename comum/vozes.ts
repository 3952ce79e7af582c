/** A voice of the premium speech service. */
export interface VozDoreRavizov {
  /** The service's own id of the voice. */
  id: string
  nome: string
  descricao: string
  genero: 'masculino' | 'feminino'
  idioma: string
  idade: string
  estilo: readonly string[]
  energia: 'baixa' | 'média' | 'alta'
  sotaque: string
  tags: readonly string[]
}

const BRASILEIRA = { idioma: 'pt-BR', idade: 'adulto', sotaque: 'neutro' } as const

export const VOZES_DORERAVIZOV = {
  ravel: {
    ...BRASILEIRA,
    id: '02e4b89f-fd8a-4a98-afd0-9b2fa62617e3',
    nome: 'Ravel',
    descricao: 'Voz padrão DoreRavizov — masculina, brasileira, neutra',
    genero: 'masculino',
    estilo: ['narrator'],
    energia: 'média',
    tags: [],
  },
  'ilsa-doran': {
    ...BRASILEIRA,
    id: '45d45d6f-152d-49d1-9b5c-51229e67dd49',
    nome: 'Ilsa Doran',
    descricao: 'Friendly & Clear — feminina, brasileira, clara e engajadora',
    genero: 'feminino',
    estilo: ['commercial'],
    energia: 'alta',
    tags: ['friendly', 'clear', 'engaging'],
  },
  'arno-belkis': {
    ...BRASILEIRA,
    id: 'ec352ebf-ec30-45af-b9dd-4dc189b4db00',
    nome: 'Arno Belkis',
    descricao: 'Sensual and Expressive — masculino, brasileiro, cinematográfico',
    genero: 'masculino',
    estilo: ['documentary', 'narrator'],
    energia: 'média',
    tags: ['cinematic', 'deep', 'expressive'],
  },
} as const satisfies Record<string, VozDoreRavizov>

export type ChaveVozDoreRavizov = keyof typeof VOZES_DORERAVIZOV

export const VOZ_PADRAO: ChaveVozDoreRavizov = 'arno-belkis'

/** The same for a narrator: a woman tells a woman's life. */
export const vozPadraoDe = (narrador?: 'male' | 'female'): ChaveVozDoreRavizov =>
  narrador === 'female' ? 'ilsa-doran' : VOZ_PADRAO

export const ehChaveVozDoreRavizov = (valor: unknown): valor is ChaveVozDoreRavizov =>
  typeof valor === 'string' && Object.hasOwn(VOZES_DORERAVIZOV, valor)

/** Under which the page keeps the voice that the user has chosen for a channel: the service's own id. */
export const chaveVozPadraoCanal = (channelId: string): string => `voz-padrao-${channelId}`

/** A voice of Azure Speech, as its voice list describes it. */
export interface VozAzure {
  shortName: string
  nomeAmigavel: string
  locale: string
  localeNome: string
  genero: 'Male' | 'Female' | 'Outro'
  tipo: string | null
  estilos: string[]
  /** Probably outside the free tier: high-definition, custom or not generally available. */
  avancada: boolean
  motivoClassificacao: string
}

/** How Azure's voices narrate when no emotional plan leads them. */
export const PERFIS_NARRACAO = ['documental-natural', 'documental-grave', 'documental-dinamico'] as const
export type PerfilNarracao = (typeof PERFIS_NARRACAO)[number]

export const ehPerfilNarracao = (valor: unknown): valor is PerfilNarracao =>
  PERFIS_NARRACAO.includes(valor as PerfilNarracao)

/** A voice of the premium catalogue, ranked for a kind of narration. */
export interface VozClassificada extends VozDoreRavizov {
  chave: ChaveVozDoreRavizov
  pontuacao: number
  /** One reason for each rule that counted. */
  motivos: string[]
  /** Nothing is known of its age, styles and tags. */
  metadadosLimitados: boolean
}

/** The voice that narrates unless the user chose another. */
export const VOZ_AZURE_PADRAO = 'pt-BR-AntonioNeural'

/** The voices of the free plan first. While the user prefers that plan, of the others only a chosen one is offered. */
export function priorizarGratuitas<T>(
  vozes: readonly T[],
  {
    avancada,
    escolhida,
    soGratuitas,
  }: Record<'avancada' | 'escolhida', (voz: T) => boolean> & { soGratuitas: boolean },
): T[] {
  const outras = vozes.filter((voz) => avancada(voz) && (!soGratuitas || escolhida(voz)))
  return [...vozes.filter((voz) => !avancada(voz)), ...outras]
}

/** The saved voice while Azure still lists it, else a plain Brazilian one; none when there is no plain one. */
export function escolherVozAzurePadrao(vozes: VozAzure[], salva: string | null, locale = 'pt-BR'): VozAzure | null {
  const guardada = vozes.find(({ shortName }) => shortName === salva)
  if (guardada) return guardada
  const comuns = vozes.filter(
    (voz) =>
      voz.locale.toLowerCase() === locale.toLowerCase() &&
      !voz.avancada &&
      voz.tipo?.toLowerCase() === 'neural' &&
      !/hd|custom|preview/i.test(voz.shortName),
  )
  return comuns.find(({ shortName }) => shortName === VOZ_AZURE_PADRAO) ?? comuns[0] ?? null
}

/** The voices that a documentary sounds best with, first in the settings' list. */
const VOZES_AZURE_PREFERIDAS = [
  VOZ_AZURE_PADRAO,
  'pt-BR-DonatoNeural',
  'pt-BR-FabioNeural',
  'pt-BR-HumbertoNeural',
  'pt-BR-JulioNeural',
  'pt-BR-NicolauNeural',
  'pt-BR-ValerioNeural',
]

export interface FiltroVozesAzure {
  busca: string
  genero: 'todos' | VozAzure['genero']
  todosOsIdiomas: boolean
  avancadas: boolean
}

/** The voices that pass a filter: the preferred ones first, then by language and name. */
export function filtrarVozesAzure(vozes: VozAzure[], filtro: FiltroVozesAzure): VozAzure[] {
  const procurado = filtro.busca.trim().toLowerCase()
  const lugar = ({ shortName }: VozAzure) => {
    const indice = VOZES_AZURE_PREFERIDAS.indexOf(shortName)
    return indice < 0 ? VOZES_AZURE_PREFERIDAS.length : indice
  }
  return vozes
    .filter(
      (voz) =>
        (filtro.todosOsIdiomas || voz.locale === 'pt-BR') &&
        (filtro.avancadas || !voz.avancada) &&
        (filtro.genero === 'todos' || voz.genero === filtro.genero) &&
        `${voz.nomeAmigavel}\n${voz.shortName}`.toLowerCase().includes(procurado),
    )
    .sort(
      (a, b) => lugar(a) - lugar(b) || a.locale.localeCompare(b.locale) || a.nomeAmigavel.localeCompare(b.nomeAmigavel),
    )
}

/** A voice as the user knows it, whichever service speaks with it. */
export const nomeDaVoz = (voz: string, vozesAzure: VozAzure[] = []): string =>
  ehChaveVozDoreRavizov(voz)
    ? VOZES_DORERAVIZOV[voz].nome
    : (vozesAzure.find(({ shortName }) => shortName === voz)?.nomeAmigavel ?? voz)
