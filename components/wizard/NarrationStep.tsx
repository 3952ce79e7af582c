import { PainelDecisaoDuracao } from '@/components/documentario/PainelDecisaoDuracao'
import { NarracaoQueFalta } from '@/components/narracao/NarracaoQueFalta'
import { TocadorNarracao } from '@/components/narracao/TocadorNarracao'
import { VozNarracaoProjeto } from '@/components/narracao/VozNarracaoProjeto'
import { BannerVideoNoForno } from '@/components/ui/BannerVideoNoForno'
import { gerarCenasDaDublagem, narrarESegmentar } from '@/pagina/acoes/cenas'
import { useDecisaoDuracaoPendente } from '@/pagina/acoes/decisao-duracao'
import { estadoDaNarracao, useProjeto } from '@/pagina/estado/projeto'
import { estaGerando, useTarefa, useTarefas } from '@/pagina/estado/tarefas'
import { AvisoRoteiroEditado } from './AvisoRoteiroEditado'
import { type Navegacao, PainelEtapa } from './PainelEtapa'

interface Props extends Navegacao {
  /** Narrated, and cut into scenes. */
  temNarracao: boolean
}

export function NarrationStep({ temNarracao, onContinuar, onVoltar }: Props) {
  const slugSalvo = useProjeto((projeto) => projeto.slugSalvo)
  const duracaoAudioSeg = useProjeto((projeto) => projeto.duracaoAudioSeg)
  const narracaoAntiga = useProjeto(estadoDaNarracao) === 'antiga'
  const decisaoPendente = useDecisaoDuracaoPendente()
  const ocupado = useTarefas(estaGerando)
  const narrando = useTarefa('narracao') !== undefined
  const narrada = duracaoAudioSeg !== null

  return (
    <PainelEtapa
      onVoltar={onVoltar}
      acoes={
        <button
          type="button"
          className={`botao ${narracaoAntiga ? 'min-h-11' : 'botao-principal'}`}
          disabled={!temNarracao || ocupado || decisaoPendente}
          onClick={onContinuar}
        >
          Continuar para imagens →
        </button>
      }
    >
      <BannerVideoNoForno />
      <div className="grid grid-cols-1 items-start gap-6 lg:grid-cols-[1fr_320px]">
        {slugSalvo ? <VozNarracaoProjeto slug={slugSalvo} /> : <div />}
        <div className="grid grid-cols-1 gap-4 max-lg:order-first">
          <button
            type="button"
            className={`botao ${narrada && !narracaoAntiga ? '' : 'botao-principal'}`}
            disabled={ocupado}
            aria-busy={narrando}
            onClick={() => narrarESegmentar()}
          >
            {narrando ? '⏳ Gerando narração…' : narrada ? '🔁 Gerar narração de novo' : '🎙️ Gerar narração'}
          </button>
          <NarracaoQueFalta />
          <AvisoRoteiroEditado />
          {decisaoPendente && (
            <PainelDecisaoDuracao onAceita={() => void gerarCenasDaDublagem()} onAjustar={onVoltar} />
          )}
          {narrada && !temNarracao && !decisaoPendente && !narracaoAntiga && (
            <button
              type="button"
              className="botao botao-principal"
              disabled={ocupado}
              onClick={() => gerarCenasDaDublagem()}
            >
              🎯 GERAR CENAS — QUALIDADE MÁXIMA
            </button>
          )}
          {slugSalvo && narrada && (
            <section className="cartao grid grid-cols-1 gap-3">
              <h2 className="font-semibold text-lg">✅ Narração pronta</h2>
              <TocadorNarracao slug={slugSalvo} segundos={duracaoAudioSeg} />
              <p className="text-suave">
                Duração real: <b className="font-semibold text-texto">{Math.round(duracaoAudioSeg)}s</b>
              </p>
            </section>
          )}
        </div>
      </div>
    </PainelEtapa>
  )
}
