import { type CenaDaResposta, cenasDa } from '@/comum/cenas-da-resposta'
import type { Episodio, MetaCena } from '@/comum/episodio'
import { montarEpisodio } from '@/comum/montar-episodio'
import { comoRegistro } from '@/comum/registro'
import { segundosPorPalavras } from '@/comum/roteiro'
import { contarPalavras } from '@/comum/texto'
import { comTextoDoRoteiro } from '@/comum/texto-do-roteiro'
import { geminiJSON } from '@/lib/ia-texto/gemini'
import { atualizarJob } from '@/lib/storage/jobs'
import {
  CONFIG_PADRAO,
  type ConfigQuorvel,
  type NotasQualidade,
  QV_ESTILO,
  QV_NEGATIVE,
  QV_NEGATIVE_HUMAN_REQUIRED,
} from './quorvel-padroes'
import { promptDoDiretor } from './quorvel-prompt'
import { segmentarRoteiroLocal } from './quorvel-segments'

/** How a documentary channel turns finished scripts into scenes. */
export interface CanalDocumental<Config extends ConfigDoCanal = ConfigDoCanal> {
  config: Config
  /** The director's instruction, with the whole script. */
  prompt: (roteiro: string, palavras: number, duracaoSeg: number, config: Config) => string
  estilo: string
  /** What no image of the channel may show, and the same for scenes that cannot do without a human figure. */
  negativo: string
  negativoComPessoas: string
  /** What the job says when the work begins, and when its episode is put together. */
  analisando: string
  montando: string
}

type ConfigDoCanal = Pick<ConfigQuorvel, 'palavrasPorMinuto' | 'notasMinimas'>

const QUORVEL: CanalDocumental<ConfigQuorvel> = {
  config: CONFIG_PADRAO,
  prompt: promptDoDiretor,
  estilo: QV_ESTILO,
  negativo: QV_NEGATIVE,
  negativoComPessoas: QV_NEGATIVE_HUMAN_REQUIRED,
  analisando: 'Analisando roteiro...',
  montando: 'Montando episódio...',
}

/** A whole episode is one long answer. */
const LIMITE_MS = 280_000

/** A scene as the model gave it, with what the model does not decide. */
type CenaProcessada = Record<string, unknown> & {
  negative: string
  _scores: NotasQualidade
  _humanRequired: boolean
}

/** The answer's scenes, each with its negative prompt and a full set of notes. */
export const processarCenas = (
  cenas: CenaDaResposta[],
  { notasMinimas }: Pick<ConfigDoCanal, 'notasMinimas'>,
  { negativo, negativoComPessoas }: Pick<CanalDocumental, 'negativo' | 'negativoComPessoas'> = QUORVEL,
): CenaProcessada[] =>
  cenas.map((cena) => {
    const comPessoas = Boolean(cena.human_required)
    return {
      ...cena,
      negative: comPessoas ? negativoComPessoas : negativo,
      _scores: { ...notasMinimas, ...comoRegistro(cena.quality_scores) },
      _humanRequired: comPessoas,
    }
  })

const textoOuNada = (valor: unknown): string | undefined => (typeof valor === 'string' ? valor : undefined)

const metaDe = (cena: CenaProcessada): MetaCena => ({
  scene_id: textoOuNada(cena.scene_id),
  continuity_id: textoOuNada(cena.continuity_id),
  visual_mode: cena.visual_mode as MetaCena['visual_mode'],
  human_required: cena._humanRequired,
  human_reason: textoOuNada(cena.human_reason) ?? '',
  motion_suggestion: textoOuNada(cena.motion_suggestion),
  quality_scores: { ...cena._scores },
})

/** The episode with the meta of each scene and the negative prompt of each shot; scenes pair by position. */
export const attachMeta = (episodio: Episodio, processadas: readonly CenaProcessada[]): Episodio => ({
  ...episodio,
  cenas: episodio.cenas.map((cena, i) => {
    const processada = processadas[i]
    if (!processada) return cena
    const negative_prompt = textoOuNada(processada.negative) ?? QV_NEGATIVE
    return {
      ...cena,
      meta: metaDe(processada),
      tomadas: cena.tomadas.map((tomada) => ({ ...tomada, negative_prompt })),
    }
  }),
})

/** What the model did not come to: scenes without prompts, which can be written later. */
const cortarResto = (resto: string): CenaDaResposta[] =>
  segmentarRoteiroLocal(resto, segundosPorPalavras(contarPalavras(resto))).map(({ narracao, duracao_segundos }) => ({
    narracao,
    duracao_segundos,
  }))

export interface PedidoAoCanal<Config> {
  roteiro: string
  /** The target length; that of the script's words unless given. */
  totalSeg?: number
  jobId?: string
  config?: Partial<Config>
}

/** A channel's episode of a finished script, made in one call of the text model. */
export async function gerarEpisodioDoCanal<Config extends ConfigDoCanal>(
  canal: CanalDocumental<Config>,
  { roteiro, totalSeg, jobId, config }: PedidoAoCanal<Config>,
): Promise<Episodio> {
  const relatar = (percentual: number, mensagem: string) => {
    if (jobId) atualizarJob(jobId, { percentual, mensagem })
  }
  const ajustes: Config = { ...canal.config, ...config }
  const palavras = contarPalavras(roteiro)
  const duracaoSeg = totalSeg ?? Math.round(palavras / (ajustes.palavrasPorMinuto / 60))

  relatar(5, canal.analisando)
  const prompt = canal.prompt(roteiro, palavras, duracaoSeg, ajustes)
  relatar(12, 'Gerando cenas com IA...')
  const resposta = await geminiJSON(prompt, 0.65, 65_536, LIMITE_MS)
  if (!resposta || typeof resposta !== 'object') throw new Error('A IA respondeu sem cenas. Tente novamente.')
  relatar(55, 'Processando cenas...')
  const cenas = processarCenas(comTextoDoRoteiro(cenasDa(resposta), roteiro, cortarResto), ajustes, canal)
  relatar(62, canal.montando)
  const episodio = attachMeta(
    montarEpisodio({ ...comoRegistro(resposta), cenas }, canal.estilo, 'ia', 5, 'quorvel'),
    cenas,
  )
  relatar(68, 'Episódio pronto.')
  return episodio
}

export const gerarEpisodioQuorvel = (pedido: PedidoAoCanal<ConfigQuorvel>): Promise<Episodio> =>
  gerarEpisodioDoCanal(QUORVEL, pedido)
