import { type ReactNode, useDeferredValue, useEffect, useMemo, useRef, useState } from 'react'
import { Dialogo } from '@/components/ui/Dialogo'
import { ListaLonga } from '@/components/ui/ListaLonga'
import type { CatalogModel } from '@/comum/catalogo-modelos'
import { ModelPrice } from './ModelPrice'

interface Props {
  models: CatalogModel[]
  disabled?: boolean
  onChoose: (modelId: string) => void
  onClose: () => void
  /** What came of the choice. */
  children?: ReactNode
}

const porNome = new Intl.Collator('pt-BR')

/** Every model that a service offers, to be found by name or id. */
export function ModelSearchDialog({ models, disabled, onChoose, onClose, children }: Props) {
  const [busca, setBusca] = useState('')
  const campo = useRef<HTMLInputElement>(null)
  useEffect(() => campo.current?.focus(), [])
  const emOrdem = useMemo(() => models.toSorted((a, b) => porNome.compare(a.name, b.name)), [models])
  const procurado = useDeferredValue(busca).toLowerCase() // the typing goes first
  const achados = emOrdem.filter(({ name, id }) => `${name} ${id}`.toLowerCase().includes(procurado))
  return (
    <Dialogo titulo="Trocar modelo" fechar="Fechar" largura="40rem" alto fundoFecha aoFechar={onClose}>
      <div className="sticky top-0 z-10 grid grid-cols-1 gap-2 bg-painel pt-0.5 pb-2">
        <input
          ref={campo}
          type="search"
          className="campo"
          placeholder="Pesquisar por nome ou ID"
          aria-label="Pesquisar por nome ou ID"
          value={busca}
          onChange={({ target }) => setBusca(target.value)}
        />
        {children}
      </div>
      {!achados.length && <p className="text-suave">Nenhum modelo encontrado.</p>}
      <ListaLonga rotulo="Modelos" itens={achados} porTrecho={10} altura={670} className="grid-cols-1">
        {({ id, name, available, pricing }, n) => (
          <button
            key={n} // with every key typed the same rows are filled anew, which is quicker than new ones
            type="button"
            className="opcao flex items-center gap-4"
            disabled={disabled || !available}
            onClick={() => onChoose(id)}
          >
            <span className="min-w-0 flex-1">
              <b className="block truncate font-semibold text-texto">{name}</b>
              <span className="block truncate text-xs">{id}</span>
            </span>
            <ModelPrice pricing={pricing} />
          </button>
        )}
      </ListaLonga>
    </Dialogo>
  )
}
