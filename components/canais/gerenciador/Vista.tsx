import type { ReactNode } from 'react'
import { Dialogo } from '@/components/ui/Dialogo'
import { Falha } from '@/components/ui/Falha'
import type { CanalEditorial } from '@/comum/canais/tipos'
import { textoDoErro } from '@/pagina/api/cliente'

export interface Moldura {
  /** Why the last click stored nothing. */
  erro: unknown
  voltar: () => void
  /** Stores something and leads back to the list. */
  guardar: (fazer: () => unknown) => void
}

/** What the views of one channel are given. */
export interface PropsDaVista {
  canal: CanalEditorial
  moldura: Moldura
}

interface Props extends Moldura {
  titulo: string
  /** What the button says that stores the view. */
  acao: ReactNode
  disabled?: boolean
  fazer: () => unknown
  children: ReactNode
}

/** A view of the manager over its list, with the one button that stores it. */
export function Vista({ titulo, acao, disabled, fazer, erro, voltar, guardar, children }: Props) {
  return (
    <Dialogo
      titulo={titulo}
      largura="48rem"
      alto
      fechar="← Voltar"
      aoFechar={voltar}
      acoes={
        <button type="button" className="botao botao-principal" disabled={disabled} onClick={() => guardar(fazer)}>
          {acao}
        </button>
      }
    >
      {children}
      <Falha>{erro ? textoDoErro(erro) : null}</Falha>
    </Dialogo>
  )
}

/** Gives each field of a form its text and hears what is typed: `<Campo {...ligar(campos, aoMudar)('nome')} />`. */
export const ligar =
  <Campos extends object>(campos: Campos, aoMudar: (campos: Campos) => void) =>
  (nome: keyof Campos & string) => ({
    value: String(campos[nome]),
    onChange: ({ target }: { target: { value: string } }) => aoMudar({ ...campos, [nome]: target.value }),
  })
