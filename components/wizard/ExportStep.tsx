import { useQuery } from '@tanstack/react-query'
import { AvisoAnimacaoPendente } from '@/components/edicao/AvisoAnimacaoPendente'
import { Filme } from '@/components/edicao/Filme'
import { daAbertura, tituloDoFilme } from '@/components/edicao/frases-dos-ajustes'
import { BotaoVideoFinal } from '@/components/edicao/VideoFinal'
import { BannerVideoNoForno } from '@/components/ui/BannerVideoNoForno'
import type { ResumoEdicao } from '@/comum/edicao'
import type { RelatorioVideoFinal } from '@/comum/video-final'
import { abrirPastaLocal } from '@/pagina/acoes/abrir-pasta'
import { exportarCenaACena } from '@/pagina/acoes/exportar-cenas'
import { consultaResumoEdicao } from '@/pagina/api/edicao'
import { useCanalAtivo, useNomeDaVozNarrada, useVideoFinal } from '@/pagina/estado/documentario'
import { useMotorEfetivo } from '@/pagina/estado/imagens-do-projeto'
import { usePreferencias } from '@/pagina/estado/preferencias'
import { useProjeto } from '@/pagina/estado/projeto'
import { problemasDoVideo } from '@/pagina/estado/resultado-video'
import { estaTrabalhando, useTarefa, useTarefas } from '@/pagina/estado/tarefas'
import { BotaoContinuar, PainelEtapa } from './PainelEtapa'

function nomeDaLogo(edicao: ResumoEdicao): string {
  const { ativado, arquivoEncontrado } = daAbertura(edicao).logo
  if (!ativado) return 'Desligada'
  if (!arquivoEncontrado) return 'Sem logo'
  return edicao.canal.id ? 'Logo do canal' : 'Logo do projeto'
}

/** What the finished project is, a value for each label. */
function Resumo() {
  const slug = useProjeto((projeto) => projeto.slugSalvo)
  const nome = useProjeto((projeto) => projeto.nomeProjeto)
  const episodio = useProjeto((projeto) => projeto.episodio)
  const channelId = usePreferencias((preferencias) => preferencias.channelId)
  const canal = useCanalAtivo()
  const voz = useNomeDaVozNarrada()
  const motor = useMotorEfetivo()
  const { data: edicao } = useQuery(consultaResumoEdicao(slug))
  const segundos = episodio?.duracaoRealSeg
  const linhas = [
    ['Título', tituloDoFilme(edicao, nome || (episodio?.titulo ?? ''))],
    ['Canal', canal?.name ?? channelId ?? 'Sem canal'],
    ['Duração', segundos ? `${Math.round(segundos / 60)} min` : '—'],
    ['Cenas', episodio?.cenas.length ?? 0],
    ['Resolução', '1280×720'],
    ['Voz', voz ?? 'padrão geral'],
    ['Motor de imagens', motor?.rotulo ?? 'Automático'],
    ['Logo', edicao ? nomeDaLogo(edicao) : '—'],
    ['Legendas', edicao ? (edicao.legenda.ativado && !edicao.legenda.aviso ? 'Ativas' : 'Desligadas') : '—'],
    ['Música', edicao ? (edicao.musica.modo === 'desligada' ? 'Desligada' : 'Automática') : '—'],
  ]
  return (
    <dl className="grid grid-cols-2 gap-x-4 gap-y-3">
      {linhas.map(([rotulo, valor]) => (
        <div key={rotulo} className="min-w-0 first:col-span-2">
          <dt className="text-fraco text-sm">{rotulo}</dt>
          <dd className="line-clamp-3" title={String(valor)}>
            {valor}
          </dd>
        </div>
      ))}
    </dl>
  )
}

/** The clips of each scene, for who puts the film together elsewhere. */
function ExportarCenas() {
  const pasta = useProjeto((projeto) => projeto.pastaFinal)
  const exportando = useTarefa('exportacao')
  const disabled = useTarefas(estaTrabalhando)
  return (
    <div className="grid grid-cols-1 gap-3">
      <button type="button" className="botao min-h-11" disabled={disabled} onClick={() => exportarCenaACena(false)}>
        {exportando ? `⏳ ${exportando.mensagem || 'Exportando…'}` : '📤 Exportar para CapCut'}
      </button>
      <button
        type="button"
        className="botao botao-quieto botao-pequeno"
        disabled={disabled}
        onClick={() => exportarCenaACena(true)}
      >
        Exportar vídeo Animado
      </button>
      {pasta && (
        <p className="flex flex-wrap items-center justify-between gap-2">
          <span className="text-ok">✓ Exportação concluída</span>
          <button type="button" className="botao botao-quieto botao-pequeno" onClick={() => abrirPastaLocal(pasta)}>
            Abrir pasta
          </button>
        </p>
      )}
    </div>
  )
}

/** All that did not work in the last run. */
function Problemas({ relatorio }: { relatorio: RelatorioVideoFinal }) {
  const problemas = problemasDoVideo(relatorio)
  if (!problemas.length) return null
  return (
    <ul className="nota wrap-anywhere grid grid-cols-1 gap-2" data-tom="erro">
      {problemas.map((problema) => (
        <li key={problema}>{problema}</li>
      ))}
    </ul>
  )
}

interface Props {
  onVoltar: () => void
  /** What is to be done before the film can be made anew, and the way there. */
  antes?: { rotulo: string; ir: () => void }
}

export function ExportStep({ onVoltar, antes }: Props) {
  const { montando, relatorio } = useVideoFinal()
  return (
    <PainelEtapa
      onVoltar={onVoltar}
      acoes={antes && <BotaoContinuar onClick={antes.ir}>{`Ir para ${antes.rotulo} →`}</BotaoContinuar>}
    >
      {/* The film's own place tells of its making. */}
      {!montando && <BannerVideoNoForno />}
      <div className="grid grid-cols-1 items-start gap-6 lg:grid-cols-[320px_minmax(0,1fr)]">
        <section className="cartao grid grid-cols-1 gap-5">
          <Resumo />
          <BotaoVideoFinal />
          <AvisoAnimacaoPendente />
          <ExportarCenas />
        </section>
        <section className="cartao grid grid-cols-1 gap-4">
          <Filme />
          {relatorio && <Problemas relatorio={relatorio} />}
        </section>
      </div>
    </PainelEtapa>
  )
}
