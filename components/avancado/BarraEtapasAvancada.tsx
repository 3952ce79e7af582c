import { useEstadoImagens, useNarracaoPronta, useVideoFinal } from '@/pagina/estado/documentario'
import { useProjeto } from '@/pagina/estado/projeto'

type Situacao = 'feita' | 'ativa' | 'bloqueada'

const COR: Record<Situacao, string> = {
  feita: 'text-suave',
  ativa: 'font-semibold text-texto',
  bloqueada: 'text-fraco',
}

/** Where the documentary stands on its way from the script to the exported film. */
export function BarraEtapasAvancada() {
  const { podeContinuarParaEdicao: ilustrado } = useEstadoImagens()
  const segmentado = useProjeto((projeto) => projeto.episodio !== null)
  const narrado = useNarracaoPronta()
  const exportado = useVideoFinal().filme !== null
  const etapas: [nome: string, feita: boolean, ativa: boolean][] = [
    ['Roteiro', narrado, !narrado],
    ['Narração', narrado && segmentado, narrado && !segmentado],
    ['Imagens', segmentado && ilustrado, segmentado && !ilustrado],
    ['Edição', ilustrado && exportado, ilustrado && !exportado],
    ['Exportar', exportado, false],
  ]
  return (
    <ol className="flex items-center gap-3 whitespace-nowrap py-4 text-sm" aria-label="Etapas">
      {etapas.map(([nome, feita, ativa], indice) => {
        const situacao = feita ? 'feita' : ativa ? 'ativa' : 'bloqueada'
        return (
          <li
            key={nome}
            className={`flex gap-3 ${COR[situacao]}`}
            aria-current={situacao === 'ativa' ? 'step' : undefined}
          >
            {indice > 0 && (
              <span className="font-normal text-fraco" aria-hidden>
                →
              </span>
            )}
            <span>
              {feita && <span className="text-ok">✓ </span>}
              {indice + 1}. {nome}
            </span>
          </li>
        )
      })}
    </ol>
  )
}
