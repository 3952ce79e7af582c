import { useQuery } from '@tanstack/react-query'
import { NotaComBotao } from '@/components/ui/NotaComBotao'
import { consultaAnimacoesLocais } from '@/pagina/api/animacao'
import { useProjeto } from '@/pagina/estado/projeto'

/** The narration of a long story could not be divided among its scenes: why, and the way to try again. */
export function SonsDasCenas() {
  const slug = useProjeto((projeto) => projeto.slugSalvo)
  const { data, isFetching, refetch } = useQuery(consultaAnimacoesLocais(slug))
  if (!data?.semSons) return null
  return (
    <NotaComBotao
      tom="aviso"
      role="alert"
      rotulo={isFetching ? 'Tentando...' : 'Tentar novamente'}
      onClick={() => void (isFetching || refetch())}
    >
      A narração não pôde ser dividida entre as cenas. Até lá, cada clipe dura o tempo estimado do texto, não o da fala.
      <span className="wrap-anywhere line-clamp-3 text-sm text-suave" title={data.semSons}>
        {data.semSons}
      </span>
    </NotaComBotao>
  )
}
