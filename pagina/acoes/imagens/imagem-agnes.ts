import type { PedidoImagemAgnes } from '@/comum/contratos/imagens'
import type { ResumoOperacaoImagemAgnes } from '@/comum/imagens/operacao-agnes'
import { origemDaTomada } from '@/comum/situacao'
import { api, ErroApi } from '@/pagina/api/cliente'
import { consultas } from '@/pagina/api/consultas'
import { consultaManifesto, falta, guardarOperacao, recarregarManifesto } from '@/pagina/api/imagens'
import { agnesTrabalha } from '@/pagina/estado/imagens'
import { mostrarErro } from '@/pagina/estado/tela'
import { legendaDaImagem, legendar } from './imagem-na-pagina'
import { type DesfechoDaImagem, type PedidoDeImagem, promptDaImagem, seedDaImagem } from './pedido-de-imagem'

const INTERVALO_MS = 2500
/** A server that has been silent for a minute is gone. */
const MAXIMO_DE_SILENCIOS = 24

const INTERROMPIDA = 'A conexão local foi interrompida. A geração não será repetida automaticamente.'
const AINDA_NAO =
  'O resultado ainda não pôde ser recuperado. Nenhuma nova solicitação foi feita; tente verificar novamente mais tarde.'

/** Asks for a picture. Without an answer the request may have arrived all the same: it is looked up, never sent again. */
async function pedir(slug: string, corpo: PedidoImagemAgnes): Promise<ResumoOperacaoImagemAgnes> {
  try {
    return (await api('POST /api/projetos/<slug>/agnes-imagens', { slug, corpo })).operacao
  } catch (erro) {
    if (erro instanceof ErroApi) throw erro
    const { operacoes } = await api('GET /api/projetos/<slug>/agnes-imagens', { slug }).catch(() => ({ operacoes: [] }))
    const achada = operacoes?.find(({ chave }) => chave === corpo.chave)
    if (achada) return achada
    throw new Error(INTERROMPIDA, { cause: erro })
  }
}

/** Follows an operation until Agnes is done with it, one way or the other, or until the server is gone. */
async function acompanhar(slug: string, inicial: ResumoOperacaoImagemAgnes): Promise<ResumoOperacaoImagemAgnes> {
  let operacao = inicial
  for (let silencios = 0; agnesTrabalha(operacao) && silencios < MAXIMO_DE_SILENCIOS; ) {
    guardarOperacao(slug, operacao)
    await new Promise((passar) => setTimeout(passar, INTERVALO_MS))
    const consulta = { id: operacao.id }
    const resposta = await api('GET /api/projetos/<slug>/agnes-imagens', { slug, consulta }).catch(() => null)
    silencios = resposta ? 0 : silencios + 1
    operacao = resposta?.operacao ?? operacao
  }
  guardarOperacao(slug, operacao)
  return operacao
}

/**
 * Has Agnes make a picture. The click that leads here is the user's word for a new attempt where the last one failed; an
 * outdated picture gives way by itself. What became of it also stands in the operation, where the page shows it.
 */
export async function gerarComAgnes(pedido: PedidoDeImagem): Promise<DesfechoDaImagem> {
  const { slug, chave, nova, mesmoEmDuvida } = pedido
  const faltaAinda = async (staleTime: number) =>
    falta((await consultas.fetchQuery({ ...consultaManifesto(slug), staleTime })).imagens, chave)
  const inicial = await pedir(slug, {
    chave,
    prompt: promptDaImagem(pedido),
    feitoDe: origemDaTomada(pedido.tomada),
    seed: seedDaImagem(pedido),
    largura: 1792,
    altura: 1024,
    novaTentativa: true,
    mesmoEmDuvida,
    substituirImagemValida: nova && !(await faltaAinda(Number.POSITIVE_INFINITY)),
  })
  // What an earlier request has brought is fetched first; until the server says so, the operation reads as before.
  const buscando = inicial.podeVerificar && inicial.urlPreservada
  const final = await acompanhar(slug, buscando ? { ...inicial, status: 'processando' } : inicial)
  const feita = final.status === 'concluida'
  // It may have come to nothing, or be a picture of other words.
  if (buscando && (feita ? await faltaAinda(0) : final.status === 'falhou')) return gerarComAgnes(pedido)
  if (feita) return { estado: 'feita' }
  // What had ended before was not asked for again, and what Agnes still works at may come without this page.
  const espera = final.status === 'verificar' || !agnesTrabalha(inicial) || agnesTrabalha(final)
  return { estado: espera ? 'espera' : 'falhou', motivo: final.mensagem }
}

/** Looks once more for a result that Agnes may have. It never asks for a new one. */
export async function verificarResultado(slug: string, { id, chave }: ResumoOperacaoImagemAgnes): Promise<void> {
  const legenda = legendaDaImagem(chave)
  try {
    const corpo = { id, acao: 'verificar' as const }
    const { operacao } = await api('PATCH /api/projetos/<slug>/agnes-imagens', { slug, corpo })
    // The server has only begun to look; until it says so, the operation reads as before.
    const final = await acompanhar(slug, { ...operacao, status: 'processando' })
    if (final.status === 'concluida') await legendar(slug, chave, legenda)
    if (agnesTrabalha(final)) mostrarErro(INTERROMPIDA)
    if (final.status === 'verificar') mostrarErro(AINDA_NAO)
  } catch (erro) {
    mostrarErro(erro instanceof ErroApi ? erro.message : INTERROMPIDA)
  }
  await recarregarManifesto(slug)
}
