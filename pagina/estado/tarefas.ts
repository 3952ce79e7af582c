import { create } from 'zustand'

interface TipoTarefa {
  titulo: string
  /** Shown while the work itself reports nothing. */
  detalhe: string
  /** The work that the script, narration and scene buttons wait for; during it no update is installed. */
  geracao?: boolean
}

/** Every kind of long work, with what its banner says. */
export const TIPOS_TAREFA = {
  roteiro: { titulo: 'Gerando', detalhe: 'Processando...', geracao: true },
  narracao: { titulo: 'Gerando', detalhe: 'Processando...', geracao: true },
  cenas: { titulo: 'Gerando', detalhe: 'Processando...', geracao: true },
  imagens: { titulo: 'Criando imagens', detalhe: 'Preparando as imagens...' },
  animacao: { titulo: 'Animando as cenas', detalhe: 'Preparando os clipes...' },
  previa: { titulo: 'Montando a prévia', detalhe: 'Processando...' },
  'video-final': {
    titulo: 'Montando o vídeo final',
    detalhe: "Montando narração, imagens, música, SFX, legendas e marca-d'água — pode levar alguns minutos.",
  },
  reparo: {
    titulo: 'Reparando sincronização e recompilando',
    detalhe: 'Ajustando o encaixe de cada cena com a narração.',
  },
  densidade: { titulo: 'Aumentando densidade visual', detalhe: 'Criando shots extras nos trechos mais longos.' },
  exportacao: { titulo: 'Exportando', detalhe: 'Preparando arquivos para exportação...' },
} satisfies Record<string, TipoTarefa>

export type NomeTarefa = keyof typeof TIPOS_TAREFA

export interface Tarefa {
  tipo: NomeTarefa
  mensagem: string
  /** 0 to 100, or null while there is no telling. */
  percentual: number | null
  /** What is finished so far. */
  feito?: string
  /** Ends the work; absent where it can't be ended. */
  cancelar?: () => void
  cancelando?: boolean
  /** Ends the work and waits for nobody. */
  largar?: () => void
}

interface Tarefas {
  emAndamento: Tarefa[]
  /** When the page became busy; work that follows work does not start the count anew. */
  ocupadoDesde: number | null
}

export const useTarefas = create<Tarefas>()(() => ({ emAndamento: [], ocupadoDesde: null }))

const trocar = (emAndamento: Tarefa[]) =>
  useTarefas.setState(({ ocupadoDesde }) => ({
    emAndamento,
    ocupadoDesde: emAndamento.length ? (ocupadoDesde ?? Date.now()) : null,
  }))

export const tarefaDoTipo = (tipo: NomeTarefa) =>
  useTarefas.getState().emAndamento.find((tarefa) => tarefa.tipo === tipo)

/** The running work of a kind, for components. */
export const useTarefa = (tipo: NomeTarefa) =>
  useTarefas(({ emAndamento }) => emAndamento.find((tarefa) => tarefa.tipo === tipo))

export const comecarTarefa = (tarefa: Tarefa) => trocar([...useTarefas.getState().emAndamento, tarefa])

export const mudarTarefa = (tipo: NomeTarefa, mudanca: Partial<Tarefa>) =>
  trocar(useTarefas.getState().emAndamento.map((tarefa) => (tarefa.tipo === tipo ? { ...tarefa, ...mudanca } : tarefa)))

export const terminarTarefa = (tipo: NomeTarefa) =>
  trocar(useTarefas.getState().emAndamento.filter((tarefa) => tarefa.tipo !== tipo))

/** The script, narration or scene request that runs. */
export const geracaoEmAndamento = ({ emAndamento }: Pick<Tarefas, 'emAndamento'>): Tarefa | undefined =>
  emAndamento.find(({ tipo }) => 'geracao' in TIPOS_TAREFA[tipo])

export const estaGerando = (tarefas: Tarefas): boolean => geracaoEmAndamento(tarefas) !== undefined
