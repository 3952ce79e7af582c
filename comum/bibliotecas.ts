/** A sound of the user's media libraries. */
export interface FaixaBiblioteca {
  nome: string
  caminho: string
  /** Null: it cannot be read, and `erro` says why. */
  duracaoSeg: number | null
  erro: string | null
}
