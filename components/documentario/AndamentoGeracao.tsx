import { TempoDecorrido } from '@/components/ui/TempoDecorrido'
import { destravarGeracao } from '@/pagina/acoes/cenas'
import { useProjeto } from '@/pagina/estado/projeto'
import { geracaoEmAndamento, type NomeTarefa, useTarefas } from '@/pagina/estado/tarefas'
import { BarraDeAcao } from './BarraDeAcao'

interface Textos {
  cancelar: string
  nota?: string
}

const TEXTOS: Partial<Record<NomeTarefa, Textos>> = {
  roteiro: { cancelar: '✕ Cancelar geração' },
  narracao: { cancelar: 'Cancelar' },
  cenas: {
    cancelar: '✕ Cancelar segmentação',
    nota: 'Cancelar preserva o roteiro, o áudio e o que já foi processado até aqui (checkpoint) — nada é redublado ao tentar novamente.',
  },
}

/** Scenes that follow no narration. */
const SEM_NARRACAO: Textos = { cancelar: '✕ Cancelar geração' }

/** In the place of the button that started it: the script, narration or segmentation under way, and the ways out. */
export function AndamentoGeracao() {
  const tarefa = useTarefas(geracaoEmAndamento)
  const narrado = useProjeto((projeto) => projeto.duracaoAudioSeg !== null)
  if (!tarefa) return null
  const { tipo, mensagem, percentual, feito, cancelar, cancelando } = tarefa
  const { cancelar: rotulo, nota } = (tipo === 'cenas' && !narrado ? SEM_NARRACAO : TEXTOS[tipo]) ?? {
    cancelar: 'Cancelar',
  }
  const parte = percentual === null ? '' : `${Math.min(99, percentual)}%`
  const andamento = feito ?? [parte, tipo === 'roteiro' && mensagem].filter(Boolean).join(' · ')
  return (
    <BarraDeAcao>
      <div className="flex flex-wrap items-center gap-3">
        <span className="giro text-acento" />
        <b className="min-w-0 flex-1 font-semibold">{tipo === 'roteiro' ? 'Escrevendo roteiro...' : mensagem}</b>
        <TempoDecorrido />
        <button type="button" className="botao botao-perigo botao-pequeno" disabled={cancelando} onClick={cancelar}>
          {cancelando ? 'Cancelando...' : rotulo}
        </button>
        <button
          type="button"
          className="botao botao-quieto botao-pequeno"
          title="Limpa o estado de loading travado sem perder dados"
          onClick={destravarGeracao}
        >
          🔓 Destravar geração
        </button>
      </div>
      <progress className="barra" max={100} value={percentual ?? undefined} />
      {andamento && <p className="text-sm text-suave">{andamento}</p>}
      {nota && <p className="text-fraco text-xs">{nota}</p>}
    </BarraDeAcao>
  )
}
