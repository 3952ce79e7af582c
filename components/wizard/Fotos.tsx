import { useState } from 'react'
import { FotoTomada } from '@/components/images/FotoTomada'
import { Segmentos } from '@/components/ui/Segmentos'
import { tomadasDoEpisodio } from '@/comum/imagens/chave'
import { useEstadoImagens } from '@/pagina/estado/documentario'
import { FILTROS_IMAGEM, type FiltroImagem, passaNoFiltro, type SituacaoImagem } from '@/pagina/estado/imagens'
import { useSituacoes } from '@/pagina/estado/imagens-do-projeto'
import { useProjeto } from '@/pagina/estado/projeto'

const MAXIMO_DE_FOTOS = 30
/** What stands in the place of a picture that did not come. */
const SINAIS: Partial<Record<SituacaoImagem['estado'], string>> = { falhou: '⚠ erro', duvida: '? em dúvida' }

/** The first pictures, with what became of them; a click leads to the review. */
export function Fotos({ aoAbrir }: { aoAbrir: (chave?: string) => void }) {
  const episodio = useProjeto((projeto) => projeto.episodio)
  const { totalImagensValidas: prontas, totalCenasEsperadas: total, estadoImagens } = useEstadoImagens()
  const [filtro, setFiltro] = useState<FiltroImagem>('todas')
  const situacaoDe = useSituacoes()
  const fotos = (episodio ? tomadasDoEpisodio(episodio) : [])
    .map((tomada) => ({ ...tomada, situacao: situacaoDe(tomada.chave) }))
    .filter(({ situacao }) => passaNoFiltro(situacao, filtro))
  return (
    <section className="grid grid-cols-1 gap-3">
      <div className="flex flex-wrap items-center justify-between gap-3">
        <p className={`font-semibold text-xl ${estadoImagens === 'completa' ? 'text-ok' : ''}`}>
          {prontas} de {total} prontas
        </p>
        <Segmentos rotulo="Filtro" opcoes={FILTROS_IMAGEM} valor={filtro} aoEscolher={setFiltro} />
      </div>
      <ul className="grid grid-cols-3 gap-2 lg:grid-cols-5 xl:grid-cols-6">
        {fotos.slice(0, MAXIMO_DE_FOTOS).map(({ chave, numero, indiceTomada, situacao }) => (
          <li key={chave}>
            <button type="button" className="block w-full rounded-sm" onClick={() => aoAbrir(chave)}>
              <FotoTomada chave={chave} situacao={situacao} titulo={`Cena ${numero}, imagem ${indiceTomada + 1}`}>
                {SINAIS[situacao.estado] ?? '…'}
              </FotoTomada>
            </button>
          </li>
        ))}
      </ul>
      {!fotos.length && <p className="text-suave">Nenhuma imagem aqui.</p>}
      {fotos.length > MAXIMO_DE_FOTOS && (
        <button type="button" className="elo justify-self-start" onClick={() => aoAbrir()}>
          Ver todas as {fotos.length} imagens →
        </button>
      )}
    </section>
  )
}
