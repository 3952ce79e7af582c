import { PALAVRAS_POR_MINUTO_NARRADOR } from './constantes'
import type { Episodio } from './episodio'
import { contarPalavras, dividirFrases } from './texto'

/** The services that write scripts, in the order in which they are offered, as messages name them. */
export const ROTULOS_MOTOR_ROTEIRO = {
  groq: 'Groq',
  github: 'GitHub Models',
  gemini: 'Gemini',
  agnes: 'Agnes AI',
  openrouter: 'OpenRouter',
} as const

export type MotorRoteiro = keyof typeof ROTULOS_MOTOR_ROTEIRO

export const ehMotorRoteiro = (valor: unknown): valor is MotorRoteiro =>
  typeof valor === 'string' && Object.hasOwn(ROTULOS_MOTOR_ROTEIRO, valor)

/** The same as the user chooses among them. */
export const MOTORES_ROTEIRO: readonly { id: MotorRoteiro; icone: string; rotulo: string; dica: string }[] = [
  { id: 'groq', icone: '⚡', rotulo: 'Groq', dica: 'Llama 3.3 70B · rápido' },
  { id: 'github', icone: '🐙', rotulo: 'GitHub', dica: 'GPT-4o mini · confiável' },
  { id: 'gemini', icone: '✨', rotulo: 'Gemini', dica: '2.5 Flash · 20 req/dia' },
  { id: 'agnes', icone: '🆓', rotulo: 'Agnes AI', dica: 'Agnes 2.0 Flash · BYOK' },
  { id: 'openrouter', icone: '🧭', rotulo: 'OpenRouter', dica: 'Modelo configurável · BYOK' },
]

/** How long a script must be to fill a duration. */
export interface MetaRoteiro {
  totalSeg: number
  palavrasAlvo: number
  palavrasAlvoMin: number
  palavrasAlvoMax: number
  cenasAlvo: number
}

const DURACAO_PADRAO_SEG = 120
const SEGUNDOS_POR_CENA = 15

export const positivo = (valor: unknown): valor is number => Number.isFinite(valor) && (valor as number) > 0

export function metasPorDuracao(duracaoSeg?: number | null): MetaRoteiro {
  const totalSeg = positivo(duracaoSeg) ? duracaoSeg : DURACAO_PADRAO_SEG
  const palavrasAlvo = Math.round((totalSeg / 60) * PALAVRAS_POR_MINUTO_NARRADOR)
  return {
    totalSeg,
    palavrasAlvo,
    palavrasAlvoMin: Math.round(0.95 * palavrasAlvo),
    palavrasAlvoMax: Math.round(1.1 * palavrasAlvo),
    cenasAlvo: Math.max(1, Math.round(totalSeg / SEGUNDOS_POR_CENA)),
  }
}

/** How long these many words take to speak. */
export const segundosPorPalavras = (palavras: number): number =>
  positivo(palavras) ? Math.round((palavras / PALAVRAS_POR_MINUTO_NARRADOR) * 60) : 0

/** Stock phrases of generic machine-written text. Notices show their source. */
export const CLICHES_ROTEIRO = [
  /mas o que aconteceu a seguir mudou tudo/i,
  /imagine por um momento/i,
  /neste v[ií]deo,? (vamos|iremos) explorar/i,
  /hoje (vamos|iremos) explorar/i,
  /prepare-?se para embarcar/i,
  /desde os prim[óo]rdios da humanidade/i,
  /n[ãa]o [ée] apenas .+,? [ée] /i,
  /voc[êe] j[áa] parou (pra|para) pensar/i,
  /e [ée] isso que torna .+ t[ãa]o fascinante/i,
]

/** Constructions too formal for a text that is spoken. */
export const EXPRESSOES_FORMAIS = [
  /em suma,/i,
  /portanto,? conclu[íi]mos/i,
  /[ée] importante ressaltar que/i,
  /vale a pena mencionar que/i,
]

const SAUDACAO = /^(ol[áa]|bem[- ]vindos?|hoje (vamos|eu vou) falar sobre|neste v[ií]deo)/i
const DESPEDIDA =
  /(at[ée] (a )?pr[óo]xima|nos vemos|se inscreva|inscreva-se|obrigado por assistir|deixa (o )?like|comenta aqui|te vejo)/i

type TipoAviso =
  | 'vazio'
  | 'duracao'
  | 'gancho'
  | 'bordao'
  | 'robotico'
  | 'repeticao'
  | 'paragrafo'
  | 'ritmo'
  | 'perguntas'
  | 'cta'
  | 'conclusao'

export interface AvisoRevisaoRoteiro {
  tipo: TipoAviso
  mensagem: string
}

export interface RevisaoHeuristicaRoteiro {
  estado: 'excelente' | 'aprovado' | 'aprovado_com_avisos' | 'precisa_revisao'
  aviso: string
  totalPalavras: number
  duracaoEstimadaSeg: number
  avisos: AvisoRevisaoRoteiro[]
}

const AVISO_FIXO = 'Análise heurística local — não é uma métrica científica de retenção.'
const GRAVES: TipoAviso[] = ['vazio', 'gancho', 'conclusao']

function avisoDeDuracao(palavras: number, duracaoAlvoSeg?: number | null): string | false {
  if (!positivo(duracaoAlvoSeg)) return false
  const { palavrasAlvoMin: min, palavrasAlvoMax: max } = metasPorDuracao(duracaoAlvoSeg)
  if (palavras < min) {
    return `O roteiro tem ${palavras} palavras, abaixo da meta (${min}–${max}) — pode ficar mais curto que o pedido.`
  }
  if (palavras > max) {
    return `O roteiro tem ${palavras} palavras, acima da meta (${min}–${max}) — pode ficar mais longo que o pedido.`
  }
  return false
}

/** The word that stands out by its number; the first one of equals. */
function avisoDeRepeticao(texto: string): string | false {
  const vezes = new Map<string, number>()
  const palavras = texto.toLowerCase().match(/\p{L}{4,}/gu) ?? []
  for (const palavra of palavras) vezes.set(palavra, (vezes.get(palavra) ?? 0) + 1)
  const [palavra, n] = [...vezes].reduce((maior, outra) => (outra[1] > maior[1] ? outra : maior), ['', 0])
  if (n < 5 || n / palavras.length <= 0.02) return false
  return `A palavra "${palavra}" aparece ${n} vezes — pode estar repetitiva, considere variar o vocabulário.`
}

function desvioPadrao(valores: number[]): number {
  const media = valores.reduce((soma, valor) => soma + valor, 0) / valores.length
  return Math.sqrt(valores.reduce((soma, valor) => soma + (valor - media) ** 2, 0) / valores.length)
}

/** Every check in its order; one that finds nothing gives false. */
function verificar(texto: string, duracaoAlvoSeg?: number | null): [TipoAviso, string | false][] {
  const tamanhos = dividirFrases(texto).map(contarPalavras)
  const parteDasFrases = (n: number) => n / tamanhos.length
  const maiusculas = texto.match(/\b[A-ZÀ-Ú]{4,}\b/g) ?? []
  const fim = texto.split(/\s+/).slice(-60).join(' ').toLowerCase()
  return [
    ['duracao', avisoDeDuracao(contarPalavras(texto), duracaoAlvoSeg)],
    [
      'gancho',
      SAUDACAO.test(texto) &&
        'O roteiro começa com uma saudação genérica em vez de um gancho — considere abrir com o fato mais forte do tema.',
    ],
    [
      'gancho',
      (tamanhos[0] ?? 0) > 35 && 'A primeira frase é longa — um gancho costuma funcionar melhor curto e direto.',
    ],
    ...CLICHES_ROTEIRO.map((padrao): [TipoAviso, string | false] => [
      'bordao',
      padrao.test(texto) &&
        `Encontrei um bordão comum de texto genérico de IA (padrão: "${padrao.source.slice(0, 40)}...") — vale reescrever essa parte com as próprias palavras do tema.`,
    ]),
    [
      'robotico',
      EXPRESSOES_FORMAIS.some((padrao) => padrao.test(texto)) &&
        'Há uma construção formal demais para narração falada — releia em voz alta e simplifique.',
    ],
    ['repeticao', avisoDeRepeticao(texto)],
    [
      'paragrafo',
      texto.split(/\n{2,}/).some((paragrafo) => contarPalavras(paragrafo) > 130) &&
        'Há um bloco de texto longo sem quebra — considere dividir em partes menores para soar mais natural na narração.',
    ],
    [
      'ritmo',
      parteDasFrases(tamanhos.filter((tamanho) => tamanho > 40).length) > 0.25 &&
        'Muitas frases longas seguidas — alterne com frases curtas para dar ritmo à narração.',
    ],
    [
      'ritmo',
      tamanhos.length >= 6 &&
        desvioPadrao(tamanhos) < 3 &&
        'As frases têm quase todas o mesmo tamanho — varie entre frases curtas e médias para não soar monótono.',
    ],
    [
      'perguntas',
      parteDasFrases(texto.split('?').length - 1) > 0.3 &&
        'Muitas perguntas retóricas seguidas — pode soar artificial; reserve perguntas para os momentos de maior curiosidade.',
    ],
    [
      'cta',
      (texto.includes('!!') || maiusculas.length > 2) &&
        'Há sinais de CTA exagerado (excesso de exclamação ou texto em maiúsculas) — um pedido de like/inscrição mais natural tende a funcionar melhor.',
    ],
    [
      'conclusao',
      !DESPEDIDA.test(fim) &&
        'Não encontrei um fechamento claro no fim do roteiro — considere garantir uma conclusão satisfatória (com ou sem CTA).',
    ],
  ]
}

function darEstado(avisos: AvisoRevisaoRoteiro[]): RevisaoHeuristicaRoteiro['estado'] {
  if (avisos.some(({ tipo }) => GRAVES.includes(tipo))) return 'precisa_revisao'
  if (avisos.length > 2) return 'aprovado_com_avisos'
  return avisos.length ? 'aprovado' : 'excelente'
}

/** Reviews a script by counts and patterns alone: what the user may want to rewrite before it is narrated. */
export function revisarTextoRoteiro(
  roteiro: string | null | undefined,
  { duracaoAlvoSeg }: { duracaoAlvoSeg?: number | null } = {},
): RevisaoHeuristicaRoteiro {
  const texto = (roteiro ?? '').trim()
  const totalPalavras = contarPalavras(texto)
  const achados: [TipoAviso, string | false][] = texto
    ? verificar(texto, duracaoAlvoSeg)
    : [['vazio', 'O roteiro está vazio — nada para revisar ainda.']]
  const avisos = achados.flatMap(([tipo, mensagem]) => (mensagem ? [{ tipo, mensagem }] : []))
  return {
    estado: darEstado(avisos),
    aviso: AVISO_FIXO,
    totalPalavras,
    duracaoEstimadaSeg: segundosPorPalavras(totalPalavras),
    avisos,
  }
}

/** Reviews the narration of a whole episode against the length that was asked for. */
export const avaliarQualidadeEpisodio = (episodio: Episodio): RevisaoHeuristicaRoteiro =>
  revisarTextoRoteiro(
    episodio.cenas
      .map(({ narracao }) => narracao)
      .filter(Boolean)
      .join('\n\n'),
    { duracaoAlvoSeg: episodio.duracaoSolicitadaSeg ?? episodio.duracaoSeg },
  )
