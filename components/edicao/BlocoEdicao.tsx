import { useEffect } from 'react'
import { LUGARES, mostrarLugar } from '@/components/documentario/lugares'
import { useDecisaoDuracaoPendente } from '@/pagina/acoes/decisao-duracao'
import { useResumoEdicao } from '@/pagina/api/edicao'
import { useEstadoImagens, useVideoFinal } from '@/pagina/estado/documentario'
import { useProjeto } from '@/pagina/estado/projeto'
import { Ajustes } from './Ajustes'
import { Tela } from './Tela'
import { VideoFinal } from './VideoFinal'

function Bloco({ pedido }: { pedido: boolean }) {
  useEffect(() => {
    if (pedido) mostrarLugar('edicao')
  }, [pedido])
  return (
    <section
      id={LUGARES.edicao}
      className={`grid ${pedido ? 'min-h-dvh' : ''} scroll-mt-6 grid-cols-1 content-start items-start gap-6 md:grid-cols-[380px_minmax(0,1fr)] xl:grid-cols-[440px_minmax(0,1fr)]`}
      aria-label="Edição"
    >
      <Ajustes />
      {/* The film stays in view beside a long panel; its report is read by scrolling in here. */}
      <div className="-m-1 flex min-w-0 flex-col gap-3 p-1 *:shrink-0 md:sticky md:top-5 md:max-h-[calc(100dvh-40px)] md:scroll-pb-20 md:overflow-y-auto">
        <Tela />
        <VideoFinal />
      </div>
    </section>
  )
}

/**
 * From the animated scenes to the film. It comes into view when the animation hands over; a film or preview that
 * exists can be seen whatever has changed since.
 */
export function BlocoEdicao() {
  const pedido = useProjeto((projeto) => projeto.etapaSolicitada === 4)
  const { podeContinuarParaEdicao } = useEstadoImagens()
  const decisaoPendente = useDecisaoDuracaoPendente()
  const { montando, filme, previa } = useVideoFinal()
  useResumoEdicao() // read beside the film's state: the room stands as soon as both are known
  const aberto = pedido && podeContinuarParaEdicao && !decisaoPendente
  return aberto || montando || filme || previa ? <Bloco pedido={aberto} /> : null
}
