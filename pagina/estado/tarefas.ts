import { create } from 'zustand'
import type { ResumoProjeto } from '@/comum/projeto'
import { useProjeto } from './projeto'

interface TipoTarefa {
  titulo: string
  /** What a row of the project list says of it. */
  naLista?: string
  /** Shown while the work itself reports nothing. */
  detalhe: string
  /** The work that the script, narration and scene buttons wait for; during it no update is installed. */
  geracao?: boolean
  /** The server runs one of these at a time for a project: they write its timeline or read it. */
  montagem?: boolean
}

/** Every kind of long work, with what its banner says. */
export const TIPOS_TAREFA = {
  roteiro: { titulo: 'Gerando', naLista: 'Escrevendo o roteiro', detalhe: 'Processando...', geracao: true },
  narracao: { titulo: 'Gerando', naLista: 'Gerando a narração', detalhe: 'Processando...', geracao: true },
  cenas: { titulo: 'Gerando', naLista: 'Gerando as cenas', detalhe: 'Processando...', geracao: true },
  restauracao: { titulo: 'Restaurando prompts', detalhe: 'Escrevendo de novo os prompts danificados.' },
  imagens: { titulo: 'Criando imagens', detalhe: 'Preparando as imagens...' },
  animacao: { titulo: 'Animando as cenas', detalhe: 'Preparando os clipes...' },
  previa: { titulo: 'Montando a prévia', detalhe: 'Processando...' },
  'video-final': {
    titulo: 'Montando o vídeo final',
    detalhe: "Montando narração, imagens, música, SFX, legendas e marca-d'água — pode levar alguns minutos.",
    montagem: true,
  },
  reparo: {
    titulo: 'Reparando sincronização e recompilando',
    detalhe: 'Ajustando o encaixe de cada cena com a narração.',
    montagem: true,
  },
  densidade: {
    titulo: 'Aumentando densidade visual',
    detalhe: 'Criando shots extras nos trechos mais longos.',
    montagem: true,
  },
  reprocesso: { titulo: 'Procurando cenas incoerentes', detalhe: 'Lendo os prompts das cenas.', montagem: true },
  teste: { titulo: 'Testando a sincronização', detalhe: 'Comparando as cenas com a narração.' },
  'previa-sincronia': { titulo: 'Montando a prévia da sincronização', detalhe: 'Processando...' },
  'previa-densidade': { titulo: 'Montando a prévia da densidade', detalhe: 'Processando...' },
  exportacao: { titulo: 'Exportando', detalhe: 'Preparando arquivos para exportação...' },
} satisfies Record<string, TipoTarefa>

export type NomeTarefa = keyof typeof TIPOS_TAREFA

export interface Tarefa {
  /** What it works for: a project's slug, or the id of another owner. */
  dono: string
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
  /** When its owner became busy; work that follows work does not start the count anew. */
  ocupadoDesde: number | null
}

const PARADO: Tarefas = { emAndamento: [], ocupadoDesde: null }

/** What this page does, by owner. It goes on while something else is open. */
export const useTodasAsTarefas = create<Record<string, Tarefas>>()(() => ({}))

/** The work of the open project: no screen shows or cancels any other. */
export const useTarefas = create<Tarefas>()(() => PARADO)

const mostrarDoProjeto = () =>
  useTarefas.setState(useTodasAsTarefas.getState()[useProjeto.getState().slugSalvo] ?? PARADO, true)

useTodasAsTarefas.subscribe(mostrarDoProjeto)
useProjeto.subscribe(({ slugSalvo }, antes) => {
  if (slugSalvo !== antes.slugSalvo) mostrarDoProjeto()
})

const tarefasDe = (dono: string) => useTodasAsTarefas.getState()[dono] ?? PARADO

/** The work of another owner than the open project, for the components that show it. */
export const useTarefasDe = (dono: string) => useTodasAsTarefas((donos) => donos[dono] ?? PARADO)

function trocar(dono: string, emAndamento: Tarefa[]): void {
  const { ocupadoDesde } = tarefasDe(dono)
  const depois = emAndamento.length ? { emAndamento, ocupadoDesde: ocupadoDesde ?? Date.now() } : PARADO
  useTodasAsTarefas.setState({ [dono]: depois })
}

export const tarefaDoTipo = (tipo: NomeTarefa, dono = useProjeto.getState().slugSalvo) =>
  tarefasDe(dono).emAndamento.find((tarefa) => tarefa.tipo === tipo)

/** What the user waits for most, where several works run. */
const PRIMEIRO: readonly NomeTarefa[] = ['video-final', 'animacao', 'reparo', 'densidade', 'imagens', 'exportacao']

/** The one work that the page speaks of: the film before all others, else what began last. */
export const principal = ({ emAndamento }: Tarefas): Tarefa | undefined =>
  PRIMEIRO.map((tipo) => emAndamento.find((tarefa) => tarefa.tipo === tipo)).find(Boolean) ?? emAndamento.at(-1)

/** The running work of a kind, for components. */
export const useTarefa = (tipo: NomeTarefa) =>
  useTarefas(({ emAndamento }) => emAndamento.find((tarefa) => tarefa.tipo === tipo))

export const comecarTarefa = (tarefa: Tarefa) => trocar(tarefa.dono, [...tarefasDe(tarefa.dono).emAndamento, tarefa])

type Qual = Pick<Tarefa, 'dono' | 'tipo'>

export const mudarTarefa = ({ dono, tipo }: Qual, mudanca: Partial<Tarefa>) =>
  trocar(
    dono,
    tarefasDe(dono).emAndamento.map((tarefa) => (tarefa.tipo === tipo ? { ...tarefa, ...mudanca } : tarefa)),
  )

export const terminarTarefa = ({ dono, tipo }: Qual) =>
  trocar(
    dono,
    tarefasDe(dono).emAndamento.filter((tarefa) => tarefa.tipo !== tipo),
  )

/** The script, narration or scene request that runs. */
export const geracaoEmAndamento = ({ emAndamento }: Pick<Tarefas, 'emAndamento'>): Tarefa | undefined =>
  emAndamento.find(({ tipo }) => 'geracao' in TIPOS_TAREFA[tipo])

export const estaGerando = (tarefas: Tarefas): boolean => geracaoEmAndamento(tarefas) !== undefined

/** Whether a film is made, or its timeline changed. */
export const estaMontando = ({ emAndamento }: Pick<Tarefas, 'emAndamento'>): boolean =>
  emAndamento.some(({ tipo }) => 'montagem' in TIPOS_TAREFA[tipo])

/** Whether anything works on the project: what reads or replaces its clips waits until then. */
export const estaTrabalhando = ({ emAndamento }: Pick<Tarefas, 'emAndamento'>): boolean => emAndamento.length > 0

/** What runs for a project of the list, in whatever window it was begun. */
export function trabalhoEmCurso({ tarefas = [] }: ResumoProjeto): string | undefined {
  const correndo = tarefas.find(({ falha }) => !falha)
  if (!correndo) return undefined
  const { titulo, naLista = titulo }: TipoTarefa = TIPOS_TAREFA[correndo.tipo]
  return naLista
}
