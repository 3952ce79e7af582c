import { useQuery } from '@tanstack/react-query'
import type { ResumoProjeto } from '@/comum/projeto'
import { consultaProjetos } from '@/pagina/api/projetos'
import { usePreferencias } from './preferencias'

/** The saved projects of the channel that is worked with; without one, those of the same kind that have none either. */
export function useProjetosDoCanal(): ResumoProjeto[] {
  const channelId = usePreferencias((preferencias) => preferencias.channelId)
  const tipoConteudo = usePreferencias((preferencias) => preferencias.tipoConteudo)
  const { data: projetos = [] } = useQuery(consultaProjetos)
  return projetos.filter((projeto) =>
    channelId ? projeto.channelId === channelId : !projeto.channelId && projeto.tipoConteudo === tipoConteudo,
  )
}
