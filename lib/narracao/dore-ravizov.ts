import { esperar } from '@/lib/base/com-limite'
import { fetchComTimeout } from '@/lib/base/fetch-com-timeout'
import { enderecoDoServico } from '@/lib/base/servicos'
import type { TrabalhoPendente } from './trabalho-pendente'

const INTERVALO_MS = 3000
const LIMITE_PEDIDO_MS = 60_000
const LIMITE_CONSULTA_MS = 30_000
/** So many lost answers in a row end the wait. */
const CONSULTAS_PERDIDAS = 3
/** A job that has not ended by then never will. */
const DESISTENCIA_MS = 2 * 3_600_000

export interface PedidoDoreRavizov {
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

/** Starts the speech, which is what costs money. */
async function iniciar({ chave, texto, voiceId, titulo, mensagens, erro = comoErro, pendente }: PedidoDoreRavizov) {
  const resposta = await pedir('generate', chave, LIMITE_PEDIDO_MS, {
    method: 'POST',
    headers: { 'Content-Type': 'application/json' },
    body: JSON.stringify({ text: texto, voice_id: voiceId, title: titulo }),
  })
  if (!resposta.ok) {
    const { recusado = recusaPadrao } = mensagens
    throw erro(502, recusado(resposta.status, await resposta.text().catch(() => String(resposta.status))))
  }
  const jobId = String((await resposta.json()).job_id)
  await pendente?.guardar(jobId)
  return jobId
}

async function consultar(chave: string, jobId: string) {
  const resposta = await pedir(`status/${encodeURIComponent(jobId)}`, chave, LIMITE_CONSULTA_MS)
  return { http: resposta.status, situacao: (await resposta.json()).status as unknown }
}

/** Waits until a job has ended well. */
async function aguardar(pedido: PedidoDoreRavizov, jobId: string): Promise<void> {
  const { chave, consultas, mensagens, erro = comoErro, aoAguardar, pendente } = pedido
  let perdidas = 0
  for (let feitas = 1; feitas <= consultas; feitas++) {
    await esperar(INTERVALO_MS)
    const resposta = await consultar(chave, jobId).catch((falha) => {
      if (++perdidas === CONSULTAS_PERDIDAS) throw falha
    })
    if (resposta) perdidas = 0
    if (resposta?.situacao === 'completed') return
    if (resposta?.situacao === 'failed') {
      await pendente?.esquecer()
      throw erro(502, mensagens.falhou)
    }
    aoAguardar?.(feitas)
  }
  throw erro(504, mensagens.demorou)
}

/** The job that was paid earlier: one that ended well, or one that may still do so. */
async function retomar({ chave, pendente }: PedidoDoreRavizov): Promise<string | undefined> {
  const antigo = await pendente?.ler()
  if (!antigo) return undefined
  const { http, situacao } = await consultar(chave, antigo.jobId)
  const emAndamento = http < 400 && situacao !== 'failed' && Date.now() - antigo.iniciadoEm < DESISTENCIA_MS
  return situacao === 'completed' || emAndamento ? antigo.jobId : undefined
}

async function baixar({ chave, mensagens, erro = comoErro, aoBaixar }: PedidoDoreRavizov, jobId: string) {
  const { audio_url } = await (await pedir(`download/${encodeURIComponent(jobId)}`, chave, LIMITE_CONSULTA_MS)).json()
  aoBaixar?.()
  const resposta = await fetchComTimeout(audio_url, { cache: 'no-store' }, LIMITE_PEDIDO_MS) // without the key
  const audio = resposta.ok ? new Uint8Array(await resposta.arrayBuffer()) : null
  if (!audio?.length) throw erro(502, mensagens.semAudio(resposta.status))
  return audio
}

/** Has the premium service speak a text and gives the MP3: start, wait, download. */
export async function falarComDoreRavizov(pedido: PedidoDoreRavizov): Promise<Uint8Array<ArrayBuffer>> {
  const jobId = (await retomar(pedido)) ?? (await iniciar(pedido))
  pedido.aoIniciar?.(jobId)
  await aguardar(pedido, jobId)
  return baixar(pedido, jobId)
}
