import { useState } from 'react'
import { Tocador } from '@/components/ui/Tocador'
import { enderecoDe } from '@/pagina/api/cliente'

interface Props {
  /** Each click gives a new object: effects are short, and the same one is played again. */
  som: { nome: string; caminho: string } | null
  /** Nobody has clicked: it only waits to be played. */
  calado?: boolean
}

/** Plays a sound of a library, from the click that chose it; another one takes its place. */
export function OuvirSom({ som, calado }: Props) {
  const [pedido, setPedido] = useState({ som, vez: 0 })
  if (som !== pedido.som) setPedido({ som, vez: pedido.vez + 1 })
  if (!som) return null
  const endereco = enderecoDe('GET /api/musica/preview', { consulta: { caminho: som.caminho } })
  return (
    <div className="grid grid-cols-1 gap-1">
      <p className="truncate text-fraco text-xs" title={som.caminho}>
        {som.nome}
      </p>
      <Tocador key={pedido.vez} endereco={endereco} rotulo={som.nome} tocando={!calado} />
    </div>
  )
}
