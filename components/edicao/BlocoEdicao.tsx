import { useEffect } from 'react'
import { LUGARES, mostrarLugar } from '@/components/documentario/lugares'
import { useDecisaoDuracaoPendente } from '@/pagina/acoes/decisao-duracao'
import { useEstadoImagens, useVideoFinal } from '@/pagina/estado/documentario'
import { useProjeto } from '@/pagina/estado/projeto'
import { Filme } from './Filme'
import { VideoFinal } from './VideoFinal'

function Bloco({ pedido }: { pedido: boolean }) {
  useEffect(() => {
    if (pedido) mostrarLugar('edicao')
  }, [pedido])
  return (
    <section
      id={LUGARES.edicao}
      className={`grid ${pedido ? 'min-h-dvh' : ''} scroll-mt-6 grid-cols-1 content-start items-start gap-6 md:grid-cols-[minmax(0,1fr)_360px] xl:grid-cols-[minmax(0,1fr)_420px]`}
      aria-label="Edição"
    >
      <div className="cartao grid grid-cols-1 gap-4">
        <Filme />
      </div>
      <VideoFinal />
    </section>
  )
}

/**
 * From the animated scenes to the film. It comes into view when the animation hands over; a film that exists can be
 * seen whatever has changed since.
 */
export function BlocoEdicao() {
  const pedido = useProjeto((projeto) => projeto.etapaSolicitada === 4)
  const { podeContinuarParaEdicao } = useEstadoImagens()
  const decisaoPendente = useDecisaoDuracaoPendente()
  const { montando, filme } = useVideoFinal()
  const aberto = pedido && podeContinuarParaEdicao && !decisaoPendente
  return aberto || montando || filme ? <Bloco pedido={aberto} /> : null
}
