import type { EstadoImagensProjeto, FaseDocumentario } from './derivados'

interface Situacao {
  fase: FaseDocumentario
  decisaoPendente: boolean
  temEpisodio: boolean
  estadoImagens: EstadoImagensProjeto['estadoImagens']
  /** Every picture is there, and of today's scenes. */
  ilustrado: boolean
  /** The animation has handed over to editing. */
  editando: boolean
}

/** Where the work on a project stands, in words. */
export function estagioDoProjeto(situacao: Situacao): string {
  const { fase, decisaoPendente, temEpisodio, estadoImagens, ilustrado, editando } = situacao
  if (fase === 'dublando') return 'criando a narração'
  if (fase === 'gerando-cenas') return 'dividindo a história em cenas'
  if (fase === 'audio-pronto' && decisaoPendente) return 'narração pronta — aguardando decisão de duração'
  if (fase === 'audio-pronto' && !temEpisodio) return 'narração pronta para revisão'
  if (!temEpisodio) return fase === 'input' ? 'escrevendo roteiro' : 'aguardando narração'
  if (fase === 'revisao-aprovacao') return 'pronto para imagens'
  if (ilustrado) return editando ? 'editando/exportando' : 'pronto para edição'
  return estadoImagens === 'nenhuma' ? 'pronto para imagens' : 'gerando imagens'
}
