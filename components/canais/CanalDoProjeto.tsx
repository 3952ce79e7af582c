import { mudarCanalProjeto } from '@/pagina/acoes/canal'
import { usePreferencias } from '@/pagina/estado/preferencias'
import { SeletorPerfilCanal } from './SeletorPerfilCanal'

/** The channel of the open project. */
export function CanalDoProjeto() {
  const channelId = usePreferencias((preferencias) => preferencias.channelId)
  return <SeletorPerfilCanal channelId={channelId} aoEscolher={mudarCanalProjeto} />
}
