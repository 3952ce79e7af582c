import { useQuery } from '@tanstack/react-query'
import { Segmentos } from '@/components/ui/Segmentos'
import { carregarItensFila, consultaFila } from '@/pagina/api/fila'
import { mudarFila, useFila } from '@/pagina/estado/fila'
import { CartaoItemFila } from './CartaoItemFila'
import { Estatisticas } from './Estatisticas'
import { NovoEpisodio } from './NovoEpisodio'

const VISOES = [
  { valor: 'itens', rotulo: '🗂️ Fila' },
  { valor: 'estatisticas', rotulo: '📊 Estatísticas' },
] as const

/** Monologues that are made one after the other while nobody looks. */
export function AbaFila() {
  const visao = useFila((fila) => fila.visao)
  const { data: fila } = useQuery(consultaFila) // in both views: it keeps the server at work
  const itens = fila?.itens ?? []
  return (
    <div className="grid grid-cols-1 gap-6">
      <Segmentos
        rotulo="Visão"
        opcoes={VISOES}
        valor={visao}
        aoEscolher={(escolhida) => {
          mudarFila({ visao: escolhida })
          carregarItensFila()
        }}
      />
      {visao === 'estatisticas' ? (
        <Estatisticas />
      ) : (
        <div className="grid grid-cols-1 items-start gap-6 md:grid-cols-[320px_minmax(0,1fr)] xl:grid-cols-[380px_minmax(0,1fr)]">
          <NovoEpisodio />
          <section className="grid grid-cols-1 gap-3">
            <header className="flex items-center justify-between gap-3">
              <h2 className="font-semibold text-lg">Itens ({itens.length})</h2>
              <button type="button" className="botao botao-quieto botao-pequeno" onClick={carregarItensFila}>
                ↻ Atualizar
              </button>
            </header>
            {itens.length ? (
              <ul className="grid grid-cols-1 gap-3">
                {itens.toReversed().map((item) => (
                  <CartaoItemFila key={item.id} item={item} />
                ))}
              </ul>
            ) : (
              fila && <p className="text-suave">Nenhum episódio na fila ainda.</p>
            )}
          </section>
        </div>
      )}
    </div>
  )
}
