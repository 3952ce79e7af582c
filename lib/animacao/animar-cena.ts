import { createHash } from 'node:crypto'
import { readFile } from 'node:fs/promises'
import path from 'node:path'
import { type JobAnimacaoAgnes, jobEmCurso, type StatusJobAnimacaoAgnes, TEXTO_DA_ESPERA } from '@/comum/animacao-agnes'
import { parametrosAgnesVideoPorDuracao } from '@/comum/clipes-agnes'
import { ALTURA, LARGURA } from '@/comum/constantes'
import { AgnesApiError } from '@/lib/agnes/cliente'
import { modeloAgnes } from '@/lib/agnes/modelos'
import { verifyReadableUrl } from '@/lib/agnes/upload-temporario/endereco'
import { tomarVez } from '@/lib/agnes/vez'
import { esperar } from '@/lib/base/com-limite'
import { ampararPedido } from '@/lib/base/encomenda'
import { emFila } from '@/lib/base/processo-global'
import { sha256DoArquivo } from '@/lib/base/sha'
import { probarClipeAnimacao } from '@/lib/ffmpeg/clipe'
import { pastaProjeto } from '@/lib/storage/pasta-projeto'
import { acompanharClipe, type CenaNaAgnes, type EntradaAnimacaoAgnes, retirarImagem } from './acompanhar-clipe'
import { atualizarJobCena, obterJobCena } from './agnes-jobs'
import { refazerDoOriginal } from './clipe-pago'
import { contratoDoPedido, desfechoDoPedido, pedirVideo, podePublicar, publicarImagem } from './submissao'

const TENTATIVAS = 3

export interface EventoAnimacaoAgnes {
  sceneId: string
  status: StatusJobAnimacaoAgnes
  detalhe?: string
}

interface Opcoes {
  maxTentativas?: number
  /** The folder that holds "agnes", for episodes with one of their own. */
  baseDir?: string
  /** Asks once for what was ordered before, and orders nothing. */
  soBuscar?: boolean
  /** Gives the job back where Agnes takes no order just now, for whoever comes again by himself. */
  semEsperar?: boolean
  /** Whether a second call sends again what may have been paid: its user was told by the first one. */
  repetirEmDuvida?: boolean
  onEvento?: (evento: EventoAnimacaoAgnes) => void
}

/** Everything that a clip is made of. Paths begin at the project's folder, which may be moved or copied. */
async function assinar(entrada: EntradaAnimacaoAgnes, saida: string): Promise<string> {
  const { sceneId, imageId = '', prompt, duracaoCenaMs, modoNormalizacao = 'preencher', imagemPath } = entrada
  const textos = [sceneId, imageId, prompt, String(duracaoCenaMs), saida, modoNormalizacao, '']
  return createHash('sha256')
    .update(textos.join('\0'))
    .update(await readFile(imagemPath))
    .digest('hex')
}

/** Whether a finished clip still lies there, whole and as long as its scene. */
async function serveAinda({ caminhoSaida, duracaoCenaMs }: EntradaAnimacaoAgnes): Promise<boolean> {
  const clipe = await probarClipeAnimacao(caminhoSaida)
  if (!clipe || clipe.temAudio || clipe.codecVideo !== 'h264' || clipe.fps <= 0) return false
  const diferenca = Math.abs(clipe.duracaoSeg - duracaoCenaMs / 1000)
  return clipe.largura === LARGURA && clipe.altura === ALTURA && diferenca <= Math.max(0.15, 2 / clipe.fps)
}

const SEM_UPLOAD =
  'Configure o upload temporário para permitir que a Agnes acesse esta imagem; nenhuma submissão remota foi feita.'
const INTERROMPIDO =
  'Um pedido anterior desta cena foi interrompido antes da resposta e pode ter sido cobrado; tentar novamente faz um novo pedido.'

/** Where Agnes hosts a picture, as long as she does. */
const enderecoVivo = async (url?: string): Promise<string | undefined> =>
  url &&
  (await verifyReadableUrl(url).then(
    () => url,
    () => undefined,
  ))

/** Orders the clip, with everything on record before the order leaves. */
async function pedir(
  cena: CenaNaAgnes,
  job: JobAnimacaoAgnes | undefined,
  assinatura: string,
  saida: string,
  maximo: number,
) {
  const { entrada, contexto, mudar } = cena
  const { imageId, prompt, duracaoCenaMs, imagemPath } = entrada
  const segundos = duracaoCenaMs / 1000
  const modelo = await modeloAgnes('video')
  const imagemUrlConhecida = await enderecoVivo(entrada.imagemUrlConhecida)
  const descricao: Partial<JobAnimacaoAgnes> = {
    imageId,
    model: modelo,
    duracaoSolicitadaSeg: Math.round(segundos),
    resolucaoSolicitada: `${LARGURA}x${ALTURA}`,
    caminhoLocalEsperado: saida,
    assinaturaEntrada: assinatura,
    assinaturaImagem: await sha256DoArquivo(imagemPath),
    promptAnimacao: prompt,
  }
  if (!imagemUrlConhecida && !(await podePublicar())) {
    return mudar({ ...descricao, status: 'pending', ultimoErro: SEM_UPLOAD })
  }
  const tentativas = job?.tentativas ?? 0
  if (tentativas >= maximo) {
    const ultimoErro = 'máximo de tentativas de submissão atingido'
    return mudar(job?.status === 'failed' ? {} : { status: 'failed', ultimoErro }, 'máximo de tentativas atingido')
  }
  const espera = tomarVez()
  if (espera) return mudar({ ...descricao, status: 'pending', espera, ultimoErro: TEXTO_DA_ESPERA[espera.motivo] })
  await mudar({
    ...descricao,
    status: 'submitted',
    espera: undefined,
    tentativas: tentativas + 1,
    inputUrl: imagemUrlConhecida,
    jobId: undefined,
    ultimoErro: undefined,
    emDuvida: undefined,
    requestContract: contratoDoPedido(segundos, modelo),
  })
  const enviado = await ampararPedido(`agnes:${assinatura}`, async () => {
    let pedido: Pick<JobAnimacaoAgnes, 'jobId' | 'model'>
    try {
      const endereco = imagemUrlConhecida ?? (await publicarImagem(imagemPath, contexto))
      await atualizarDuvida(cena)
      pedido = await pedirVideo(endereco, prompt, segundos)
    } catch (erro) {
      const desfecho = desfechoDoPedido(erro)
      const respondido = erro instanceof AgnesApiError && erro.statusHttp !== null && !desfecho.espera
      // What never left was no attempt.
      return mudar({ ...desfecho, tentativas: respondido || desfecho.emDuvida ? tentativas + 1 : tentativas })
    }
    return mudar({ status: 'processing', ...pedido, enviadoEm: new Date().toISOString(), emDuvida: undefined })
  })
  return enviado.jobId ? acompanharClipe(cena, enviado) : enviado
}

/** From here until the answer nobody can tell whether the service has begun. */
const atualizarDuvida = ({ mudar }: CenaNaAgnes) => mudar({ status: 'submitted', emDuvida: true }, 'enviando')

async function animar(slug: string, entrada: EntradaAnimacaoAgnes, opcoes: Opcoes): Promise<JobAnimacaoAgnes> {
  const { maxTentativas = TENTATIVAS, baseDir, soBuscar, repetirEmDuvida = true, onEvento } = opcoes
  const { sceneId, caminhoSaida } = entrada
  const saida = path
    .relative(baseDir ?? pastaProjeto(slug), caminhoSaida)
    .split(path.sep)
    .join('/')
  const assinatura = await assinar(entrada, saida)
  parametrosAgnesVideoPorDuracao(entrada.duracaoCenaMs / 1000) // refuses a length before anything is written
  const contexto = entrada.uploadContext ?? { projectSlug: slug, batchId: 'animation-queue', itemId: sceneId }
  const contar = ({ status, ultimoErro }: JobAnimacaoAgnes, detalhe = ultimoErro) =>
    onEvento?.({ sceneId, status, ...(detalhe && { detalhe }) })
  const mudar: CenaNaAgnes['mudar'] = async (mudanca, detalhe) => {
    const job = await atualizarJobCena(slug, sceneId, mudanca, baseDir)
    contar(job, detalhe)
    return job
  }
  const cena = { entrada, contexto, mudar }

  let job = await obterJobCena(slug, sceneId, baseDir)
  if (job?.status === 'uncertain_provider_response') return job
  const mesma = job?.assinaturaEntrada === undefined || job.assinaturaEntrada === assinatura
  if (job?.status === 'completed' && mesma && job.caminhoLocalEsperado === saida && (await serveAinda(entrada))) {
    contar(job, 'já concluído e validado — reaproveitado do checkpoint')
    await retirarImagem(contexto, job) // the server may have been stopped before it came to that
    return job
  }
  const aCaminho = Boolean(job?.jobId) && job?.status !== 'completed'
  const atual = { assinaturaEntrada: assinatura, caminhoLocalEsperado: saida }
  // Whatever else has changed since, a clip of this very picture is paid.
  if (!aCaminho && (await refazerDoOriginal(caminhoSaida, entrada.imagemPath, entrada.duracaoCenaMs / 1000))) {
    const feito = {
      ...atual,
      status: 'completed',
      espera: undefined,
      emDuvida: undefined,
      ultimoErro: undefined,
    } as const
    return mudar(feito, 'clipe já pago desta imagem — reaproveitado')
  }
  if (job?.status === 'completed') {
    const ultimoErro = 'checkpoint antigo ou arquivo local inválido — cena será processada novamente'
    job = await mudar({ status: 'failed', jobId: mesma ? job.jobId : undefined, ultimoErro })
  } else if (aCaminho && job?.assinaturaImagem === (await sha256DoArquivo(entrada.imagemPath))) {
    job = await mudar(atual) // so is the one on its way, which is fitted to what the scene is by now
  } else if (job && !mesma && (jobEmCurso(job) || job.jobId || job.emDuvida)) {
    const ultimoErro = 'a cena foi alterada depois da submissão — job antigo não será reutilizado'
    job = await mudar({ status: 'cancelled', jobId: undefined, emDuvida: undefined, ultimoErro })
  }
  if (job?.jobId) {
    // Whatever kept it from being fetched before, it counts as being made until the service says otherwise.
    if (!jobEmCurso(job)) await mudar({ status: 'processing', ultimoErro: undefined })
    return acompanharClipe(cena, job, soBuscar)
  }
  if (soBuscar) return job ?? mudar({ status: 'pending' })
  if (job?.emDuvida && mesma && (!job.ultimoErro || !repetirEmDuvida)) {
    return mudar({ ultimoErro: job.ultimoErro ?? INTERROMPIDO })
  }
  return pedir(cena, job, assinatura, saida, maxTentativas)
}

/** An hour of full queues is enough for whoever waits here. */
const VEZES = 20

/**
 * Has Agnes film a scene, or goes on where an earlier run stopped: what was ordered is waited for and fetched, never
 * ordered again. A refusal ends in the job's state, so that the caller can move the picture on this machine instead.
 */
export async function animarCenaComAgnes(
  slug: string,
  entrada: EntradaAnimacaoAgnes,
  opcoes: Opcoes = {},
): Promise<JobAnimacaoAgnes> {
  const fila = `agnes-cena:${opcoes.baseDir ?? pastaProjeto(slug)}:${entrada.sceneId}`
  for (let vez = 1; ; vez++) {
    const job = await emFila(fila, () => animar(slug, entrada, opcoes))
    const { status, espera } = job
    if (status !== 'pending' || !espera || opcoes.semEsperar || opcoes.soBuscar || vez === VEZES) return job
    await esperar(Date.parse(espera.ate) - Date.now())
  }
}
