import { MOTORES_ROTEIRO } from '@/comum/roteiro'
import { usePreferencias } from '@/pagina/estado/preferencias'

/** Figures of the video in hand, each under its name, and who writes for it. */
export function Numeros({ numeros }: { numeros: [nome: string, valor: string | number][] }) {
  const motorRoteiro = usePreferencias((preferencias) => preferencias.motorRoteiro)
  const modelo = MOTORES_ROTEIRO.find(({ id }) => id === motorRoteiro)?.rotulo ?? motorRoteiro
  return (
    <dl className="grid grid-cols-2 gap-2 lg:auto-cols-fr lg:grid-flow-col lg:grid-cols-none">
      {[...numeros, ['🤖 Modelo', modelo] as const].map(([nome, valor]) => (
        <div key={nome} className="min-w-0 rounded-md bg-fundo px-3 py-2">
          <dt className="truncate text-fraco text-xs" title={nome}>
            {nome}
          </dt>
          <dd className="truncate font-semibold text-lg">{valor}</dd>
        </div>
      ))}
    </dl>
  )
}
