import { useQuery } from '@tanstack/react-query'
import { NotaComBotao } from '@/components/ui/NotaComBotao'
import { textoDoErro } from '@/pagina/api/cliente'
import { consultaManifesto } from '@/pagina/api/imagens'
import { useProjeto } from '@/pagina/estado/projeto'

/** In the place of the pictures, as long as nobody knows which ones the project has. */
export function ImagensPorConferir() {
  const { error, isFetching, refetch } = useQuery(consultaManifesto(useProjeto((projeto) => projeto.slugSalvo)))
  if (!error || isFetching) return <p className="text-suave">Verificando imagens salvas...</p>
  return (
    <NotaComBotao tom="erro" role="alert" rotulo="Tentar novamente" onClick={() => refetch()}>
      {textoDoErro(error, 'Não foi possível verificar as imagens salvas.')}
    </NotaComBotao>
  )
}
