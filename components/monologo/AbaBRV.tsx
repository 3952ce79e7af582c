import { CartaoEpisodio } from './CartaoEpisodio'
import { CartaoEtapas } from './CartaoEtapas'
import { ColunaLateral } from './ColunaLateral'

/** One monologue, from its title to its film: a step at a time. */
export function AbaBRV() {
  return (
    <div className="grid grid-cols-1 items-start gap-6 lg:grid-cols-[minmax(0,2fr)_minmax(0,1fr)]">
      <div className="grid grid-cols-1 gap-6">
        <CartaoEpisodio />
        <CartaoEtapas />
      </div>
      <ColunaLateral />
    </div>
  )
}
