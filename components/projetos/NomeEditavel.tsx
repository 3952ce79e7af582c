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
  if (!editando) {
    return (
      <button
        type="button"
        className="block max-w-full truncate rounded-sm text-left font-semibold hover:text-acento"
        title={dica}
        onClick={() => setEditando(true)}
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
      onKeyDown={({ key, currentTarget }) => {
        if (key === 'Escape') currentTarget.value = nome
        if (key === 'Escape' || key === 'Enter') currentTarget.blur()
      }}
      onBlur={({ target }) => {
        const novo = target.value.trim()
        setEditando(false)
        if (novo && novo !== nome) aoMudar(novo)
      }}
    />
  )
}
