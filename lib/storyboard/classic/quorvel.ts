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

/** A scene as the model gave it, with what the model does not decide. */
type CenaProcessada = Record<string, unknown> & {
  negative: string
  _scores: NotasQualidade
  _humanRequired: boolean
}

/** The answer's scenes, each with its negative prompt and a full set of notes. */
export const processarCenas = (cenas: CenaDaResposta[], { notasMinimas }: ConfigQuorvel): CenaProcessada[] =>
  cenas.map((cena) => {
    const comPessoas = Boolean(cena.human_required)
    return {
      ...cena,
      negative: comPessoas ? QV_NEGATIVE_HUMAN_REQUIRED : QV_NEGATIVE,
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

interface Pedido {
  roteiro: string
  /** The target length; that of the script's words unless given. */
  totalSeg?: number
  jobId?: string
  config?: Partial<ConfigQuorvel>
}

/** The documentary channel's episode of a finished script, made in one call of the text model. */
export async function gerarEpisodioQuorvel({ roteiro, totalSeg, jobId, config }: Pedido): Promise<Episodio> {
  const relatar = (percentual: number, mensagem: string) => {
    if (jobId) atualizarJob(jobId, { percentual, mensagem })
  }
  const ajustes: ConfigQuorvel = { ...CONFIG_PADRAO, ...config }
  const palavras = contarPalavras(roteiro)
  const duracaoSeg = totalSeg ?? Math.round(palavras / (ajustes.palavrasPorMinuto / 60))

  relatar(5, 'Analisando roteiro...')
  const prompt = promptDoDiretor(roteiro, palavras, duracaoSeg, ajustes)
  relatar(12, 'Gerando cenas com IA...')
  const resposta = await geminiJSON(prompt, 0.65, 65_536)
  relatar(55, 'Processando cenas...')
  const cenas = processarCenas(comTextoDoRoteiro(cenasDa(resposta), roteiro, cortarResto), ajustes)
  relatar(62, 'Montando episódio...')
  const episodio = attachMeta(
    montarEpisodio({ ...comoRegistro(resposta), cenas }, QV_ESTILO, 'ia', 5, 'quorvel'),
    cenas,
  )
  relatar(68, 'Episódio pronto.')
  return episodio
}
