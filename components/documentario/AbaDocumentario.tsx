import { useEffect, useState } from 'react'
import { Carregando } from '@/components/ui/Carregando'
import { useProximoPasso } from '@/pagina/estado/passos'
import { CartaoRoteiro } from './CartaoRoteiro'
import { ColunaLateral } from './ColunaLateral'
import { mostrarProximoPasso } from './lugares'
import { PainelProducao } from './PainelProducao'

/** From the theme or the pasted script to the scenes; what is made of the scenes follows below, over the whole width. */
export function AbaDocumentario() {
  const conhecido = useProximoPasso() !== undefined
  // Until it is known what the project has, half of it would show, and move when the rest comes.
  const [aberto, setAberto] = useState(conhecido)
  if (conhecido && !aberto) setAberto(true)
  // A project opens where its work goes on: that may lie far down.
  useEffect(() => {
    if (conhecido) mostrarProximoPasso()
  }, [conhecido])
  if (!aberto) return <Carregando>Abrindo o projeto…</Carregando>
  return (
    <div className="grid grid-cols-1 gap-6">
      <div className="grid grid-cols-1 items-start gap-6 md:grid-cols-[minmax(0,1fr)_300px] xl:grid-cols-[minmax(0,1fr)_340px]">
        <CartaoRoteiro />
        <ColunaLateral />
      </div>
      <PainelProducao />
    </div>
  )
}
