import type { EstadoProducaoHibrida } from '@/comum/contratos/hibrido'
import type { EstimativaHibrida } from '@/pagina/estado/hibrido'

/** What the plan that holds films, and what it leaves of the day. */
export function CartaoEstimativa({ estado, plano }: { estado: EstadoProducaoHibrida; plano: EstimativaHibrida }) {
  const { agnes, ffmpeg, total, usados, restantes, limite, media, referencias } = plano
  const [curto, longo] = referencias
  const videos = Math.max(1, Math.floor(estado.cota.config.videosPlanejados))
  const cabem = (segundos: number) => (segundos ? Math.floor(restantes / segundos) : 0)
  return (
    <section className="grid grid-cols-1 gap-1 text-sm text-suave">
      <h3 className="font-semibold text-base text-texto">MODO HÍBRIDO — AGNES + FFMPEG</h3>
      <p className="text-base text-texto">
        {agnes} Agnes + {ffmpeg} FFmpeg = {total} animações
      </p>
      <p>
        Este projeto usará cerca de {usados.toFixed(1)} s ({((usados / limite) * 100).toFixed(1)}%) · restarão{' '}
        {restantes.toFixed(1)} s
      </p>
      <p>
        Saldo estimado localmente · orçamento recomendado para {videos} vídeos: até {Math.floor(limite / videos)} s por
        vídeo
      </p>
      <p>
        Ainda cabem aproximadamente {cabem(curto)} clipes de {curto} s, {cabem(longo)} de {longo} s ou {cabem(media)} na
        duração média atual.
      </p>
    </section>
  )
}
