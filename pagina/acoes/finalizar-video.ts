import type { ValidacaoPastaAnimacoes } from '@/comum/contratos/animacao'
import type { ResultadoEdicaoVideoPronto } from '@/comum/contratos/render'
import type { CorpoDe } from '@/comum/contratos/rotas'
import { api, ErroApi, textoDoErro } from '@/pagina/api/cliente'
import { consultas } from '@/pagina/api/consultas'
import { executarTarefa } from './executar-tarefa'

export type PedidoCompilacao = Required<CorpoDe<'POST /api/finalizar-video/compilar-animacoes/compilar'>>

export const JA_EM_MONTAGEM = 'Já existe uma montagem deste projeto em andamento.'

const NAO_VALIDOU = 'Não foi possível validar a pasta selecionada.'

/** Tells which clips of a folder fit which scenes of a project, or why it can't be told. */
export async function validarAssociacao({
  slug,
  pastaAnimacoes,
}: PedidoCompilacao): Promise<ValidacaoPastaAnimacoes | string> {
  try {
    const corpo = { slug, pastaAnimacoes: pastaAnimacoes.trim() }
    const validacao = await api('POST /api/finalizar-video/compilar-animacoes/validar', { corpo })
    return validacao.ok ? validacao : validacao.erro || NAO_VALIDOU
  } catch (erro) {
    return textoDoErro(erro, NAO_VALIDOU, 'Sem conexão — não foi possível validar.')
  }
}

/** A film that did not come about, with what the server says beside the reason. */
const lerFalha = (erro: unknown): ResultadoEdicaoVideoPronto => ({
  ok: false,
  erro: textoDoErro(erro, 'Não foi possível compilar.', 'Sem conexão — não foi possível compilar.'),
  avisos: erro instanceof ErroApi && Array.isArray(erro.dados.avisos) ? erro.dados.avisos : [],
})

/** Makes a project's film of clips that were animated elsewhere; the project may be another than the open one. */
export async function compilarAnimacoes(pedido: PedidoCompilacao): Promise<ResultadoEdicaoVideoPronto> {
  const { slug } = pedido
  const corpo = { ...pedido, pastaAnimacoes: pedido.pastaAnimacoes.trim() }
  const resultado = await executarTarefa({ tipo: 'video-final', slug, cancelar: false }, () =>
    api('POST /api/finalizar-video/compilar-animacoes/compilar', { corpo }).catch(lerFalha),
  )
  consultas.invalidateQueries() // the project has other clips and another film now
  return resultado ?? { ok: false, erro: JA_EM_MONTAGEM, avisos: [] }
}

export type PedidoVideoPronto = Required<CorpoDe<'POST /api/finalizar-video/editar-video-pronto/compilar'>>

const ouNada = (texto: string | null | undefined) => texto?.trim() || null

/** Gives a finished video its music, subtitles and watermark, in a file of its own. */
export function finalizarVideoPronto(pedido: PedidoVideoPronto): Promise<ResultadoEdicaoVideoPronto> {
  const corpo = {
    ...pedido,
    videoPath: pedido.videoPath.trim(),
    srtPath: ouNada(pedido.srtPath),
    narracaoPath: ouNada(pedido.narracaoPath),
  }
  return api('POST /api/finalizar-video/editar-video-pronto/compilar', { corpo }).catch(lerFalha)
}
