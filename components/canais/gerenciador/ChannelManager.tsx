import { useState } from 'react'
import { Dialogo } from '@/components/ui/Dialogo'
import { Falha } from '@/components/ui/Falha'
import type { CanalEditorial } from '@/comum/canais/tipos'
import { textoDoErro } from '@/pagina/api/cliente'
import { CAMPOS_DO_NOVO, versaoGuardada } from '@/pagina/estado/canais-editoriais'
import { CriarCanal } from './CriarCanal'
import { DuplicarCanal } from './DuplicarCanal'
import { EditarCanal } from './EditarCanal'
import { ListaDeCanais } from './ListaDeCanais'
import { PlanejarCanal } from './PlanejarCanal'

/** The views that show one channel. */
const VISTAS = { edit: EditarCanal, duplicate: DuplicarCanal, planning: PlanejarCanal }
export type VistaDoCanal = keyof typeof VISTAS

/** The editorial side of all channels: what they tell, to whom, and their first ten videos. */
export function ChannelManager({ onClose }: { onClose: () => void }) {
  const [aberta, setAberta] = useState<{ vista: VistaDoCanal; canal: CanalEditorial } | 'create' | null>(null)
  const [novo, setNovo] = useState(CAMPOS_DO_NOVO)
  const [erro, setErro] = useState<unknown>(null)

  const irPara = (proxima: typeof aberta) => {
    setErro(null)
    setAberta(proxima)
  }
  const guardar = (fazer: () => unknown) => {
    try {
      fazer()
      irPara(null)
    } catch (falha) {
      setErro(falha)
    }
  }
  const moldura = { erro, guardar, voltar: () => irPara(null) }
  if (aberta === 'create') return <CriarCanal campos={novo} aoMudar={setNovo} moldura={moldura} />
  if (aberta) {
    const Conteudo = VISTAS[aberta.vista]
    return <Conteudo canal={aberta.canal} moldura={moldura} />
  }
  return (
    <Dialogo titulo="Gerenciar Canais" descricao="Channel Profile Manager" largura="48rem" alto aoFechar={onClose}>
      <Falha>{erro ? textoDoErro(erro) : null}</Falha>
      <ListaDeCanais
        aoCriar={() => irPara('create')}
        aoAbrir={(vista, canal) => irPara({ vista, canal: versaoGuardada(canal) })}
        guardar={guardar}
      />
    </Dialogo>
  )
}
