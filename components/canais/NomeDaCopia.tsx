import { useState } from 'react'
import { Campo } from '@/components/ui/Campo'
import { Dialogo } from '@/components/ui/Dialogo'
import type { CanalEditorial } from '@/comum/canais/tipos'

interface Props {
  canal: CanalEditorial
  aoEscolher: (nome: string) => void
  aoFechar: () => void
}

/** Asks what the copy of a channel shall be called. */
export function NomeDaCopia({ canal, aoEscolher, aoFechar }: Props) {
  const [nome, setNome] = useState(`Cópia de ${canal.name}`)
  const vazio = !nome.trim()
  return (
    <Dialogo titulo="Duplicar canal" fechar={null} aoFechar={aoFechar}>
      <form
        className="grid grid-cols-1 gap-4"
        onSubmit={(evento) => {
          evento.preventDefault()
          if (!vazio) aoEscolher(nome.trim())
        }}
      >
        <Campo
          rotulo="Nome do canal duplicado:"
          autoFocus
          value={nome}
          onChange={({ target }) => setNome(target.value)}
        />
        <div className="flex justify-end gap-2">
          <button type="button" className="botao min-h-11" onClick={aoFechar}>
            Cancelar
          </button>
          <button type="submit" className="botao botao-principal" disabled={vazio}>
            Duplicar
          </button>
        </div>
      </form>
    </Dialogo>
  )
}
