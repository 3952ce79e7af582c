import { principal, type Tarefa, TIPOS_TAREFA, useTarefas } from '@/pagina/estado/tarefas'
import { TempoDecorrido } from './TempoDecorrido'

function Andamento({ tarefa }: { tarefa: Tarefa }) {
  const { titulo, detalhe } = TIPOS_TAREFA[tarefa.tipo]
  return (
    <section className="cartao grid grid-cols-1 gap-2.5 py-3.5" aria-label="Trabalho em andamento">
      <div className="flex items-center gap-4">
        <span className="giro text-acento" />
        <b className="min-w-0 flex-1 font-semibold">🔥 Vídeo no forno — {titulo}</b>
        <TempoDecorrido />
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
      <p className="flex flex-wrap justify-between gap-x-6 text-sm text-suave">
        <span role="status">{tarefa.cancelando ? 'Cancelando...' : tarefa.mensagem || detalhe}</span>
        <span className="text-fraco text-xs">
          Pode fechar esta aba e voltar depois — o progresso fica salvo e é possível retomar.
        </span>
      </p>
    </section>
  )
}

/** The long work that runs, above what it works on. */
export function BannerVideoNoForno() {
  const tarefa = useTarefas(principal)
  return tarefa ? <Andamento tarefa={tarefa} /> : null
}
