interface Props {
  etapaAtual: string
  mensagem?: string
  /** Null when there is no telling. */
  percentual: number | null
  itemConcluido?: { label: string; atual: number; total: number }
  tempoEstimadoSeg: number | null
  custoAproximado?: string
  miniaturas?: string[]
  onFechar?: () => void
  podeCancelar: boolean
  onCancelar?: () => void
}

function tempoEstimado(segundos: number | null): string {
  if (segundos === null) return 'calculando...'
  return segundos < 60 ? `~${Math.round(segundos)}s` : `~${Math.round(segundos / 60)}min`
}

/** A long generation: its stage, how far it is, what it has made, and a way out. */
export function ProgressoGeracao(props: Props) {
  const { etapaAtual, mensagem, percentual, itemConcluido, tempoEstimadoSeg, custoAproximado, miniaturas = [] } = props
  const linha = [
    percentual === null ? 'Calculando progresso...' : `${Math.round(percentual)}%`,
    itemConcluido && `${itemConcluido.label}: ${itemConcluido.atual} de ${itemConcluido.total}`,
    `Tempo estimado: ${tempoEstimado(tempoEstimadoSeg)}`,
    custoAproximado && `Custo aproximado: ${custoAproximado}`,
  ].filter(Boolean)
  return (
    <section className="grid grid-cols-1 gap-3">
      <div className="flex items-center gap-3">
        <div className="min-w-0 flex-1">
          <b className="block truncate font-semibold">{etapaAtual}</b>
          {mensagem && <p className="text-sm text-suave">{mensagem}</p>}
        </div>
        {props.onFechar && (
          <button type="button" className="botao botao-quieto botao-pequeno" onClick={props.onFechar}>
            Fechar (continua em segundo plano)
          </button>
        )}
      </div>
      <progress
        className="barra"
        max={100}
        value={percentual === null ? undefined : Math.min(100, Math.max(0, percentual))}
      />
      <p className="text-sm text-suave">{linha.join(' · ')}</p>
      {miniaturas.length > 0 && (
        <div className="flex gap-2 overflow-x-auto">
          {miniaturas.map((endereco, i) => (
            // biome-ignore lint/performance/noImgElement: the local server's pictures need no optimiser
            <img key={endereco} src={endereco} alt={`Miniatura ${i + 1}`} className="size-14 rounded-sm object-cover" />
          ))}
        </div>
      )}
      {props.podeCancelar && props.onCancelar && (
        <button
          type="button"
          className="botao botao-perigo botao-pequeno justify-self-start"
          onClick={props.onCancelar}
        >
          ✕ Cancelar
        </button>
      )}
    </section>
  )
}
