import { useMutation } from '@tanstack/react-query'
import type { ReactNode } from 'react'
import { JA_EM_MONTAGEM } from '@/pagina/acoes/finalizar-video'
import { abrirConfirmacaoVideoFinal, gerarVideoFinal } from '@/pagina/acoes/video-final'
import { useVideoFinal } from '@/pagina/estado/documentario'
import { useProximoPasso } from '@/pagina/estado/passos'
import { usePreferencias } from '@/pagina/estado/preferencias'
import { estaGerando, estaMontando, useTarefa, useTarefas } from '@/pagina/estado/tarefas'
import { AvisoAnimacaoPendente } from './AvisoAnimacaoPendente'
import { Diagnostico } from './Diagnostico'
import { RelatorioVideoFinal } from './RelatorioVideoFinal'

/** Asks for the final video, once it is sure that every scene moves. */
export function BotaoVideoFinal() {
  const naVez = useProximoPasso() === 'filme'
  const { mutate, isPending } = useMutation({ mutationFn: abrirConfirmacaoVideoFinal })
  const { montando } = useVideoFinal()
  const gerando = useTarefas(estaGerando)
  const animando = useTarefa('animacao') !== undefined
  const exportando = useTarefa('exportacao') !== undefined
  const ocupado = useTarefas(estaMontando)
  return (
    <button
      type="button"
      className={`botao ${naVez ? 'botao-principal' : 'min-h-11'}`}
      disabled={gerando || montando || ocupado || animando || exportando || isPending}
      title={ocupado && !montando ? JA_EM_MONTAGEM : undefined}
      aria-busy={montando || isPending}
      onClick={() => mutate()}
    >
      {montando ? <Ocupado>Montando o vídeo final...</Ocupado> : '🎬 Gerar vídeo final'}
    </button>
  )
}

const Ocupado = ({ children }: { children: ReactNode }) => (
  <>
    <span className="giro" /> {children}
  </>
)

/** The last step of the advanced screen: one button for the film, and what came of it. */
export function VideoFinal() {
  const { montando, relatorio } = useVideoFinal()
  const ocupado = useTarefas(estaMontando)
  const modoDesenvolvedor = usePreferencias((preferencias) => preferencias.modoDesenvolvedor)
  const gerando = useTarefas(estaGerando)
  return (
    <>
      {/* In view however much stands above it. */}
      <div className="-mt-3 grid grid-cols-1 gap-3 bg-fundo pt-3 md:sticky md:-bottom-1 md:z-10 md:pb-1">
        <div className="flex flex-wrap items-center gap-3 *:first:flex-1">
          <BotaoVideoFinal />
          <button
            type="button"
            className="botao botao-quieto botao-pequeno"
            disabled={gerando || ocupado}
            onClick={() => gerarVideoFinal({ skipCompilation: true })}
          >
            {montando ? <Ocupado>Reconstruindo...</Ocupado> : '⏱ Só redistribuir timeline (sem compilar vídeo)'}
          </button>
        </div>
        <AvisoAnimacaoPendente />
      </div>
      {relatorio && <RelatorioVideoFinal relatorio={relatorio} />}
      {modoDesenvolvedor && <Diagnostico />}
    </>
  )
}
