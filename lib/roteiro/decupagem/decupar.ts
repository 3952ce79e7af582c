import { z } from 'zod'
import { type CenaDaResposta, cenasDa } from '@/comum/cenas-da-resposta'
import { SEGUNDOS_POR_IMAGEM } from '@/comum/constantes'
import type { PedidoDecupagem } from '@/comum/contratos/decupagem'
import type { Episodio } from '@/comum/episodio'
import { montarEpisodio } from '@/comum/montar-episodio'
import { comoRegistro } from '@/comum/registro'
import { type MotorRoteiro, segundosPorPalavras } from '@/comum/roteiro'
import { contarPalavras } from '@/comum/texto'
import { CABECALHO_CENA, comTextoDoRoteiro, separarTrechosRoteiro } from '@/comum/texto-do-roteiro'
import { ateCancelar } from '@/lib/base/com-limite'
import { ErroApp, ehErroApp, mensagemDe } from '@/lib/base/erro-app'
import { lerPedido, textoExigido } from '@/lib/base/pedido'
import { emCadeia } from '@/lib/ia-texto/cadeia'
import { geminiJSON, temChaveGemini } from '@/lib/ia-texto/gemini'
import { githubModelsJSON, temChaveGitHub } from '@/lib/ia-texto/github-models'
import { groqJSON, temChaveGroq } from '@/lib/ia-texto/groq'
import { comJob, executarComProgresso } from '@/lib/storage/com-job'
import { CAMPOS_DO_ROTEIRO } from '../gerarRoteiro/pedido'
import { promptDoDiretorDeArte } from './diretor-arte-prompt'
import { ESTILO_PADRAO, ESTILOS } from './estilos'
import { decuparHistoriaLonga } from './historia-longa'

const TEMPERATURA = 0.7
/** A whole script is one long answer. */
const LIMITE_GEMINI_MS = 280_000

/** The JSON answer of the first service that gives one. */
const chamarIADecupagem = (prompt: string, preferido?: MotorRoteiro): Promise<unknown> =>
  emCadeia(
    [
      ['groq', () => groqJSON(prompt, TEMPERATURA, 14_000)],
      ['github', () => githubModelsJSON(prompt, TEMPERATURA, 8_192)],
      ['gemini', () => geminiJSON(prompt, TEMPERATURA, 32_768, LIMITE_GEMINI_MS)],
    ],
    { preferido, ninguem: (falhas) => `Nenhuma IA disponível para decupar roteiro. ${falhas.join(' | ')}` },
  )

/** Nobody narrates "Cena 3". A header that stands alone is all that its scene has. */
function semCabecalho(trecho: string): string {
  const [primeira = '', ...resto] = trecho.split('\n')
  return (CABECALHO_CENA.test(primeira) && resto.join('\n').trim()) || trecho
}

/** Scenes whose pictures are still to be described. */
const cortarSemModelo = (texto: string): CenaDaResposta[] => {
  const trechos = separarTrechosRoteiro(texto)
  return (trechos.length ? trechos : [texto.trim()]).map(semCabecalho).map((narracao) => {
    const tomada = { descricao: narracao, prompt: '' }
    return { narracao, tomadas: [tomada, tomada] }
  })
}

async function decuparComDiretorDeArte(
  roteiro: string,
  estilo: string,
  segPorImagem: number,
  preferido?: MotorRoteiro,
): Promise<Episodio> {
  const resposta = await chamarIADecupagem(promptDoDiretorDeArte(roteiro), preferido)
  const cenas = comTextoDoRoteiro(cenasDa(resposta), roteiro, cortarSemModelo)
  return montarEpisodio({ ...comoRegistro(resposta), cenas }, estilo, 'ia', segPorImagem)
}

const decuparDemonstracao = (roteiro: string, estilo: string, segPorImagem: number): Episodio => {
  const personagem = {
    nome: 'Protagonista',
    descricaoVisual: 'personagem principal (modo demo — ligue a IA grátis para uma ficha detalhada)',
  }
  const resposta = { titulo: 'Episódio (modo demo)', personagem, cenas: cortarSemModelo(roteiro) }
  return montarEpisodio(resposta, estilo, 'demo', segPorImagem)
}

/** Channels that direct their scripts themselves; what they need is loaded with their first script. */
const CANAIS: Record<string, () => Promise<(pedido: { roteiro: string; totalSeg: number }) => Promise<Episodio>>> = {
  quorvel: async () => (await import('@/lib/storyboard/classic/quorvel')).gerarEpisodioQuorvel,
  yrvana: async () => (await import('../yrvana')).gerarEpisodioYrvana,
}

const temMotor = async () => (await temChaveGroq()) || (await temChaveGemini()) || temChaveGitHub()

/** Cuts a finished script into scenes with their pictures: each word stays, and none is added. */
export async function decuparRoteiro(pedido: Omit<PedidoDecupagem, 'jobId'>): Promise<Episodio> {
  const { roteiro, segPorImagem = SEGUNDOS_POR_IMAGEM, modo = '2d', motorRoteiro, tipoConteudo = '' } = pedido
  const doCanal = Object.hasOwn(CANAIS, tipoConteudo) && (await CANAIS[tipoConteudo]?.())
  if (doCanal) return doCanal({ roteiro, totalSeg: segundosPorPalavras(contarPalavras(roteiro)) })
  if (tipoConteudo === 'whiteboard') return decuparHistoriaLonga(roteiro, segPorImagem)

  const estilo = pedido.estilo?.trim() || ESTILOS[modo].estilo || ESTILO_PADRAO
  if (await temMotor()) {
    try {
      return await decuparComDiretorDeArte(roteiro, estilo, segPorImagem, motorRoteiro)
    } catch (erro) {
      console.error('Falha na decupagem com IA, usando modo demo:', erro)
    }
  }
  return decuparDemonstracao(roteiro, estilo, segPorImagem)
}

const { segPorImagem, modo, motorRoteiro, jobId } = CAMPOS_DO_ROTEIRO
const PEDIDO = z.object({
  roteiro: textoExigido('Envie um roteiro (texto) para gerar as cenas.'),
  estilo: z.string().optional().catch(undefined),
  tipoConteudo: z.string().optional().catch(undefined),
  ...{ segPorImagem, modo, motorRoteiro, jobId },
})

const PALAVRAS_POR_CENA = 40

/** Answers a request of the page, whose job it keeps up to date. */
export async function responderDecupagem(corpo: unknown): Promise<{ episodio: Episodio }> {
  const { jobId, ...pedido } = lerPedido(PEDIDO, corpo)
  const cenasAlvo = Math.max(4, Math.round(contarPalavras(pedido.roteiro) / PALAVRAS_POR_CENA))
  const contarCenas = ({ cenas }: Episodio) => cenas.length
  const inicio: [number, string] = [10, 'Analisando roteiro...']
  try {
    const episodio = await comJob({ jobId, cenasAlvo, contarCenas, inicio }, ({ relatar, sinal }) => {
      relatar(20, 'Gerando cenas com IA...')
      return executarComProgresso(jobId, 20, 60, () => ateCancelar(decuparRoteiro(pedido), sinal))
    })
    return { episodio }
  } catch (erro) {
    if (ehErroApp(erro)) throw erro
    const mensagem = mensagemDe(erro) || 'Não consegui processar o roteiro. Tente novamente.'
    throw new ErroApp(500, mensagem, { cause: erro })
  }
}
