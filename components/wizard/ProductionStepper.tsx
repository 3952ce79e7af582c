import { ETAPAS, type EtapaWizard, type ResultadoEtapasWizard } from '@/pagina/estado/etapas-wizard'

interface Props {
  etapaAtual: EtapaWizard
  resultado: ResultadoEtapasWizard
  onSelecionar: (etapa: EtapaWizard) => void
}

const LIGACAO =
  'before:absolute before:top-[18px] before:right-[calc(50%+24px)] before:left-[calc(-50%+24px)] before:h-px'

/** The row of steps: which are done, which is open, and why another can't be opened yet. */
export function ProductionStepper({ etapaAtual, resultado, onSelecionar }: Props) {
  const { motivoBloqueio, concluidas } = resultado
  return (
    <nav aria-label="Etapas" className="border-linha border-b">
      <ol className="mx-auto grid max-w-4xl grid-cols-6 py-2">
        {ETAPAS.map(({ id, rotulo }, indice) => {
          const motivo = motivoBloqueio[id]
          const atual = id === etapaAtual
          const marca = atual ? 'bg-acento text-tinta' : concluidas[id] ? 'bg-ok/15 text-ok' : 'bg-elevado text-fraco'
          return (
            <li
              key={id}
              className={`relative flex justify-center ${indice ? `${LIGACAO} ${motivo ? 'before:bg-linha' : 'before:bg-contorno'}` : ''}`}
            >
              <button
                type="button"
                className={`grid justify-items-center gap-1 rounded-md px-2 py-1 ${atual ? 'font-semibold text-texto' : motivo ? 'text-fraco' : 'text-suave hover:text-texto'}`}
                aria-current={atual ? 'step' : undefined}
                disabled={!!motivo}
                title={motivo ?? rotulo}
                onClick={() => onSelecionar(id)}
              >
                <span className={`grid size-7 place-items-center rounded-full font-semibold text-sm ${marca}`}>
                  {concluidas[id] ? '✓' : indice + 1}
                </span>
                <span className="whitespace-nowrap text-sm">{rotulo}</span>
              </button>
            </li>
          )
        })}
      </ol>
    </nav>
  )
}
