import { useEffect } from 'react'
import { useProximoPasso } from '@/pagina/estado/passos'
import { CartaoRoteiro } from './CartaoRoteiro'
import { ColunaLateral } from './ColunaLateral'
import { mostrarProximoPasso } from './lugares'
import { PainelProducao } from './PainelProducao'

/** From the theme or the pasted script to the scenes; what is made of the scenes follows below, over the whole width. */
export function AbaDocumentario() {
  // A project opens where its work goes on: that may lie far down.
  const conhecido = useProximoPasso() !== undefined
  useEffect(() => {
    if (conhecido) mostrarProximoPasso()
  }, [conhecido])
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
