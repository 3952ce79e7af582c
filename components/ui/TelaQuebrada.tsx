import { classificarErroBruto, montarErroAmigavel } from '@/comum/erro-amigavel'
import { ErroAmigavel } from './ErroAmigavel'

/** In the place of a screen that broke. The work in hand lies outside of the screens, so trying again loses nothing. */
export function TelaQuebrada({ error, reset }: { error: Error; reset: () => void }) {
  return (
    <main className="mx-auto grid min-h-dvh max-w-2xl grid-cols-1 content-center px-6">
      <ErroAmigavel erro={montarErroAmigavel(classificarErroBruto(error))} onAcao={reset} />
    </main>
  )
}
