import type { ResultadoLoteImagens } from '@/comum/contratos/imagens'
import { getImageModel, resolucaoDe } from '@/comum/imagens/modelos'
import { ehMotorPago } from '@/comum/imagens/plano-motor'
import { ErroApp, mensagemDe } from '@/lib/base/erro-app'
import { registroGlobal } from '@/lib/base/processo-global'
import { gerarProximoLote, type OpcoesLote } from './lote'

const TAMANHO_PADRAO = 5
const TAMANHO_MAXIMO = 20

interface EmCurso {
  resultado: Promise<ResultadoLoteImagens>
  /** Of everyone who waits for it. */
  sinais: AbortSignal[]
}

const emCurso = () => registroGlobal('__lumoraImagensPedidas', () => new Map<string, EmCurso>())

/** How long an image that nobody was told of waits for the reloaded page. */
const GUARDAR_MS = 600_000

/**
 * Runs a request for one image. An identical one that arrives meanwhile gets the same result, and so does the first
 * one after it when whoever asked was gone by then: a page that was reloaded asks again for what it has paid.
 */
function umaSoVez(pedido: unknown, sinal: AbortSignal, gerar: (alguemOuve: () => boolean) => EmCurso['resultado']) {
  const nome = JSON.stringify(pedido)
  const esquecer = () => emCurso().delete(nome)
  const correndo = emCurso().get(nome)
  if (correndo) {
    correndo.sinais.push(sinal)
    return correndo.resultado.finally(() => sinal.aborted || esquecer())
  }
  const sinais = [sinal]
  const alguemOuve = () => sinais.some(({ aborted }) => !aborted)
  const resultado = gerar(alguemOuve)
  emCurso().set(nome, { resultado, sinais })
  resultado.then(({ falhas }) => {
    if (falhas.length || alguemOuve()) esquecer()
    else setTimeout(esquecer, GUARDAR_MS).unref()
  }, esquecer)
  return resultado
}

function lerModelo(id: unknown): string | undefined {
  if (typeof id !== 'string') return undefined
  try {
    return getImageModel(id).apiModel
  } catch (erro) {
    throw new ErroApp(400, mensagemDe(erro))
  }
}

function lerTamanho(id: unknown): OpcoesLote['tamanho'] {
  if (id === undefined || id === null) return undefined
  const resolucao = resolucaoDe(id)
  if (!resolucao) throw new ErroApp(400, 'Imagem ou resolução inválida.')
  return { largura: resolucao.width, altura: resolucao.height }
}

const texto = (valor: unknown) => (typeof valor === 'string' && valor ? valor : undefined)
const numero = (valor: unknown) => (typeof valor === 'number' && Number.isFinite(valor) ? valor : undefined)

/** The page's request for a batch or for one shot. Fields of the wrong kind take their defaults. */
export async function gerarLotePedido(
  slug: string,
  campos: Record<string, unknown>,
  sinal: AbortSignal,
): Promise<ResultadoLoteImagens> {
  const { tamanhoLote, engine, custoConfirmado, chave, prompt, seed, modelo, tamanho } = campos
  const motor = engine === 'together' || engine === 'openrouter' ? engine : 'agnes'
  if (ehMotorPago(motor) && custoConfirmado !== true) {
    throw new ErroApp(409, 'Confirme explicitamente o custo antes de gerar imagens pagas.')
  }
  const quantas = numero(tamanhoLote) ?? 0
  const lote = quantas > 0 && quantas <= TAMANHO_MAXIMO ? Math.floor(quantas) : TAMANHO_PADRAO
  const opcoes: OpcoesLote = motor === 'together' ? { apiModel: lerModelo(modelo), tamanho: lerTamanho(tamanho) } : {}
  if (!texto(chave)) {
    return gerarProximoLote(slug, lote, motor, { ...opcoes, alguemOuve: () => !sinal.aborted })
  }
  const uma = { ...opcoes, chave: texto(chave), prompt: texto(prompt), seed: numero(seed) }
  return umaSoVez([slug, motor, uma], sinal, (alguemOuve) => gerarProximoLote(slug, 1, motor, { ...uma, alguemOuve }))
}
