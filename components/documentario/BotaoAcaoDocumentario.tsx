import { NarracaoQueFalta } from '@/components/narracao/NarracaoQueFalta'
import { criarCenasYrvana } from '@/pagina/acoes/cenas-do-roteiro'
import { prepararDublagem } from '@/pagina/acoes/narracao'
import { useCanalAtivo, useEstadoImagens, useFaseDocumentario } from '@/pagina/estado/documentario'
import { useProjeto } from '@/pagina/estado/projeto'
import { estaGerando, useTarefas } from '@/pagina/estado/tarefas'
import { AndamentoGeracao } from './AndamentoGeracao'
import { BarraDeAcao } from './BarraDeAcao'
import { PosNarracao } from './PosNarracao'

/** Scripts of the channel about Bitcoin can have their scenes before they are narrated, or without. */
function GerarCenasYrvana({ disabled }: { disabled: boolean }) {
  if (useCanalAtivo()?.visualProfile.pipeline !== 'yrvana') return null
  return (
    <button type="button" className="botao min-h-11" disabled={disabled} onClick={criarCenasYrvana}>
      ₿ Gerar Cenas Yrvana
    </button>
  )
}

function PrepararDublagem() {
  const semRoteiro = useProjeto((projeto) => !projeto.roteiro.trim())
  const provedor = useProjeto((projeto) => projeto.provedorNarracao)
  return (
    <BarraDeAcao>
      <NarracaoQueFalta />
      <div className="flex flex-wrap gap-3 *:first:flex-1">
        <button
          type="button"
          className="botao botao-principal"
          disabled={semRoteiro}
          title={semRoteiro ? 'Cole o roteiro primeiro.' : undefined}
          onClick={() => prepararDublagem()}
        >
          🎙️ PREPARAR DUBLAGEM COM {provedor === 'azureSpeech' ? 'AZURE SPEECH' : 'DORERAVIZOV'}
        </button>
        <GerarCenasYrvana disabled={semRoteiro} />
      </div>
    </BarraDeAcao>
  )
}

/** The next step of the script: its narration, what runs, or what follows once it is narrated. */
export function BotaoAcaoDocumentario() {
  const fase = useFaseDocumentario()
  const gerando = useTarefas(estaGerando)
  const reaberto = useProjeto((projeto) => projeto.roteiroReaberto)
  const narrado = useProjeto((projeto) => projeto.duracaoAudioSeg !== null)
  const { podeContinuarParaEdicao } = useEstadoImagens()
  if (gerando) return <AndamentoGeracao />
  // Scenes that wait for their review have their own panel below the card.
  if (fase === 'revisao-aprovacao') return null
  return fase === 'audio-pronto' || (narrado && podeContinuarParaEdicao && !reaberto) ? (
    <PosNarracao />
  ) : (
    <PrepararDublagem />
  )
}
