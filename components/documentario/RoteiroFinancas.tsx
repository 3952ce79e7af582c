import { contarPalavras } from '@/comum/texto'
import { criarCenasFinancas } from '@/pagina/acoes/cenas-do-roteiro'
import { useCanalAtivo } from '@/pagina/estado/documentario'
import { useProximoPasso } from '@/pagina/estado/passos'
import { useProjeto } from '@/pagina/estado/projeto'
import { estaGerando, useTarefas } from '@/pagina/estado/tarefas'
import { AndamentoGeracao } from './AndamentoGeracao'
import { BarraDeAcao } from './BarraDeAcao'
import { Numeros } from './Numeros'
import { CampoDoRoteiro } from './TextoRoteiro'

const PALAVRAS_POR_SEGUNDO = 2.5

/** A finance project begins without a channel, whichever is chosen; its owner may give it one afterwards. */
function SemCanal() {
  const canal = useCanalAtivo()
  const novo = useProjeto((projeto) => !projeto.slugSalvo)
  if (!canal || !novo) return null
  return (
    <p className="nota" data-tom="aviso">
      Projetos de finanças começam sem canal: ao gerar as cenas, “{canal.name}” deixa de estar escolhido. Se quiser usar
      esse canal, escolha-o de novo depois, no alto deste cartão.
    </p>
  )
}

function GerarCenas({ semTexto }: { semTexto: boolean }) {
  const falhou = useProjeto((projeto) => projeto.segmentacaoFalhou)
  const proximo = useProximoPasso()
  const naVez = proximo === 'roteiro' || proximo === 'cenas'
  return (
    <BarraDeAcao>
      {falhou && (
        <p className="nota" data-tom="aviso">
          As cenas não ficaram prontas da última vez. O roteiro está guardado: tente de novo.
        </p>
      )}
      <SemCanal />
      <button
        type="button"
        className={`botao ${naVez ? 'botao-principal' : 'min-h-11'}`}
        disabled={semTexto}
        title={semTexto ? 'Cole o roteiro de finanças primeiro.' : undefined}
        onClick={criarCenasFinancas}
      >
        💰 Gerar Cenas + Imagens
      </button>
      <p className="text-fraco text-xs">
        Este botão cria as cenas e a descrição de cada imagem. As imagens vêm logo depois, em “Gerar imagens”, quando
        você tiver escolhido o motor e visto o preço.
      </p>
    </BarraDeAcao>
  )
}

/** A finished finance script becomes scenes with charts and captions; nobody narrates it. */
export function RoteiroFinancas() {
  const palavras = useProjeto((projeto) => contarPalavras(projeto.roteiro))
  const gerando = useTarefas(estaGerando)
  return (
    <>
      <div className="grid grid-cols-1 gap-3">
        <CampoDoRoteiro
          titulo="Cole o roteiro completo"
          placeholder="Cole aqui o roteiro de finanças (em português)..."
        />
        <p className="text-sm text-suave">
          A IA divide em cenas e gera os prompts de infográfico financeiro automaticamente.
        </p>
        {palavras > 0 && (
          <p className="text-sm text-suave">
            {palavras} palavras · ~{Math.round(palavras / PALAVRAS_POR_SEGUNDO)}s estimados
          </p>
        )}
      </div>
      <Numeros numeros={[['📝 Palavras', palavras]]} />
      {gerando ? <AndamentoGeracao /> : <GerarCenas semTexto={palavras === 0} />}
    </>
  )
}
