import { useState } from 'react'
import { Segmentos } from '@/components/ui/Segmentos'
import { useVideoFinal } from '@/pagina/estado/documentario'
import { Filme } from './Filme'
import { BotaoPrevia, Previa60s } from './Previa60s'

type Vista = 'previa' | 'final'

const VISTAS: { valor: Vista; rotulo: string }[] = [
  { valor: 'previa', rotulo: '🎬 Prévia de 60s' },
  { valor: 'final', rotulo: 'Vídeo final' },
]

function Vistas({ padrao }: { padrao: Vista }) {
  const [vista, setVista] = useState<Vista>(padrao)
  return (
    <div className="cartao grid grid-cols-1 gap-4">
      <div className="flex flex-wrap items-center justify-between gap-3">
        <Segmentos rotulo="O que se vê" opcoes={VISTAS} valor={vista} aoEscolher={setVista} />
        <BotaoPrevia aoPedir={() => setVista('previa')} />
      </div>
      {vista === 'previa' ? <Previa60s /> : <Filme />}
    </div>
  )
}

/** Film or preview, large beside the settings. The film comes into view whenever one is begun or finished. */
export function Tela() {
  const { montando, filme } = useVideoFinal()
  return <Vistas key={`${montando} ${filme?.feitoEm}`} padrao={montando || filme ? 'final' : 'previa'} />
}
