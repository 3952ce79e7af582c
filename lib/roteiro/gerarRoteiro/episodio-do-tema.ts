import { cenasDa } from '@/comum/cenas-da-resposta'
import { SEGUNDOS_POR_IMAGEM } from '@/comum/constantes'
import type { PedidoDeFormato, RespostaEpisodio } from '@/comum/contratos/formatos'
import type { Episodio } from '@/comum/episodio'
import { montarEpisodio } from '@/comum/montar-episodio'
import { ateCancelar } from '@/lib/base/com-limite'
import { ErroApp, ehErroApp, mensagemDe } from '@/lib/base/erro-app'
import { exigirMotorRoteiroConfigurado } from '@/lib/ia-texto/motores'
import { comJob } from '@/lib/storage/com-job'
import { atualizarJob } from '@/lib/storage/jobs'
import { ESTILO_PADRAO, ESTILOS } from '../decupagem/estilos'
import { promptEducacao, regraDasPalavras, regrasDasTomadas, TOMADAS_DO_FORMATO } from './educacao-prompt'
import { escreverCenas } from './escrever-cenas'
import { palavrasPorCena } from './medidas'

/** The theme as a lesson: as many scenes as are asked for in one call, each of the same length. */
function escreverAula(tema: string, pedido: PedidoDeFormato): Promise<unknown> {
  const { modo = '2d', segPorImagem = SEGUNDOS_POR_IMAGEM } = pedido
  const { instrucaoPrompt } = ESTILOS[modo]
  const palavras = palavrasPorCena(segPorImagem)
  return escreverCenas(
    tema,
    pedido,
    {
      prompt: (_, numCenas) => promptEducacao(tema, numCenas, palavras, 3 * segPorImagem, instrucaoPrompt),
      continuacao: {
        contexto: regraDasPalavras(palavras),
        imagens: regrasDasTomadas(instrucaoPrompt),
        chaves: { tomadas: TOMADAS_DO_FORMATO },
      },
    },
    { temperatura: 0.8, maximo: Number.POSITIVE_INFINITY, acompanhar: false },
  )
}

/** Turns a theme into an episode: as a lesson where that was asked for, else as `escrever` tells it. */
export async function gerarEpisodioDoTema(
  tema: string,
  pedido: PedidoDeFormato,
  escrever: () => Promise<unknown>,
): Promise<Episodio> {
  const { modo = '2d', segPorImagem, estiloPrompt, estiloRoteiro, jobId } = pedido
  await exigirMotorRoteiroConfigurado()
  const aula = estiloRoteiro === 'educacao'
  const resposta = await (aula ? escreverAula(tema, pedido) : escrever())
  if (jobId && !aula) {
    const cenasGeradas = cenasDa(resposta).length
    atualizarJob(jobId, { etapa: 'montando', percentual: 60, cenasGeradas, mensagem: 'Montando episódio...' })
  }
  return montarEpisodio(resposta, ESTILOS[modo].estilo || ESTILO_PADRAO, 'ia', segPorImagem, estiloPrompt)
}

/** Answers a request whose job is kept up to date. With `falha`, that is told in place of what a service said. */
export async function responderComEpisodio(
  { jobId, numCenas }: { jobId?: string | undefined; numCenas: number },
  gerar: () => Promise<Episodio>,
  falha?: string,
): Promise<RespostaEpisodio> {
  const contarCenas = ({ cenas }: Episodio) => cenas.length
  try {
    const episodio = await comJob({ jobId, cenasAlvo: numCenas, contarCenas }, ({ sinal }) =>
      ateCancelar(gerar(), sinal),
    )
    return { episodio }
  } catch (erro) {
    if (!falha || ehErroApp(erro)) throw erro
    const semChave = mensagemDe(erro).includes('GEMINI_API_KEY')
    const mensagem = semChave ? 'A IA grátis não está ligada. Configure a chave do Google primeiro.' : falha
    throw new ErroApp(500, mensagem, { cause: erro })
  }
}
