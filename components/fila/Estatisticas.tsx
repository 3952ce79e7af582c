import { useQuery } from '@tanstack/react-query'
import { Carregando } from '@/components/ui/Carregando'
import { consultaEstatisticasFila } from '@/pagina/api/fila'

function Taxa({ rotulo, taxa }: { rotulo: string; taxa: number }) {
  return (
    <div className="rounded-md bg-fundo px-4 py-3">
      <p className="text-fraco text-xs">{rotulo}</p>
      <p className="font-semibold text-lg">{(100 * taxa).toFixed(1)}%</p>
    </div>
  )
}

const LINHA = 'flex justify-between gap-4 text-sm'

/** What all monologues together tell of quality and cost. */
export function Estatisticas() {
  const { data: estatisticas } = useQuery(consultaEstatisticasFila)
  if (!estatisticas) return <Carregando>Carregando...</Carregando>
  const { telemetria, custoPorCanalEMes } = estatisticas
  const tracos = Object.entries(telemetria.retriesPorTrait).sort(([, a], [, b]) => b.retriesMedios - a.retriesMedios)
  const canais = Object.entries(custoPorCanalEMes)
  return (
    <div className="grid grid-cols-1 items-start gap-6 lg:grid-cols-2">
      <section className="cartao grid grid-cols-1 gap-3 lg:col-span-2">
        <h2 className="font-semibold text-lg">Qualidade (telemetria — {telemetria.totalEpisodios} episódio(s))</h2>
        <div className="grid grid-cols-2 gap-3">
          <Taxa rotulo="Taxa de fallback pro (schnell→pro)" taxa={telemetria.taxaFallbackProMedia} />
          <Taxa rotulo="Taxa de qcWarning final" taxa={telemetria.taxaQcWarningMedia} />
        </div>
      </section>
      <section className="cartao grid grid-cols-1 gap-2">
        <h2 className="font-semibold text-lg">Retries médios por trait sorteado</h2>
        {tracos.map(([traco, { traits, retriesMedios }]) => (
          <p key={traco} className={LINHA}>
            <span className="min-w-0 text-suave">{traco}</span>
            <span className="shrink-0">
              {retriesMedios.toFixed(2)} ({traits} cenas)
            </span>
          </p>
        ))}
        {!tracos.length && <p className="text-suave">Sem dados ainda — gere ao menos 1 episódio.</p>}
      </section>
      <section className="cartao grid grid-cols-1 gap-3">
        <h2 className="font-semibold text-lg">Custo por canal/mês (USD, estimado)</h2>
        {canais.map(([canal, meses]) => (
          <div key={canal} className="grid grid-cols-1 gap-1 rounded-md bg-fundo px-4 py-3">
            <h3 className="wrap-anywhere font-medium">{canal}</h3>
            {Object.entries(meses)
              .sort(([a], [b]) => a.localeCompare(b))
              .map(([mes, custo]) => (
                <p key={mes} className={LINHA}>
                  <span className="text-suave">{mes}</span>
                  <span>${custo.toFixed(4)}</span>
                </p>
              ))}
          </div>
        ))}
        {!canais.length && <p className="text-suave">Sem episódios concluídos ainda.</p>}
      </section>
    </div>
  )
}
