import { Falha } from '@/components/ui/Falha'
import { TocadorVideo } from '@/components/ui/TocadorVideo'
import { animarCenasBRV, gerarPreviaEconomicaBRV } from '@/pagina/acoes/monologo/filme'
import { enderecoDe } from '@/pagina/api/cliente'
import { mudarMonologo, useMonologo, useTrabalhoBRV } from '@/pagina/estado/monologo'
import { useAVista } from './a-vista'

const esquecer = () => mudarMonologo({ previa: null })

/** A short look at the film, before all of it is made. */
export function PreviaEconomica() {
  const { slug, fase, previa, erroPrevia } = useMonologo()
  const { ocupado, fazendoPrevia } = useTrabalhoBRV()
  const lugar = useAVista(previa)
  return (
    <>
      {fase === 'imagens' && !previa && (
        <button
          type="button"
          className="botao min-h-11 justify-self-start"
          disabled={fazendoPrevia || ocupado}
          aria-busy={fazendoPrevia}
          onClick={gerarPreviaEconomicaBRV}
        >
          {fazendoPrevia && <span className="giro" />}
          {fazendoPrevia ? 'Gerando prévia...' : '🎬 Ver prévia antes de renderizar tudo'}
        </button>
      )}
      {erroPrevia && (
        <div className="nota" data-tom="erro">
          <Falha>{erroPrevia}</Falha>
        </div>
      )}
      {previa?.dispensada && <p className="nota">Prévia dispensada — {previa.motivo}</p>}
      {previa?.dispensada === false && (
        <section ref={lugar} className="grid grid-cols-1 gap-3">
          <p>
            Prévia pronta — {previa.totalCenasNaPrevia} de {previa.totalCenasNoProjeto} cenas (abertura, meio, revelação
            e encerramento)
          </p>
          <TocadorVideo
            endereco={enderecoDe('GET /api/bravelo/previa-economica-video/<slug>', { slug: slug ?? '' })}
            rotulo="Prévia do episódio"
          />
          <div className="flex flex-wrap gap-2">
            <button
              type="button"
              className="botao"
              disabled={ocupado}
              onClick={() => {
                esquecer()
                animarCenasBRV()
              }}
            >
              ✓ Aprovar e renderizar tudo
            </button>
            <button type="button" className="botao" onClick={esquecer}>
              Ajustar
            </button>
            <button type="button" className="botao botao-quieto" onClick={esquecer}>
              Continuar depois
            </button>
          </div>
        </section>
      )}
    </>
  )
}
