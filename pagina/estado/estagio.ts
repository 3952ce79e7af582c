import type { EstadoImagensProjeto, FaseDocumentario } from './derivados'

interface Situacao {
  fase: FaseDocumentario
  decisaoPendente: boolean
  temEpisodio: boolean
  estadoImagens: EstadoImagensProjeto['estadoImagens']
  /** The animation has handed over to editing. */
  editando: boolean
}

/** Where the work on a project stands, in words. */
export function estagioDoProjeto(situacao: Situacao): string {
  const { fase, decisaoPendente, temEpisodio, estadoImagens, editando } = situacao
  if (fase === 'dublando') return 'criando a narração'
  if (fase === 'gerando-cenas') return 'dividindo a história em cenas'
  if (fase === 'audio-pronto' && decisaoPendente) return 'narração pronta — aguardando decisão de duração'
  if (fase === 'audio-pronto' && !temEpisodio) return 'narração pronta para revisão'
  if (!temEpisodio) return fase === 'input' ? 'escrevendo roteiro' : 'aguardando narração'
  if (estadoImagens === 'completa') return editando ? 'editando/exportando' : 'pronto para edição'
  return estadoImagens === 'parcial' ? 'gerando imagens' : 'pronto para imagens'
}
