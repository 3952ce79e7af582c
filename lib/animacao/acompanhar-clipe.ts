import type { JobAnimacaoAgnes } from '@/comum/animacao-agnes'
import { pedeQuadros } from '@/comum/clipes-agnes'
import { AGNES_MODELOS, AgnesApiError } from '@/lib/agnes/cliente'
import { sanitizarRespostaProvedor } from '@/lib/agnes/pedido-video'
import type { TempUploadContext } from '@/lib/agnes/upload-temporario/armazenamento'
import { executarCleanupAposConclusao } from '@/lib/agnes/upload-temporario/publicar'
import { esperar } from '@/lib/base/com-limite'
import { mensagemDe } from '@/lib/base/erro-app'
import { receberClipeAgnes } from './baixar-clipe'
import { consultarVideo, motivoDaConta, type SituacaoRemota } from './submissao'

const CONSULTAS = 90

/** Between two questions after a clip. */
const intervaloDe = (modelo: string): number => (pedeQuadros(modelo) ? 5_000 : 15_000)

/** A new film is not known everywhere at once; its number stays at least so long. */
const SEM_NOTICIA_MS = 1_800_000

/** An order that was taken, and whose film is not there yet. */
export const SEM_NOTICIA = 'A Agnes recebeu o pedido, mas ainda não mostra este vídeo.'

/** A scene that Agnes is to film. */
export interface EntradaAnimacaoAgnes {
  sceneId: string
  imageId?: string
  imagemPath: string
  prompt: string
  duracaoCenaMs: number
  caminhoSaida: string
  modoNormalizacao?: 'preencher' | 'preservar'
  /** Where the service can read this very picture already. */
  imagemUrlConhecida?: string
  uploadContext?: TempUploadContext
}

/** What the work on one clip needs. */
export interface CenaNaAgnes {
  entrada: EntradaAnimacaoAgnes
  contexto: TempUploadContext
  /** Writes how the clip stands, and tells it. */
  mudar: (mudanca: Partial<JobAnimacaoAgnes>, detalhe?: string) => Promise<JobAnimacaoAgnes>
}

/** How long the service wants to be left alone. */
function pausaPedida(erro: AgnesApiError, intervaloMs: number): number {
  const segundos = Number(erro.detalhesSanitizados?.retryAfter ?? Number.NaN)
  return segundos >= 0 ? segundos * 1000 : intervaloMs * (2 + Math.random())
}

/** Withdraws the published picture of a finished clip. */
export const retirarImagem = (contexto: TempUploadContext, { status, jobId }: JobAnimacaoAgnes) =>
  executarCleanupAposConclusao(contexto, {
    jobStatus: status,
    urlResultadoObtida: true,
    originalBaixado: true,
    originalNaoVazio: true,
    normalizacaoConcluida: true,
    normalizadoValidado: true,
    checkpointConclusivoPersistido: true,
    videoIdPreservado: Boolean(jobId),
  }).catch(() => {}) // the clip is safe all the same

async function receber(cena: CenaNaAgnes, jobId: string, pronto: Extract<SituacaoRemota, { situacao: 'pronto' }>) {
  const { entrada, contexto, mudar } = cena
  const { imagemPath: imagem, caminhoSaida: saida, duracaoCenaMs, modoNormalizacao: modo } = entrada
  const { endereco, resultadoRemoto } = pronto
  await mudar({ status: 'downloading', resultadoRemoto })
  try {
    await receberClipeAgnes({ jobId, endereco, imagem, saida, segundos: duracaoCenaMs / 1000, modo })
  } catch (erro) {
    // Its number stays: the clip is paid, and the next run fetches it again.
    return mudar({ status: 'failed', ultimoErro: sanitizarRespostaProvedor(mensagemDe(erro)) })
  }
  const job = await mudar({ status: 'completed', ultimoErro: undefined })
  await retirarImagem(contexto, job)
  return job
}

/** Whether the service may still be at work on an order, or not even know it everywhere. */
const recemPedido = ({ enviadoEm }: JobAnimacaoAgnes): boolean =>
  Date.parse(enviadoEm ?? '') + SEM_NOTICIA_MS > Date.now()

/** Waits for a clip that was ordered, and brings it home. With `umaVez` it only looks whether it is ready. */
export async function acompanharClipe(
  cena: CenaNaAgnes,
  { jobId = '', model, ultimoErro: antes }: JobAnimacaoAgnes,
  umaVez = false,
): Promise<JobAnimacaoAgnes> {
  const consultas = umaVez ? 1 : CONSULTAS
  let sumido = antes === SEM_NOTICIA
  const { mudar } = cena
  const modelo = model || AGNES_MODELOS.video
  const intervaloMs = intervaloDe(modelo)
  for (let consulta = 1; consulta <= consultas; consulta++) {
    let pausaMs = intervaloMs
    try {
      const remota = await consultarVideo(jobId, modelo)
      if (remota.situacao === 'pronto') return await receber(cena, jobId, remota)
      // Nothing will come of this number any more.
      if (remota.situacao === 'falhou') {
        return await mudar({ status: 'failed', jobId: undefined, ultimoErro: remota.motivo })
      }
      if (sumido) await mudar({ ultimoErro: undefined })
      sumido = false
    } catch (erro) {
      const status = erro instanceof AgnesApiError ? erro.statusHttp : null
      const ultimoErro = motivoDaConta(status)
      if (ultimoErro) return mudar({ status: 'failed', ultimoErro })
      if (status === 404) {
        sumido = true
        if (!recemPedido(await mudar({ ultimoErro: SEM_NOTICIA }))) {
          const esquecido = 'A Agnes não conhece mais este vídeo; uma nova tentativa será um novo pedido.'
          return mudar({ status: 'failed', jobId: undefined, ultimoErro: esquecido })
        }
      }
      if (status === 429) {
        const limite = 'limite de uso atingido — aguardando renovação (chave continua válida)'
        const retomavel = '429 — pausado de forma retomável, sem perder progresso'
        await mudar({ status: 'processing', ultimoErro: limite }, retomavel)
        pausaMs = pausaPedida(erro as AgnesApiError, intervaloMs)
      }
    }
    if (consulta < consultas) await esperar(pausaMs)
  }
  if (umaVez) {
    const job = await mudar({})
    if (recemPedido(job)) return job
  }
  const minutos = (CONSULTAS * intervaloMs) / 60_000
  return mudar({ status: 'expired', ultimoErro: `timeout aguardando geração (~${minutos} min)` })
}
