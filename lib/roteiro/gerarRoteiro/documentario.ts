import { z } from 'zod'
import { cenasDa } from '@/comum/cenas-da-resposta'
import { SEGUNDOS_POR_IMAGEM } from '@/comum/constantes'
import type { FalhaRoteiro, PedidoDocumentario, RespostaDocumentario } from '@/comum/contratos/roteiro'
import type { Episodio } from '@/comum/episodio'
import { montarEpisodio } from '@/comum/montar-episodio'
import { metasPorDuracao } from '@/comum/roteiro'
import { ateCancelar } from '@/lib/base/com-limite'
import { ErroApp, ehErroApp, mensagemDe } from '@/lib/base/erro-app'
import { lerPedido, textoExigido } from '@/lib/base/pedido'
import { chamarMotorRoteiro, ErroProvedorRoteiro } from '@/lib/ia-texto/chamar-motor'
import { avisoDeTroca, exigirMotorRoteiroConfigurado } from '@/lib/ia-texto/motores'
import { comMenosCenas } from '@/lib/ia-texto/pedir-cenas'
import { comJob, executarComProgresso } from '@/lib/storage/com-job'
import { atualizarJob, type JobGeracao } from '@/lib/storage/jobs'
import { ESTILO_PADRAO, ESTILOS } from '../decupagem/estilos'
import { avaliarOuNulo } from './avaliar'
import { montarPromptDocumentario } from './documentario-prompt'
import { condensarRoteiro, expandirRoteiro, MAX_CENAS_POR_CHAMADA } from './expansao'
import { contarPalavrasCenas } from './medidas'
import { escreverNoProjeto } from './no-projeto'
import { CAMPOS_DO_ROTEIRO, numeroDeCenas } from './pedido'

const PEDIDO = z.object({
  ...CAMPOS_DO_ROTEIRO,
  tema: textoExigido('Digite o tema do documentário.'),
  numCenas: numeroDeCenas(18),
  slug: z.string().min(1).optional().catch(undefined),
  duracaoPedidaSeg: z.number().optional().catch(undefined),
})

/** The length of a script for which no number of scenes was asked. */
const DURACAO_PADRAO_SEG = 90

/** Scripts that are longer than their range by more than this are condensed. */
const EXCESSO_TOLERADO = 1.15

/** Turns a theme into an episode of the asked length, which it also carries. Once `sinal` is aborted it orders no more. */
export async function gerarEpisodioDocumentario(pedido: PedidoDocumentario, sinal?: AbortSignal): Promise<Episodio> {
  const { tema, segPorImagem, modo = '2d', motorRoteiro, estiloPrompt, jobId } = pedido
  await exigirMotorRoteiroConfigurado()
  const relatar = (mudanca: Partial<JobGeracao>) => jobId && atualizarJob(jobId, mudanca)

  const segPorCena = 3 * (segPorImagem ?? SEGUNDOS_POR_IMAGEM)
  const cenasPedidas = pedido.numCenas && pedido.numCenas > 0 ? pedido.numCenas : undefined
  const duracaoSolicitadaSeg = cenasPedidas ? cenasPedidas * segPorCena : DURACAO_PADRAO_SEG
  const comecar = (numCenas?: number) => {
    const prompt = montarPromptDocumentario(tema, numCenas ? numCenas * segPorCena : duracaoSolicitadaSeg, numCenas)
    return chamarMotorRoteiro(prompt, 0.8, motorRoteiro, numCenas, sinal)
  }

  relatar({ etapa: 'roteiro', percentual: 5, mensagem: 'Gerando roteiro...' })
  const resposta = await executarComProgresso(jobId, 5, 33, () =>
    cenasPedidas ? comMenosCenas(Math.min(cenasPedidas, MAX_CENAS_POR_CHAMADA), comecar) : comecar(),
  )

  relatar({
    etapa: 'expandindo',
    percentual: 35,
    cenasGeradas: cenasDa(resposta).length,
    mensagem: 'Verificando completude...',
  })
  let roteiro = await expandirRoteiro(resposta, {
    tema,
    duracaoAlvoSeg: duracaoSolicitadaSeg,
    segPorCena,
    motorRoteiro,
    cenasPedidas,
    jobId,
    sinal,
  })

  const meta = metasPorDuracao(duracaoSolicitadaSeg)
  if (contarPalavrasCenas(roteiro) > EXCESSO_TOLERADO * meta.palavrasAlvoMax) {
    relatar({ etapa: 'montando', percentual: 60, mensagem: 'Ajustando roteiro à duração solicitada...' })
    roteiro = (await condensarRoteiro(roteiro, tema, meta, { motorRoteiro, jobId, sinal })) ?? roteiro
  }

  relatar({
    etapa: 'montando',
    percentual: 62,
    cenasGeradas: roteiro.cenas.length,
    mensagem: 'Montando episódio...',
  })
  const estilo = ESTILOS[modo].estilo || ESTILO_PADRAO
  return { ...montarEpisodio(roteiro, estilo, 'ia', segPorImagem, estiloPrompt), duracaoSolicitadaSeg }
}

/** The page tells refused keys and limits of a chosen service apart, and how long to wait. */
function falhaParaAPagina(erro: unknown): ErroApp {
  if (ehErroApp(erro)) return erro
  if (!(erro instanceof ErroProvedorRoteiro)) return new ErroApp(500, mensagemDe(erro), { cause: erro })
  const { provider, statusHttp, retryAfterSeconds } = erro
  const dados = { provider, statusHttp, retryAfterSeconds } satisfies Omit<FalhaRoteiro, 'erro'>
  return new ErroApp(500, erro.message, { cause: erro, dados })
}

/** Answers a request of the page, whose job it keeps up to date. */
export async function responderDocumentario(corpo: unknown): Promise<RespostaDocumentario> {
  const pedido = lerPedido(PEDIDO, corpo)
  const { slug, jobId, numCenas } = pedido
  const escrever = async (): Promise<RespostaDocumentario> => {
    const contarCenas = ({ cenas }: Episodio) => cenas.length
    const episodio = await comJob({ jobId, cenasAlvo: numCenas, contarCenas }, ({ sinal }) =>
      ateCancelar(gerarEpisodioDocumentario(pedido, sinal), sinal),
    )
    return { episodio, qualidade: avaliarOuNulo(episodio), aviso: avisoDeTroca(pedido.motorRoteiro) }
  }
  try {
    return await (slug ? escreverNoProjeto(slug, pedido, escrever) : escrever())
  } catch (erro) {
    throw falhaParaAPagina(erro)
  }
}
