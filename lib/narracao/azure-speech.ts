import { writeFile } from 'node:fs/promises'
import path from 'node:path'
import type { ResultadoTeste } from '@/comum/chaves'
import type { PerfilNarracao, VozAzure } from '@/comum/vozes'
import { ehErroApp, mensagemDe } from '@/lib/base/erro-app'
import { fetchComTimeout } from '@/lib/base/fetch-com-timeout'
import { exigirEspaco, trocarArquivo } from '@/lib/base/pastas'
import { esperaPedidaMs } from '@/lib/base/retry-after'
import { enderecoDoServico } from '@/lib/base/servicos'
import { anotarRecusa, comUltimaRecusa } from '@/lib/base/ultima-recusa'
import { mensagemDoStatus, resumirErro } from './azure-resposta'
import { registrarUsoAzureSpeech } from './azure-speech-config'
import { caracteresCobrados, construirSsmlDoPerfil } from './azure-ssml'
import { comoVozAzure } from './azure-vozes'
import { ehBlocoLegivel } from './unir-wav'

const LIMITE_LISTA_MS = 15_000
const LIMITE_SINTESE_MS = 30_000

const REGIAO_INVALIDA = 'Região do Azure Speech inválida. Use o nome curto, por exemplo brazilsouth.'
const SEM_CONEXAO = 'Sem conexão com a internet — não foi possível falar com o Azure Speech.'
const ILEGIVEL = 'O Azure Speech retornou um áudio incompleto ou ilegível — tente novamente.'
const DEMOROU = 'O Azure Speech demorou demais para responder — tente novamente.'

function registrar(etapa: string, endereco: string, status: number | undefined, texto: string) {
  const situacao = status ?? 'sem resposta (falha de rede)'
  console.log(`[azure-speech] ${etapa} · ${endereco} · HTTP ${situacao} · corpo: ${texto.slice(0, 300)}`)
}

/** The region is part of the host that gets the key, so nothing but a plain name may stand there. */
const regiaoValida = (regiao: string) => /^[\w-]+$/.test(regiao.trim())

const enderecoAzure = (caminho: string, regiao: string) =>
  enderecoDoServico('AZURE_SPEECH', `/cognitiveservices${caminho}`, { regiao: regiao.trim() })

const pedirLista = (endereco: string, chave: string) =>
  fetchComTimeout(
    endereco,
    { headers: { 'Ocp-Apim-Subscription-Key': chave.trim() }, cache: 'no-store' },
    LIMITE_LISTA_MS,
  )

function semResposta(erro: unknown): string {
  if (ehErroApp(erro)) return erro.message // the request was never sent
  return /abort|^timeout/i.test(mensagemDe(erro)) ? DEMOROU : SEM_CONEXAO
}

function lerLista(corpo: string): object[] | null {
  try {
    const lista = JSON.parse(corpo)
    return Array.isArray(lista) ? lista.filter((registro) => registro && typeof registro === 'object') : null
  } catch {
    return null
  }
}

type ResultadoListaVozes = { ok: true; vozes: VozAzure[] } | { ok: false; vozes: []; mensagemErro: string }

/** The voices of a region, by language and name. */
export async function listarVozesAzure(chave: string, regiao: string): Promise<ResultadoListaVozes> {
  const falha = (mensagemErro: string): ResultadoListaVozes => ({ ok: false, vozes: [], mensagemErro })
  if (!chave.trim() || !regiao.trim()) return falha('Configure a chave e a região antes de atualizar as vozes.')
  if (!regiaoValida(regiao)) return falha(REGIAO_INVALIDA)

  const endereco = enderecoAzure('/voices/list', regiao)
  const anotar = (texto: string, status?: number) => registrar('listarVozesAzure', endereco, status, texto)
  try {
    const resposta = await pedirLista(endereco, chave)
    const { status } = resposta
    if (!resposta.ok) {
      anotar((await resumirErro(resposta)).corpo, status)
      return falha(mensagemDoStatus(status, 'vozes'))
    }
    const lista = lerLista(await resposta.text())
    if (!lista) {
      anotar('(resposta não é array)', status)
      return falha('Resposta inesperada do Azure ao listar vozes.')
    }
    anotar(`(${lista.length} vozes)`, status)
    const vozes = lista.map(comoVozAzure)
    vozes.sort((a, b) => a.locale.localeCompare(b.locale) || a.nomeAmigavel.localeCompare(b.nomeAmigavel))
    return { ok: true, vozes }
  } catch (erro) {
    anotar(mensagemDe(erro))
    return falha(semResposta(erro))
  }
}

/** Whether the key is accepted in this region; costs nothing. */
export async function testarConexaoAzureSpeech(chave: string, regiao: string): Promise<ResultadoTeste> {
  const falha = (mensagem: string): ResultadoTeste => ({ status: 'falha', mensagem })
  if (!chave.trim()) return falha('Nenhuma chave Azure Speech configurada.')
  if (!regiao.trim()) return falha('Nenhuma região Azure Speech configurada.')
  if (!regiaoValida(regiao)) return falha(REGIAO_INVALIDA)

  const endereco = enderecoAzure('/voices/list', regiao)
  const anotar = (texto: string, status?: number) => registrar('testarConexaoAzureSpeech', endereco, status, texto)
  try {
    const resposta = await pedirLista(endereco, chave)
    const { status } = resposta
    if (status === 200) {
      await resposta.body?.cancel()
      anotar('(lista de vozes recebida)', status)
      const valida = 'Chave e região do Azure Speech válidas — conexão OK.'
      return { status: 'ok', mensagem: comUltimaRecusa('AZURE_SPEECH', chave.trim(), valida) }
    }
    const { corpo, detalhes } = await resumirErro(resposta)
    anotar(corpo, status)
    return { ...falha(mensagemDoStatus(status, 'teste')), detalhesTecnicos: detalhes }
  } catch (erro) {
    anotar(mensagemDe(erro))
    return falha(semResposta(erro))
  }
}

interface Enviado {
  /** The caller's count of the text inside the SSML. */
  caracteresEnviados: number
  /** Absent when no answer came. */
  statusHttp?: number
}

export type ResultadoBlocoAzure = Enviado &
  ({ ok: true; audio: Uint8Array } | { ok: false; mensagemErro: string; retryAfterMs?: number })

/** Streamed files do not know their length: they name none, or the largest. */
function ehWavInteiro(audio: Uint8Array): boolean {
  const bytes = Buffer.from(audio.buffer, audio.byteOffset, audio.byteLength)
  if (bytes.length <= 44 || !/^RIFF.{4}WAVE/s.test(bytes.toString('latin1', 0, 12))) return false
  const declarados = bytes.readUInt32LE(4)
  return declarados + 8 <= bytes.length || declarados >= 0x7fffffff
}

/** Speaks one SSML document: 48 kHz, 16-bit, mono WAV. */
export async function sintetizarBlocoAzure(
  ssml: string,
  caracteres: number,
  chave: string,
  regiao: string,
  timeoutMs = LIMITE_SINTESE_MS,
): Promise<ResultadoBlocoAzure> {
  const enviado: Enviado = { caracteresEnviados: caracteres }
  if (!regiaoValida(regiao)) return { ...enviado, ok: false, mensagemErro: REGIAO_INVALIDA }

  const endereco = enderecoAzure('/v1', regiao)
  const inicio = Date.now()
  const decorrido = () => Date.now() - inicio
  const anotar = (etapa: string, texto: string) =>
    registrar(`sintetizarBlocoAzure:${etapa}`, endereco, enviado.statusHttp, texto)
  anotar('inicio', `(timeout=${timeoutMs}ms, ${caracteres} caracteres)`)
  try {
    const cabecalhos = {
      'Ocp-Apim-Subscription-Key': chave.trim(),
      'Content-Type': 'application/ssml+xml',
      'X-Microsoft-OutputFormat': 'riff-48khz-16bit-mono-pcm',
      'User-Agent': 'lumora',
    }
    const resposta = await fetchComTimeout(endereco, { method: 'POST', headers: cabecalhos, body: ssml }, timeoutMs)
    enviado.statusHttp = resposta.status
    if (!resposta.ok) {
      const { corpo, detalhes } = await resumirErro(resposta)
      anotar('resposta', `${corpo} (${decorrido()}ms)`)
      const mensagemErro = `${mensagemDoStatus(resposta.status, 'sintese')} Detalhes técnicos: ${detalhes}`
      if (resposta.status === 403) anotarRecusa('AZURE_SPEECH', chave.trim(), mensagemErro)
      const retryAfterMs = esperaPedidaMs(resposta.headers)
      return { ...enviado, ok: false, mensagemErro, ...(retryAfterMs !== undefined && { retryAfterMs }) }
    }
    anotarRecusa('AZURE_SPEECH', chave.trim())
    await registrarUsoAzureSpeech(caracteresCobrados(ssml) - caracteres) // the text itself is counted by whoever sent it
    const audio = new Uint8Array(await resposta.arrayBuffer())
    anotar('resposta', `(${audio.length} bytes de áudio, ${decorrido()}ms)`)
    if (!audio.length) return { ...enviado, ok: false, mensagemErro: 'O Azure Speech retornou áudio vazio.' }
    if (!ehWavInteiro(audio)) {
      return { caracteresEnviados: caracteres, ok: false, mensagemErro: ILEGIVEL } // as if the answer had not come
    }
    return { ...enviado, ok: true, audio }
  } catch (erro) {
    const mensagemErro =
      decorrido() >= timeoutMs - 500
        ? `O Azure Speech não respondeu dentro do limite de ${Math.round(timeoutMs / 1000)}s — tente novamente.`
        : semResposta(erro)
    anotar('erro', `${mensagemErro} (${decorrido()}ms, limite ${timeoutMs}ms)`)
    return { caracteresEnviados: caracteres, ok: false, mensagemErro }
  }
}

/** A second of it has 48,000 samples of two bytes, and some 14 letters. */
const BYTES_POR_CARACTERE = 7000

/** The same into a file, which is whole or not there. What the disk has no room for is never ordered, and so not paid. */
export async function sintetizarParaArquivo(
  destino: string,
  ...pedido: Parameters<typeof sintetizarBlocoAzure>
): Promise<ResultadoBlocoAzure> {
  const [, caracteres] = pedido
  await exigirEspaco(path.dirname(destino), caracteres * BYTES_POR_CARACTERE)
  const bloco = await sintetizarBlocoAzure(...pedido)
  if (!bloco.ok) return bloco
  return trocarArquivo(destino, async (temporario) => {
    await writeFile(temporario, bloco.audio, { flush: true })
    if (!(await ehBlocoLegivel(temporario))) throw new Error(ILEGIVEL)
    return bloco
  }).catch((erro) => {
    if (erro.message !== ILEGIVEL) throw erro
    return { caracteresEnviados: caracteres, ok: false, mensagemErro: ILEGIVEL }
  })
}

/** Speaks a plain text the way of a narration profile, into a file. */
export async function sintetizarAmostraParaArquivo(
  texto: string,
  voz: string,
  locale: string,
  perfil: PerfilNarracao,
  chave: string,
  regiao: string,
  destino: string,
  timeoutMs = LIMITE_SINTESE_MS,
): Promise<ResultadoBlocoAzure> {
  const inicio = Date.now()
  const ssml = construirSsmlDoPerfil(texto, voz, locale, perfil)
  const resultado = await sintetizarParaArquivo(destino, ssml, texto.length, chave, regiao, timeoutMs)
  if (resultado.ok) {
    const tamanho = `(${resultado.audio.length} bytes, ${Date.now() - inicio}ms)`
    registrar('sintetizarAmostraParaArquivo:gravado', destino, 200, tamanho)
  }
  return resultado
}
