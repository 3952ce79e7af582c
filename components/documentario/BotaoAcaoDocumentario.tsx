import { NarracaoQueFalta } from '@/components/narracao/NarracaoQueFalta'
import { prepararDublagem } from '@/pagina/acoes/narracao'
import { useEstadoImagens, useFaseDocumentario } from '@/pagina/estado/documentario'
import { useProjeto } from '@/pagina/estado/projeto'
import { estaGerando, useTarefas } from '@/pagina/estado/tarefas'
import { AndamentoGeracao } from './AndamentoGeracao'
import { BarraDeAcao } from './BarraDeAcao'
import { PosNarracao } from './PosNarracao'

function PrepararDublagem() {
  const semRoteiro = useProjeto((projeto) => !projeto.roteiro.trim())
  const provedor = useProjeto((projeto) => projeto.provedorNarracao)
  return (
    <BarraDeAcao>
      <NarracaoQueFalta />
      <button
        type="button"
        className="botao botao-principal"
        disabled={semRoteiro}
        title={semRoteiro ? 'Cole o roteiro primeiro.' : undefined}
        onClick={() => prepararDublagem()}
      >
        🎙️ PREPARAR DUBLAGEM COM {provedor === 'azureSpeech' ? 'AZURE SPEECH' : 'DORERAVIZOV'}
      </button>
    </BarraDeAcao>
  )
}

/** The next step of the script: its narration, what runs, or what follows once it is narrated. */
export function BotaoAcaoDocumentario() {
  const fase = useFaseDocumentario()
  const gerando = useTarefas(estaGerando)
  const reaberto = useProjeto((projeto) => projeto.roteiroReaberto)
  const { podeContinuarParaEdicao } = useEstadoImagens()
  if (gerando) return <AndamentoGeracao />
  // Scenes that wait for their review have their own panel below the card.
  if (fase === 'revisao-aprovacao') return null
  return fase === 'audio-pronto' || (podeContinuarParaEdicao && !reaberto) ? <PosNarracao /> : <PrepararDublagem />
}
