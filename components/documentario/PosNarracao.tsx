import { Segmentos } from '@/components/ui/Segmentos'
import { MODOS_GERACAO_CENAS, type ModoGeracaoCenas } from '@/comum/storyboard'
import { gerarCenasDaDublagem, recriarCenas } from '@/pagina/acoes/cenas'
import { useDecisaoDuracaoPendente } from '@/pagina/acoes/decisao-duracao'
import { prepararDublagem } from '@/pagina/acoes/narracao'
import { useEstadoImagens } from '@/pagina/estado/documentario'
import { usePassos, useProximoPasso } from '@/pagina/estado/passos'
import { mudarProjeto, useProjeto } from '@/pagina/estado/projeto'
import { useTela } from '@/pagina/estado/tela'
import { BarraDeAcao } from './BarraDeAcao'
import { PainelDecisaoDuracao } from './PainelDecisaoDuracao'

const MODOS = Object.entries(MODOS_GERACAO_CENAS).map(([valor, { rotulo, dica }]) => ({
  valor: valor as ModoGeracaoCenas,
  rotulo,
  dica,
}))

function ModoDeGeracao({ explicar }: { explicar?: boolean }) {
  const modo = useTela((tela) => tela.modoGeracaoCenas)
  return (
    <section className="grid grid-cols-1 gap-2">
      <h3 className="font-semibold">Modo de geração</h3>
      <Segmentos
        rotulo="Modo de geração"
        opcoes={MODOS}
        valor={modo}
        aoEscolher={(modoGeracaoCenas) => useTela.setState({ modoGeracaoCenas })}
      />
      {explicar && <p className="text-pretty text-sm text-suave">{MODOS_GERACAO_CENAS[modo].explicacao}</p>}
    </section>
  )
}

function RegerarDublagem() {
  const naVez = useProximoPasso() === 'narracao'
  return (
    <button
      type="button"
      className={`botao ${naVez ? 'botao-principal' : 'min-h-11'}`}
      onClick={() => prepararDublagem()}
    >
      🔄 Regerar dublagem
    </button>
  )
}

function GerarCenas() {
  const modo = useTela((tela) => tela.modoGeracaoCenas)
  const falhou = useProjeto((projeto) => projeto.segmentacaoFalhou)
  const recuperada = useProjeto((projeto) => projeto.narracaoRecuperada)
  const semRoteiro = useProjeto((projeto) => !projeto.roteiro.trim())
  const naVez = useProximoPasso() === 'cenas'
  return (
    <>
      {recuperada && semRoteiro && (
        <p className="nota" data-tom="aviso">
          ⚠️ Projeto recuperado após reinício. Cole o roteiro acima para gerar cenas corretamente.
        </p>
      )}
      <ModoDeGeracao explicar />
      <BarraDeAcao>
        <div className="flex flex-wrap gap-3">
          <button
            type="button"
            className={`botao flex-1 ${naVez ? 'botao-principal' : 'min-h-11'}`}
            onClick={() => gerarCenasDaDublagem()}
          >
            {falhou
              ? '🔁 TENTAR NOVAMENTE (retoma do checkpoint, sem redublar)'
              : recuperada
                ? '🔄 RETOMAR SEGMENTAÇÃO A PARTIR DO ÁUDIO EXISTENTE'
                : MODOS_GERACAO_CENAS[modo].botao}
          </button>
          <RegerarDublagem />
        </div>
      </BarraDeAcao>
    </>
  )
}

function RecriarCenas() {
  return (
    <details className="secao -my-2">
      <summary>⋯ Recriar cenas e narração</summary>
      <div className="grid grid-cols-1 gap-4 py-2">
        <ModoDeGeracao />
        <div className="flex flex-wrap gap-3">
          <button type="button" className="botao min-h-11" onClick={recriarCenas}>
            🔁 Recriar todas as cenas
          </button>
          <RegerarDublagem />
        </div>
      </div>
    </details>
  )
}

/** Once the script is narrated: whether its length is right, then how it is cut into scenes. */
export function PosNarracao() {
  const decisaoPendente = useDecisaoDuracaoPendente()
  const { podeContinuarParaEdicao } = useEstadoImagens()
  const aprovado = useProjeto((projeto) => projeto.episodio?.aprovadoParaImagens === true)
  const falhou = useProjeto((projeto) => projeto.segmentacaoFalhou)
  const { feitos } = usePassos()
  if (decisaoPendente) {
    return (
      <BarraDeAcao>
        <PainelDecisaoDuracao onAjustar={() => mudarProjeto({ roteiroReaberto: true })} />
      </BarraDeAcao>
    )
  }
  // Images are made for these very scenes: new ones are a side path, unless script or narration have changed since, or
  // some have been begun that wait to be finished.
  const segmentado = feitos.narracao && feitos.cenas && !falhou
  return (podeContinuarParaEdicao || aprovado) && segmentado ? <RecriarCenas /> : <GerarCenas />
}
