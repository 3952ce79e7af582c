import { useState } from 'react'

interface Props {
  nome: string
  /** What stands there without a name. */
  semNome?: string
  dica: string
  aoMudar: (novo: string) => void
}

/** A project's name; a click makes it a field. Enter and leaving the field give the new name, Escape keeps the old one. */
export function NomeEditavel({ nome, semNome, dica, aoMudar }: Props) {
  const [editando, setEditando] = useState(false)
  /** The focus stays at the name; a click elsewhere would take it there. */
  const [porTecla, setPorTecla] = useState(false)
  if (!editando) {
    return (
      <button
        type="button"
        className="block max-w-full truncate rounded-sm text-left font-semibold hover:text-acento"
        title={dica}
        // biome-ignore lint/a11y/noAutofocus: the field that had the focus has just gone
        autoFocus={porTecla}
        onClick={() => {
          setPorTecla(false)
          setEditando(true)
        }}
      >
        {nome || semNome}
      </button>
    )
  }
  return (
    <input
      className="campo"
      aria-label="Nome do projeto"
      defaultValue={nome}
      // biome-ignore lint/a11y/noAutofocus: the user has just asked to type here
      autoFocus
      onKeyDown={(evento) => {
        const { key, currentTarget } = evento
        if (key === 'Escape') currentTarget.value = nome
        if (key !== 'Escape' && key !== 'Enter') return
        evento.preventDefault() // the key would go on to the name and open it again
        setPorTecla(true)
        currentTarget.blur()
      }}
      onBlur={({ target }) => {
        const novo = target.value.trim()
        setEditando(false)
        if (novo && novo !== nome) aoMudar(novo)
      }}
    />
  )
}
