import { useEffect, useState } from 'react'
import { formatarDuracao } from '@/comum/formatos'
import { type Tarefa, TIPOS_TAREFA, useTarefas } from '@/pagina/estado/tarefas'

/** Draws itself anew every second, for times that run. */
function useSegundos(): void {
  const [, bater] = useState(0)
  useEffect(() => {
    const relogio = setInterval(() => bater((n) => n + 1), 1000)
    return () => clearInterval(relogio)
  }, [])
}

function Andamento({ tarefa, desde }: { tarefa: Tarefa; desde: number }) {
  useSegundos()
  const { titulo, detalhe } = TIPOS_TAREFA[tarefa.tipo]
  const segundos = Math.max(0, Math.round((Date.now() - desde) / 1000))
  return (
    <section className="recado grid w-md max-w-full grid-cols-1 gap-3 p-4" aria-label="Trabalho em andamento">
      <div className="flex items-center gap-3">
        <span className="giro text-acento" />
        <div className="min-w-0 flex-1">
          <b className="block truncate font-semibold">🔥 Vídeo no forno — {titulo}</b>
          <p className="line-clamp-2 text-sm text-suave" role="status">
            {tarefa.cancelando ? 'Cancelando...' : tarefa.mensagem || detalhe}
          </p>
        </div>
        {segundos > 0 && <span className="whitespace-nowrap font-semibold">⏱ {formatarDuracao(segundos)}</span>}
        {tarefa.cancelar && (
          <button
            type="button"
            className="botao botao-perigo botao-pequeno"
            disabled={tarefa.cancelando}
            onClick={tarefa.cancelar}
          >
            ✕ Cancelar
          </button>
        )}
      </div>
      <progress className="barra" max={100} value={tarefa.percentual ?? undefined} />
      <p className="text-fraco text-xs">
        Pode fechar esta aba e voltar depois — o progresso fica salvo e é possível retomar.
      </p>
    </section>
  )
}

/** The long work that runs, over every screen; of several, the one that began last. */
export function BannerVideoNoForno() {
  const { emAndamento, ocupadoDesde } = useTarefas()
  const tarefa = emAndamento.at(-1)
  return tarefa && ocupadoDesde ? <Andamento key={tarefa.tipo} tarefa={tarefa} desde={ocupadoDesde} /> : null
}
