import { mensagemDe } from '@/lib/base/erro-app'
import { enderecoDoServico, limiteDoServico, type Servico } from '@/lib/base/servicos'
import { anotarFim, modelosNaVez } from '@/lib/base/sucessores'
import { anotarRecusa } from '@/lib/base/ultima-recusa'
import { anotarTroca, livresPrimeiro } from './aprendido'
import { extrairJSONDaResposta } from './extrair-json'
import { FalhaDoServico } from './falha-do-servico'
import { pedir, type RespostaIA } from './pedir'

/** A service that speaks the usual chat protocol. */
export interface ServicoDeChat {
  nome: string
  servico: Servico
  caminho: string
  cabecalhos?: Record<string, string>
}

interface PedidoDeChat {
  chave: string
  prompt: string
  temperatura: number
  maxTokens: number
  /** Further fields of the request. */
  extras?: object
  buscar?: typeof fetch
}

/** How messages, and what was learned about it, name a model. */
export const nomeDoModelo = (servico: string, modelo: string): string => `${servico} [${modelo}]`

export async function pedirAoModelo(
  { nome, servico, caminho, cabecalhos }: ServicoDeChat,
  modelo: string,
  { chave, prompt, temperatura, maxTokens, extras, buscar }: PedidoDeChat,
): Promise<RespostaIA> {
  const resposta = await pedir(enderecoDoServico(servico, caminho), {
    quem: nomeDoModelo(nome, modelo),
    chave,
    cabecalhos: { Authorization: `Bearer ${chave}`, ...cabecalhos },
    corpo: {
      model: modelo,
      messages: [{ role: 'user', content: prompt }],
      temperature: temperatura,
      max_tokens: maxTokens,
      ...extras,
    },
    limiteMs: limiteDoServico(servico),
    buscar,
  })
  return anotarCreditos(servico, chave, comFalhaDeclarada(resposta))
}

/** Remembers an empty account, until it is served again. */
export function anotarCreditos(servico: Servico, chave: string, resposta: RespostaIA): RespostaIA {
  if (resposta.status === 402) anotarRecusa(servico, chave, 'Os créditos da conta não bastam.')
  else if (resposta.ok) anotarRecusa(servico, chave)
  return resposta
}

/** What a service's JSON holds at this path; undefined when it is no JSON or has nothing there. */
export function lerCampo(texto: string, ...caminho: (string | number)[]): unknown {
  try {
    return caminho.reduce((valor, chave) => valor?.[chave], JSON.parse(texto))
  } catch {
    return undefined
  }
}

/** OpenRouter tells what went wrong after a model had begun in an answer whose status is 200. */
export function comFalhaDeclarada(resposta: RespostaIA): RespostaIA {
  if (!resposta.ok) return resposta
  const falha = lerCampo(resposta.texto, 'error') ?? lerCampo(resposta.texto, 'choices', 0, 'error')
  if (!falha) return resposta
  const codigo = Number((falha as { code?: unknown }).code)
  return { ...resposta, ok: false, status: codigo >= 400 && codigo < 600 ? codigo : 502 }
}

/** The JSON that the model wrote into its answer. */
export function lerJSONDoChat(nome: string, modelo: string, { texto }: RespostaIA, limpar = (t: unknown) => t) {
  const conteudo = lerCampo(texto, 'choices', 0, 'message', 'content')
  if (!conteudo) throw new Error(`${nome} [${modelo}] retornou resposta vazia`)
  console.log(`[${nome}] usando ${modelo}`)
  return extrairJSONDaResposta(limpar(conteudo), `${nome}: não foi possível extrair JSON válido da resposta`)
}

interface Cascata {
  modelos: string[]
  /** Asked once one of the others has been switched off. */
  sucessores?: string[]
  /** The most output tokens that a model is asked for. */
  limiteDe: (modelo: string) => number
  /** The name before "respondeu", which callers read. */
  rotulo: string
  /** Failures that say this let the next model try. */
  seguirCom: RegExp
}

/** Asks one model after the other until one answers; only a model that is overloaded or gone passes on to the next. */
export async function chatEmCascata(servico: ServicoDeChat, pedido: PedidoDeChat, cascata: Cascata): Promise<unknown> {
  const { nome } = servico
  const { modelos, sucessores = [], limiteDe, rotulo, seguirCom } = cascata
  const naVez = modelosNaVez(servico.servico, modelos, sucessores)
  const fila = livresPrimeiro(naVez, (modelo) => nomeDoModelo(nome, modelo))
  let trocado = modelos.find((modelo) => !naVez.includes(modelo))
  let ultimoErro: unknown
  for (const modelo of fila) {
    let desligado = false
    try {
      const maxTokens = Math.min(pedido.maxTokens, limiteDe(modelo))
      const resposta = await pedirAoModelo(servico, modelo, { ...pedido, maxTokens })
      if (resposta.status === 429 || resposta.status >= 500) {
        console.warn(`[${nome}] ${modelo} indisponível (${resposta.status}), tentando próximo...`)
        throw new FalhaDoServico(`${nome} ${modelo} status ${resposta.status}`, resposta.status, resposta.esperaSeg)
      }
      desligado = resposta.status === 404
      if (!resposta.ok) {
        throw new FalhaDoServico(`${rotulo} respondeu ${resposta.status}: ${resposta.texto}`, resposta.status)
      }
      const lido = lerJSONDoChat(nome, modelo, resposta)
      anotarTroca(nome, trocado === undefined ? undefined : { pedido: trocado, usado: modelo })
      return lido
    } catch (erro) {
      if (desligado) {
        trocado ??= modelo
        anotarFim(servico.servico, modelo)
        fila.push(...sucessores.filter((sucessor) => !fila.includes(sucessor)))
      } else if (!seguirCom.test(mensagemDe(erro))) throw erro
      ultimoErro = erro
    }
  }
  throw ultimoErro
}
