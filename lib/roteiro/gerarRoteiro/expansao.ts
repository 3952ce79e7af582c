import { type CenaDaResposta, cenasDa, narracaoDa } from '@/comum/cenas-da-resposta'
import { PALAVRAS_POR_MINUTO_NARRADOR } from '@/comum/constantes'
import { type MetaRoteiro, type MotorRoteiro, metasPorDuracao } from '@/comum/roteiro'
import { mensagemDe } from '@/lib/base/erro-app'
import { comMenosCenas, pedirCenas } from '@/lib/ia-texto/pedir-cenas'
import { atualizarJob, sinalDoJob } from '@/lib/storage/jobs'
import {
  type Continuacao,
  continuarDocumentario,
  montarPromptCondensacao,
  montarPromptExpansao,
} from './expansao-prompt'
import { contarPalavrasCenas, detectarCta } from './medidas'

/** What a text model answered; everything beside its scenes stays as it came. */
type Roteiro = Record<string, unknown> & { cenas: CenaDaResposta[] }

/** The most scenes that one call is asked for: longer answers break off. */
export const MAX_CENAS_POR_CHAMADA = 14

const CICLOS = 8
const PALAVRAS_POR_SEGUNDO = PALAVRAS_POR_MINUTO_NARRADOR / 60

/** New scenes go to the end, but never behind the closing call. */
function inserirCenas(cenas: CenaDaResposta[], novas: CenaDaResposta[]): CenaDaResposta[] {
  const ultima = cenas.at(-1)
  return ultima && detectarCta(narracaoDa(ultima)) ? [...cenas.slice(0, -1), ...novas, ultima] : [...cenas, ...novas]
}

/** How the latest scenes begin, for the model to go on from there. */
const ultimasNarracoes = (cenas: CenaDaResposta[]): string[] =>
  cenas
    .map(narracaoDa)
    .filter((narracao) => !detectarCta(narracao))
    .slice(-6)
    .map((narracao) => narracao.slice(0, 100))

interface Expansao {
  tema: string
  duracaoAlvoSeg: number
  segPorCena: number
  motorRoteiro?: MotorRoteiro
  cenasPedidas?: number
  jobId?: string
  sinal?: AbortSignal
  /** How the script goes on; as a documentary unless told. */
  continuar?: (roteiro: Record<string, unknown>, tema: string) => Continuacao
}

/**
 * Asks for more middle scenes until a script is long enough. It never fails: when no more scenes come, the script
 * keeps those that it has.
 */
export async function expandirRoteiro(resposta: unknown, expansao: Expansao): Promise<Roteiro> {
  const {
    tema,
    duracaoAlvoSeg,
    segPorCena,
    motorRoteiro,
    cenasPedidas,
    jobId,
    sinal = sinalDoJob(jobId ?? ''),
    continuar = continuarDocumentario,
  } = expansao
  const roteiro: Roteiro = { ...(resposta as object), cenas: cenasDa(resposta) }
  const continuacao = continuar(roteiro, tema)
  const cenasAlvo = cenasPedidas ?? Math.round(duracaoAlvoSeg / segPorCena)

  for (let ciclo = 1; ciclo <= CICLOS && !sinal?.aborted; ciclo++) {
    const duracaoAtualSeg = contarPalavrasCenas(roteiro) / PALAVRAS_POR_SEGUNDO
    const cenasGeradas = roteiro.cenas.length
    if (duracaoAtualSeg >= 0.95 * duracaoAlvoSeg && cenasGeradas >= Math.round(0.9 * cenasAlvo)) break
    if (jobId) {
      atualizarJob(jobId, {
        etapa: 'expandindo',
        percentual: Math.min(58, 35 + 3 * (ciclo - 1)),
        cenasGeradas,
        cenasAlvo,
        cicloExpansao: ciclo,
        totalCiclos: CICLOS,
        mensagem: `Expandindo roteiro (ciclo ${ciclo}/${CICLOS})...`,
      })
    }

    const pelaDuracao = Math.max(1, Math.round(Math.max(0, duracaoAlvoSeg - duracaoAtualSeg) / segPorCena))
    const novasCenas = Math.min(MAX_CENAS_POR_CHAMADA, Math.max(pelaDuracao, cenasAlvo - cenasGeradas))
    const continuar = (numCenas: number) => {
      const prompt = montarPromptExpansao({
        tema,
        duracaoAtualSeg,
        duracaoAlvoSeg,
        novasCenas: numCenas,
        palavrasPorCena: metasPorDuracao(segPorCena).palavrasAlvo,
        ...continuacao,
        ultimas: ultimasNarracoes(roteiro.cenas),
      })
      return pedirCenas({ prompt, temperatura: 0.8, numCenas, motorRoteiro, jobId, sinal })
    }
    try {
      const recebidas = await comMenosCenas(novasCenas, continuar)
      const novas = cenasDa(recebidas).filter(narracaoDa) // one without words would be seconds of silence
      if (!novas.length) break
      roteiro.cenas = inserirCenas(roteiro.cenas, novas)
    } catch (erro) {
      console.warn(`[roteiro] expansão parou no ciclo ${ciclo}: ${mensagemDe(erro)}`)
      break
    }
  }
  return roteiro
}

/** The same script with shorter narrations, or null when there is none to be had. It never fails. */
export async function condensarRoteiro(
  roteiro: Roteiro,
  tema: string,
  meta: MetaRoteiro,
  { motorRoteiro, jobId, sinal }: Pick<Expansao, 'motorRoteiro' | 'jobId' | 'sinal'>,
): Promise<Roteiro | null> {
  const { cenas } = roteiro
  if (!cenas.length) return null
  const prompt = montarPromptCondensacao(tema, cenas.map(narracaoDa), contarPalavrasCenas(roteiro), meta)
  try {
    const pedido = { prompt, temperatura: 0.5, numCenas: cenas.length, motorRoteiro, jobId, sinal }
    const curtas = cenasDa(await pedirCenas(pedido)).map(narracaoDa)
    if (!curtas.length) return null
    return { ...roteiro, cenas: cenas.map((cena, i) => (curtas[i] ? { ...cena, narracao: curtas[i] } : cena)) }
  } catch (erro) {
    console.warn(`[roteiro] condensação falhou: ${mensagemDe(erro)}`)
    return null
  }
}
