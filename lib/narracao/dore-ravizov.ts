import { buscarHospedado } from '@/lib/base/buscar-hospedado'
import { esperar } from '@/lib/base/com-limite'
import { fetchComTimeout, nuncaFoiEnviado, semNoticiaDoServico } from '@/lib/base/fetch-com-timeout'
import { enderecoDoServico } from '@/lib/base/servicos'
import { semChave } from '@/lib/ia-texto/pedir'
import type { TrabalhoPendente } from './trabalho-pendente'

const INTERVALO_MS = 3000
const LIMITE_PEDIDO_MS = 60_000
const LIMITE_CONSULTA_MS = 30_000
/** So many lost answers in a row end the wait. */
const CONSULTAS_PERDIDAS = 3
/** A job that has not ended by then never will. */
const DESISTENCIA_MS = 2 * 3_600_000

interface PedidoDoreRavizov {
  chave: string
  texto: string
  /** The service's own id of the voice. */
  voiceId: string
  titulo: string
  /** How often the finished speech is asked for, every 3 s, before giving up. */
  consultas: number
  mensagens: {
    recusado?: (status: number, resposta: string) => string
    falhou: string
    demorou: string
    semAudio: (status: number) => string
  }
  /** Makes the error of a failure; `status` is what a route would answer. */
  erro?: (status: number, mensagem: string) => Error
  aoIniciar?: (jobId: string) => void
  /** After each question that found the speech unfinished, with their number so far. */
  aoAguardar?: (consultas: number) => void
  aoBaixar?: () => void
  /** Where the paid job is remembered until its sound is stored; the caller then forgets it. */
  pendente?: TrabalhoPendente
}

function pedir(caminho: string, chave: string, limiteMs: number, opcoes: RequestInit = {}): Promise<Response> {
  const headers = { ...opcoes.headers, 'X-API-Key': chave }
  const endereco = enderecoDoServico('DORERAVIZOV', `/api/v1/audio/${caminho}`)
  return fetchComTimeout(endereco, { cache: 'no-store', ...opcoes, headers }, limiteMs)
}

const comoErro = (_: number, mensagem: string) => new Error(mensagem)

const recusaPadrao = (status: number, resposta: string) => `DoreRavizov generate ${status}: ${resposta}`

/** Nobody knows what became of an order: the user is told, and only the next try is a new one. */
async function perguntar({ erro = comoErro, pendente }: PedidoDoreRavizov, motivo: string): Promise<never> {
  await pendente?.esquecer()
  throw erro(502, `${motivo} A narração pode ter sido cobrada; tentar novamente faz um novo pedido.`)
}

/** Starts the speech, which is what costs money. */
async function iniciar(pedido: PedidoDoreRavizov): Promise<string> {
  const { chave, texto, voiceId, titulo, mensagens, erro = comoErro, pendente } = pedido
  await pendente?.guardar()
  const resposta = await pedir('generate', chave, LIMITE_PEDIDO_MS, {
    method: 'POST',
    headers: { 'Content-Type': 'application/json' },
    body: JSON.stringify({ text: texto, voice_id: voiceId, title: titulo }),
  }).catch(async (falha) => {
    if (!nuncaFoiEnviado(falha)) return perguntar(pedido, 'A conexão com o DoreRavizov terminou antes da resposta.')
    await pendente?.esquecer()
    throw falha
  })
  if (semNoticiaDoServico(resposta.status)) return perguntar(pedido, 'O DoreRavizov demorou demais para responder.')
  if (!resposta.ok) {
    await pendente?.esquecer()
    const { recusado = recusaPadrao } = mensagens
    const texto = await resposta.text().catch(() => String(resposta.status))
    throw erro(502, recusado(resposta.status, semChave(texto, chave)))
  }
  const job_id = (await resposta.json().catch(() => null))?.job_id
  if (!job_id) return perguntar(pedido, 'O DoreRavizov respondeu sem dizer qual é o pedido.')
  const jobId = String(job_id)
  await pendente?.guardar(jobId)
  return jobId
}

const consultar = (chave: string, jobId: string) =>
  pedir(`status/${encodeURIComponent(jobId)}`, chave, LIMITE_CONSULTA_MS)

/** Waits until a job has ended well. */
async function aguardar(pedido: PedidoDoreRavizov, jobId: string): Promise<void> {
  const { chave, consultas, mensagens, erro = comoErro, aoAguardar, pendente } = pedido
  let perdidas = 0
  for (let feitas = 1; feitas <= consultas; feitas++) {
    await esperar(INTERVALO_MS)
    const resposta = await consultar(chave, jobId)
      .then((resposta) => resposta.json())
      .catch((falha) => {
        if (++perdidas === CONSULTAS_PERDIDAS) throw falha
      })
    if (resposta) perdidas = 0
    if (resposta?.status === 'completed') return
    if (resposta?.status === 'failed') {
      await pendente?.esquecer()
      throw erro(502, mensagens.falhou)
    }
    aoAguardar?.(feitas)
  }
  throw erro(504, mensagens.demorou)
}

const antigoDemais = ({ iniciadoEm }: { iniciadoEm: number }) => Date.now() - iniciadoEm > DESISTENCIA_MS

/** The job that was paid earlier, unless the service says that nothing will come of it. */
async function retomar(pedido: PedidoDoreRavizov): Promise<string | undefined> {
  const { chave, pendente } = pedido
  const antigo = await pendente?.ler()
  if (!antigo) return undefined
  if (!antigo.jobId) return perguntar(pedido, 'Um pedido anterior desta narração foi interrompido.')
  const resposta = await consultar(chave, antigo.jobId)
  // A service that cannot tell at the moment is asked again while waiting; any other refusal has forgotten the job.
  if (resposta.status >= 500 || [408, 429].includes(resposta.status)) return antigo.jobId
  const situacao = (await resposta.json().catch(() => null))?.status
  const emAndamento = resposta.ok && situacao !== 'failed' && !antigoDemais(antigo)
  return situacao === 'completed' || emAndamento ? antigo.jobId : undefined
}

async function baixar({ chave, mensagens, erro = comoErro, aoBaixar, pendente }: PedidoDoreRavizov, jobId: string) {
  const { audio_url } = await (await pedir(`download/${encodeURIComponent(jobId)}`, chave, LIMITE_CONSULTA_MS)).json()
  aoBaixar?.()
  const resposta = await buscarHospedado(audio_url)
  const ehPagina = resposta.headers.get('content-type')?.startsWith('text/') // as a hotel's network answers
  const audio = resposta.ok && !ehPagina ? new Uint8Array(await resposta.arrayBuffer()) : null
  if (audio?.length) return audio
  const registro = await pendente?.ler()
  // A sound that is not there hours later has been deleted: the next start has to buy a new one.
  if (resposta.status < 500 && registro && antigoDemais(registro)) await pendente?.esquecer()
  throw erro(502, mensagens.semAudio(resposta.status))
}

/** Has the premium service speak a text and gives the MP3: start, wait, download. */
export async function falarComDoreRavizov(pedido: PedidoDoreRavizov): Promise<Uint8Array<ArrayBuffer>> {
  try {
    const jobId = (await retomar(pedido)) ?? (await iniciar(pedido))
    pedido.aoIniciar?.(jobId)
    await aguardar(pedido, jobId)
    return await baixar(pedido, jobId)
  } catch (falha) {
    if (!(falha instanceof TypeError)) throw falha // so `fetch` calls every lost connection
    throw new Error('A conexão com o DoreRavizov falhou. Verifique a internet e tente novamente.', { cause: falha })
  }
}
