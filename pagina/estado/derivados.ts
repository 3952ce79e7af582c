import { interpretarDuracao } from '@/comum/duracao'
import { type Episodio, IS_LN } from '@/comum/episodio'
import { estadoDe, type Passo } from '@/comum/situacao'
import type { Preferencias } from './preferencias'
import type { EstadoProjeto } from './projeto'
import type { Tarefa } from './tarefas'

/** Where the work on a documentary stands. It follows from what exists and what runs, and is stored nowhere. */
export type FaseDocumentario =
  'input' | 'gerando-roteiro' | 'dublando' | 'audio-pronto' | 'gerando-cenas' | 'revisao-aprovacao'

const FASE_DA_TAREFA: Partial<Record<Tarefa['tipo'], FaseDocumentario>> = {
  roteiro: 'gerando-roteiro',
  narracao: 'dublando',
  cenas: 'gerando-cenas',
}

/** The scenes wait for the user's approval; until then no picture is made of them. */
export const esperaAprovacao = (episodio: Episodio | null): boolean =>
  !!episodio?.audioFirstPipeline && !episodio.aprovadoParaImagens

/** `proximo` is the next step of the project, where it is known. */
export function faseDocumentario(
  projeto: EstadoProjeto,
  emAndamento: Tarefa[],
  proximo?: Passo | null,
): FaseDocumentario {
  const fase = emAndamento.map(({ tipo }) => FASE_DA_TAREFA[tipo]).find(Boolean)
  if (fase) return fase
  const { roteiroReaberto, duracaoAudioSeg } = projeto
  if (roteiroReaberto) return 'input'
  if (proximo === 'revisao') return 'revisao-aprovacao'
  return duracaoAudioSeg ? 'audio-pronto' : 'input'
}

/** Whether the narration stands for the script: until one reopens the script without having scenes. */
export const narracaoPronta = (projeto: EstadoProjeto, fase: FaseDocumentario): boolean =>
  projeto.duracaoAudioSeg !== null &&
  (projeto.episodio !== null || ['audio-pronto', 'gerando-cenas', 'revisao-aprovacao'].includes(fase))

const MENOR_PROMPT = 20

/**
 * Whether some shots lack a prompt that a picture can be made of. Scenes that were cut from a narration are repaired in
 * their storyboard.
 */
export const temPromptsDanificados = (episodio: Episodio | null): boolean =>
  episodio?.estiloPrompt === 'quorvel' &&
  !episodio.audioFirstPipeline &&
  episodio.cenas.some(({ narracao, tomadas }) =>
    tomadas.some(({ prompt }) => prompt.trim().length < MENOR_PROMPT || prompt.trim() === narracao.trim()),
  )

/** How many images an episode needs. */
export const totalTomadas = (episodio: Episodio | null): number =>
  episodio?.cenas.reduce((total, { tomadas }) => total + tomadas.length, 0) ?? 0

export interface EstadoImagensProjeto {
  totalCenasEsperadas: number
  totalImagensValidas: number
  estadoImagens: 'nenhuma' | 'parcial' | 'completa'
  podeGerarImagens: boolean
  podeContinuarParaEdicao: boolean
  /** The project is saved, but which images it has is not known yet. */
  aguardandoManifesto: boolean
}

interface EntradaImagens {
  totalCenasEsperadas: number
  manifesto: { total: number; carregadas: number } | null | undefined
  projetoPersistido: boolean
}

/** How many of the project's images are there. */
export function calcularEstadoImagens({
  totalCenasEsperadas,
  manifesto,
  projetoPersistido,
}: EntradaImagens): EstadoImagensProjeto {
  const aguardandoManifesto = projetoPersistido && !manifesto
  const total = manifesto?.total || totalCenasEsperadas
  const prontas = manifesto?.carregadas ?? 0
  const estadoImagens = total <= 0 || prontas <= 0 ? 'nenhuma' : prontas >= total ? 'completa' : 'parcial'
  return {
    totalCenasEsperadas: total,
    totalImagensValidas: prontas,
    estadoImagens,
    podeGerarImagens: !aguardandoManifesto && estadoImagens !== 'completa',
    podeContinuarParaEdicao: estadoImagens === 'completa',
    aguardandoManifesto,
  }
}

const SEGUNDOS_POR_CENA = 15
const SEGUNDOS_POR_TOMADA = 4.75

/** The script is the user's own: its words tell how long the video is. */
export const comTextoPronto = ({ aba, tipoConteudo }: Pick<Preferencias, 'aba' | 'tipoConteudo'>): boolean =>
  aba === 'roteiro' || tipoConteudo === 'financas'

/** The length that the work is planned for, and how many scenes and images it will have. */
export function estimativas(
  { duracaoAudioSeg }: Pick<EstadoProjeto, 'duracaoAudioSeg'>,
  preferencias: Preferencias,
  duracaoTextoSeg: number | null,
) {
  const { duracaoRaw, unidade, tipoConteudo } = preferencias
  const colado = comTextoPronto(preferencias)
  const medida = colado ? (duracaoAudioSeg ?? duracaoTextoSeg) : null
  const duracaoReferenciaSeg = medida ?? interpretarDuracao(duracaoRaw, unidade)
  const cenas = Math.min(90, Math.max(4, Math.round(duracaoReferenciaSeg / SEGUNDOS_POR_CENA)))
  const narrada = colado && duracaoAudioSeg !== null
  const porCena = tipoConteudo === 'quorvel' ? Math.ceil(SEGUNDOS_POR_CENA / SEGUNDOS_POR_TOMADA) : 3
  const imagens = narrada ? Math.ceil(duracaoReferenciaSeg / SEGUNDOS_POR_TOMADA) : cenas * porCena
  return { duracaoReferenciaSeg, estimativaCenas: cenas, estimativaImagens: imagens }
}

/** The narration was made after these scenes, or without them: their pictures would come at the wrong moments. */
export const cenasDesatualizadas = ({ episodio, cenasDe, duracaoAudioSeg }: EstadoProjeto): boolean =>
  (duracaoAudioSeg !== null && episodio?.feitoDe === null) ||
  (cenasDe !== null && estadoDe(episodio !== null, episodio?.feitoDe, cenasDe) === 'antiga')

/** A film follows a narration and its storyboard: scenes without them are exported, and put together elsewhere. */
export const terminaNaExportacao = ({ episodio, duracaoAudioSeg }: EstadoProjeto): boolean =>
  episodio !== null && (duracaoAudioSeg === null || (IS_LN(episodio.channelId) && !episodio.audioFirstPipeline))
