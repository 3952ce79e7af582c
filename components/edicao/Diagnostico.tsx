import { type ReactNode, useEffect, useRef, useState } from 'react'
import {
  expandirDensidadeVisual,
  gerarPreviewDensidade,
  gerarPreviewSincronia,
  type Resultados,
  repararSincroniaSemantica,
  reprocessarCenasIncoerentes,
  useDiagnostico,
  validarSincronizacao,
} from '@/pagina/acoes/diagnostico'
import { estaGerando, estaMontando, TIPOS_TAREFA, useTarefas } from '@/pagina/estado/tarefas'
import { ResultadoDensidade, ResultadoReparo, ResultadoReprocesso, ResultadoTeste } from './ResultadosDoDiagnostico'

/** The tools, by the kind of their work. `par`: two that never run at once. */
const FERRAMENTAS = {
  teste: { rotulo: '🔍 Testar sincronização', ocupada: 'Analisando...', usar: validarSincronizacao, par: null },
  reprocesso: {
    rotulo: '🎬 Reprocessar cenas incoerentes',
    ocupada: 'Detectando...',
    usar: reprocessarCenasIncoerentes,
    par: null,
  },
  reparo: {
    rotulo: '🧠 REPARAR SINCRONIZAÇÃO E RECOMPILAR VÍDEO',
    ocupada: 'Reparando e recompilando vídeo...',
    usar: repararSincroniaSemantica,
    par: 'previa-sincronia',
  },
  'previa-sincronia': {
    rotulo: '🎬 GERAR PREVIEW DE SINCRONIZAÇÃO (60s)',
    ocupada: 'Gerando preview...',
    usar: gerarPreviewSincronia,
    par: 'reparo',
  },
  densidade: {
    rotulo: '📈 AUMENTAR DENSIDADE VISUAL',
    ocupada: 'Expandindo...',
    usar: expandirDensidadeVisual,
    par: 'previa-densidade',
  },
  'previa-densidade': {
    rotulo: '👁 PRÉ-VISUALIZAR DENSIDADE (60s)',
    ocupada: 'Gerando preview...',
    usar: gerarPreviewDensidade,
    par: 'densidade',
  },
} as const

function Botao({ tipo }: { tipo: keyof typeof FERRAMENTAS }) {
  const { rotulo, ocupada, usar, par } = FERRAMENTAS[tipo]
  const tarefas = useTarefas()
  const corre = (qual: string | null) => tarefas.emAndamento.some((tarefa) => tarefa.tipo === qual)
  // Films and previews are timed by what these change.
  const espera = 'montagem' in TIPOS_TAREFA[tipo] && (estaMontando(tarefas) || corre('previa'))
  return (
    <button
      type="button"
      className="botao botao-pequeno justify-self-start"
      disabled={estaGerando(tarefas) || corre(tipo) || corre(par) || espera}
      aria-busy={corre(tipo)}
      onClick={usar}
    >
      {corre(tipo) ? (
        <>
          <span className="giro" /> {ocupada}
        </>
      ) : (
        rotulo
      )}
    </button>
  )
}

/** Where a tool shows what it has found: below all buttons, so that it is brought into view when it comes. */
function Resultado({ de, children }: { de: keyof Resultados; children: ReactNode }) {
  const lugar = useRef<HTMLDivElement>(null)
  const resultado = useDiagnostico((resultados) => resultados[de])
  const [deAntes] = useState(resultado)
  useEffect(() => {
    if (resultado !== deAntes) lugar.current?.scrollIntoView({ block: 'nearest', behavior: 'smooth' })
  }, [resultado, deAntes])
  return (
    <div ref={lugar} className="empty:hidden">
      {children}
    </div>
  )
}

function Ferramentas() {
  return (
    <div className="grid grid-cols-1 gap-2 pb-3">
      <Botao tipo="teste" />
      <Botao tipo="reprocesso" />
      <Botao tipo="reparo" />
      <p className="text-pretty text-fraco text-xs">
        Pode clicar quantas vezes quiser até o resultado ficar bom — a versão anterior do vídeo fica guardada em{' '}
        <code className="font-mono">export/_versoes_anteriores/</code>, nada é perdido.
      </p>
      <Botao tipo="previa-sincronia" />
      <Resultado de="reparo">
        <ResultadoReparo />
      </Resultado>
      <Botao tipo="densidade" />
      <Botao tipo="previa-densidade" />
      <Resultado de="densidade">
        <ResultadoDensidade />
      </Resultado>
      <Resultado de="reprocesso">
        <ResultadoReprocesso />
      </Resultado>
      <Resultado de="teste">
        <ResultadoTeste />
      </Resultado>
    </div>
  )
}

/** How the scenes lie on the clock of the narration: to check it, and to repair it. */
export function Diagnostico() {
  const [aberto, setAberto] = useState(false)
  return (
    <details
      className="secao"
      onToggle={({ target, currentTarget }) => target === currentTarget && setAberto(currentTarget.open)}
    >
      <summary>🛠️ Diagnóstico e reparo (avançado)</summary>
      {aberto && <Ferramentas />}
    </details>
  )
}
