import { useFaseDocumentario, useNarracaoPronta } from '@/pagina/estado/documentario'
import { etapaAtualDoFluxo, fluxoDoRoteiro } from '@/pagina/estado/fluxo-roteiro'
import { useProximoPasso } from '@/pagina/estado/passos'
import { useProjeto } from '@/pagina/estado/projeto'

const SINAL = { done: '✅', active: '⏳', pending: '▫️' }
const COR = { done: 'text-suave', active: 'font-semibold text-texto', pending: 'text-fraco' }

/** Which step the script has reached; the whole way on request. */
export function FluxoRoteiro() {
  const temRoteiro = useProjeto((projeto) => projeto.roteiro.trim() !== '')
  const segmentado = useProjeto((projeto) => projeto.episodio !== null)
  const aprovado = useProjeto((projeto) => projeto.episodio?.aprovadoParaImagens === true)
  const fase = useFaseDocumentario()
  const etapas = fluxoDoRoteiro({ fase, temRoteiro, narrado: useNarracaoPronta(), segmentado, aprovado })
  return (
    <div className="-my-2 flex flex-wrap items-start gap-x-6">
      <p className="py-3 text-suave">
        Etapa atual:{' '}
        <b className="font-semibold text-texto">{etapaAtualDoFluxo(etapas, temRoteiro, useProximoPasso())}</b>
      </p>
      <details className="secao text-sm">
        <summary>Detalhes do fluxo</summary>
        <ol className="grid gap-1 pb-3">
          {etapas.map(({ n, label, status }) => (
            <li key={n} className={COR[status]}>
              {SINAL[status]} {n}. {label}
            </li>
          ))}
        </ol>
      </details>
    </div>
  )
}
