import type { ResultadoLoteImagens } from '@/comum/contratos/imagens'
import { getImageModel, resolucaoDe } from '@/comum/imagens/modelos'
import { exigeConfirmacao } from '@/comum/imagens/plano-motor'
import { comoNumero, comoTexto } from '@/comum/registro'
import { ErroApp, mensagemDe } from '@/lib/base/erro-app'
import { gerarProximoLote, type OpcoesLote } from './lote'
import { umaSoVez } from './uma-so-vez'

const TAMANHO_PADRAO = 5
const TAMANHO_MAXIMO = 20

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

/** The page's request for a batch or for one shot. Fields of the wrong kind take their defaults. */
export async function gerarLotePedido(
  slug: string,
  campos: Record<string, unknown>,
  sinal: AbortSignal,
): Promise<ResultadoLoteImagens> {
  const { tamanhoLote, engine, custoConfirmado, prompt, seed, versao, modelo, tamanho } = campos
  const motor = engine === 'together' || engine === 'openrouter' ? engine : 'agnes'
  if (exigeConfirmacao(motor) && custoConfirmado !== true) {
    throw new ErroApp(409, 'Confirme explicitamente o custo antes de gerar imagens pagas.')
  }
  const chave = comoTexto(campos.chave)
  const quantas = comoNumero(tamanhoLote) ?? 0
  const lote = quantas > 0 && quantas <= TAMANHO_MAXIMO ? Math.floor(quantas) : TAMANHO_PADRAO
  const opcoes: OpcoesLote = motor === 'together' ? { apiModel: lerModelo(modelo), tamanho: lerTamanho(tamanho) } : {}
  // A free batch waits for the one before it. A second click on a paid one must not buy the next images as well.
  if (!chave && !exigeConfirmacao(motor)) return gerarProximoLote(slug, lote, motor)
  const vista = versao === null ? null : comoNumero(versao)
  const pedido: OpcoesLote = chave
    ? { ...opcoes, chave, prompt: comoTexto(prompt) || undefined, seed: comoNumero(seed), versao: vista }
    : opcoes
  const gerar = (alguemOuve: () => boolean) => gerarProximoLote(slug, lote, motor, { ...pedido, alguemOuve })
  return umaSoVez([slug, motor, lote, pedido], sinal, gerar, ({ falhas }) => !falhas.length)
}
