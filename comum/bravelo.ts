import { impressao } from './hash'

// A monologue: one character tells a life in stages. These records lie in the episode's folder as JSON.

const GENEROS_BRV = ['male', 'female'] as const
export type GeneroBRV = (typeof GENEROS_BRV)[number]
export const ehGeneroBRV = (valor: unknown): valor is GeneroBRV => GENEROS_BRV.includes(valor as GeneroBRV)
export const TONS_BRV = ['mais_humor', 'equilibrado', 'mais_dramatico', 'neutro'] as const
export type TomBRV = (typeof TONS_BRV)[number]
export type MoodBRV = 'inspirador' | 'tenso' | 'melancolico' | 'neutro'
export type PapelHumor = 'setup' | 'punchline' | 'callback' | 'emocional'

/** What a record was made of; without it, it fits. */
export interface ComOrigem {
  feitoDe?: string
}

/** `research.json` */
export interface PesquisaBRV extends ComOrigem {
  papel_identificado: string
  fatos_reais: string[]
  verdades_internas: string[]
  jargoes: string[]
  situacoes_comicas_reais: string[]
  mitos_vs_realidade: string[]
  momento_emocional: string[]
}

/** One stage of the told life. What only a researched script has may be missing. */
export interface EstagioBRV {
  id: string
  nome_estagio: string
  texto_narracao: string
  palavras?: number
  segundos_estimados?: number
  cenario_padrao: string
  iluminacao_padrao: string
  elementos_concretos?: string[]
  linhas_humor?: { texto: string; papel: PapelHumor }[]
  momentos_chave?: string[]
  idade_estagio?: string
  cabelo_estagio?: string
  wardrobe_estagio?: string
  ambientes_estagio?: string[]
}

/** `script.json` */
export interface RoteiroBRV extends ComOrigem {
  titulo_episodio: string
  papel_identificado: string
  duracao_estimada_min: number
  mood?: MoodBRV
  genero?: GeneroBRV
  estagios: EstagioBRV[]
}

/** `qc_roteiro.json`, with the tone that the script was written in. */
export interface AvaliacaoRoteiroBRV {
  notaHook: number
  notaHumor: number
  notaCarisma: number
  temLoopsAbertosEFechados: boolean
  temCallback: boolean
  momentoEmocionalSemPiada: boolean
  fatosUsados: number
}

/** `character.json` */
export interface PersonagemBRV extends ComOrigem {
  gender: GeneroBRV
  age: string
  skinTone: string
  hair: string
  facialHair: string
  face: string
  accessory: string
  workOutfit: string
  casualOutfit: string
  identityBlock: string
  paletaAcento: string
  seedBase: number
}

/** `audio_meta.json`: which narration counts, and for which text. */
export interface AudioMetaBRV extends ComOrigem {
  audioPath: string
  durationMs: number
  roteiroCompleto: string
  provider?: string
  voiceId?: string
  voiceName?: string
}

/** An entry of `palavras.json`. */
export interface PalavraTranscrita {
  word: string
  startSec: number
  endSec: number
}

export interface CenaSegmentada {
  /** In seconds of the narration. */
  inicio: number
  fim: number
  duracao: number
  texto: string
}

/** An entry of `cenas.json`: what is said, and how its picture shows it. */
export interface CenaBRV extends CenaSegmentada, ComOrigem {
  elementosConcretos?: string[]
  wardrobeContext?: 'work' | 'casual'
  /** An index of the camera moves. */
  cameraMove?: number
  impactCut?: boolean
  humorRole?: PapelHumor | 'none'
  expressao?: string
  visualGag?: string | null
  contrastPair?: boolean
  keyMoment?: boolean
}

export interface QcWarningCena {
  texto?: true
  anatomia?: true
  character?: true
  emocao?: true
  barba?: true
  wardrobe?: true
}

export interface TelemetriaQCCena {
  tentativas: number
  duplicadoDetectado: number
  characterFalhou: number
  textoFalhou: number
  anatomiaFalhou: number
  emocaoFalhou: number
  barbaFalhou: number
  wardrobeFalhou: number
  usouFallbackPro: boolean
}

/** An entry of `cenas_com_imagem.json`; a scene whose picture is still to come has null there. */
export interface CenaComImagemBRV extends CenaBRV {
  imagemPath: string
  promptFinal: string
  negativo: string
  seed: number
  qcStatus: 'verified' | 'unverified' | 'requer_revisao'
  qcWarning?: QcWarningCena
  qcReason?: 'qc_provider_unavailable'
  simplificada?: boolean
  /** The cost limit held the picture back: a gray card stands in its place. */
  pausadoPorOrcamento?: boolean
  /** Every attempt failed: a gray card stands in its place. */
  falhouGeracao?: true
  /** Why, for the user. It goes once the picture is made anew by hand; the marks above stay. */
  motivo?: string
  telemetriaQC?: TelemetriaQCCena
}

/** `saude_episodio.json`: how many pictures of an episode are good, and what became of the others. */
export interface SaudeEpisodio {
  totalCenas: number
  aprovadasPrimeiraTentativa: number
  taxaAprovacaoPrimeiraTentativa: number
  regeneraram: number
  simplificadas: number
  unverified: number
  comQcWarningFinal: number
  falharamGeracao: number
  pausadasPorOrcamento: number
  requerRevisao: number
}

/** `meta.json`, written last: the episode is finished. */
export interface MetaEpisodioBRV extends ComOrigem {
  slug: string
  titulo: string
  papel_identificado: string
  estagios: number
  total_cenas: number
  duracao_real_segundos: number
  canal: string
  criadoEm: string
  motorEdicao?: 'script-edit-1' | 'legado'
  motorAnimacao?: string
  /** Which pictures the film shows; without it, those that are there. */
  imagens?: string
}

/** The name under which an episode has the settings that a project has under its slug. */
export const escopoDoEpisodio = (slug: string): string => `brv-${slug}`

/** What is spoken: the stages, a blank line between two. */
export const textoNarracao = ({ estagios }: Pick<RoteiroBRV, 'estagios'>): string =>
  estagios.map(({ texto_narracao }) => texto_narracao).join('\n\n')

/** What a script is asked for. */
export interface PedidoDeRoteiro {
  titulo: string
  minutos: number
  /** Anybody may narrate unless it is "male" or "female". */
  genero?: string
  tom: string
}

/** What a script is made of. */
export const origemDoRoteiro = ({ titulo, minutos, tom }: PedidoDeRoteiro, genero: GeneroBRV): string =>
  impressao(titulo.trim(), minutos, tom, genero)

/** Who narrates what was made for this request; undefined for what was made for another. */
export const narradorDoPedido = (feitoDe: string | undefined, pedido: PedidoDeRoteiro): GeneroBRV | undefined =>
  GENEROS_BRV.filter((genero) => genero === pedido.genero || !ehGeneroBRV(pedido.genero)).find(
    (genero) => origemDoRoteiro(pedido, genero) === feitoDe,
  )

/** What character and narration are made of. */
export const origemNoRoteiro = (roteiro: Pick<RoteiroBRV, 'estagios'>): string => impressao(textoNarracao(roteiro))

/** What scenes and `meta.json` are made of. */
export const origemNaNarracao = ({ roteiroCompleto, durationMs }: AudioMetaBRV): string =>
  impressao(roteiroCompleto, durationMs)

/** What a picture is made of: its scene, and who is seen there. When the scene is heard changes nothing. */
export function origemNaCena(cena: CenaBRV, personagem: PersonagemBRV | null): string {
  const { texto, elementosConcretos = [], wardrobeContext = 'work', humorRole = 'none', expressao, visualGag } = cena
  const direcao = [elementosConcretos, wardrobeContext, humorRole, expressao, visualGag, cena.keyMoment === true]
  const { feitoDe: _, ...quem } = personagem ?? {}
  return impressao(texto, direcao, quem)
}

/** Which pictures these are: a scene's next one has another prompt or another seed. */
export const impressaoDasImagens = (imagens: (CenaComImagemBRV | null)[]): string =>
  impressao(imagens.map((imagem) => imagem && [imagem.promptFinal, imagem.seed]))

const ESTAGIOS_POR_MINUTOS = [
  [8, 5],
  [15, 7],
  [25, 10],
  [Number.POSITIVE_INFINITY, 14],
] as const

export const calcularNumEstagios = (minutos: number): number =>
  (ESTAGIOS_POR_MINUTOS.find(([ate]) => minutos <= ate) as readonly [number, number])[1]

/** The spoken words of a stage, at 2.5 a second. */
export const palavrasPorEstagio = (minutos: number): number =>
  Math.round(Math.round(60 * minutos * 2.5) / calcularNumEstagios(minutos))
