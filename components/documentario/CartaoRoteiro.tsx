import { AtualizarSnapshotCanal } from '@/components/canais/AtualizarSnapshotCanal'
import { CanalDoProjeto } from '@/components/canais/CanalDoProjeto'
import { Abas } from '@/components/ui/Abas'
import { Segmentos } from '@/components/ui/Segmentos'
import { escolherCenasParaHibrido, ROTULOS_POLITICA_ANIMACAO } from '@/comum/animacao'
import { descreverMinutos, estimarTempoProducao } from '@/comum/estimativas'
import { formatarDuracao } from '@/comum/formatos'
import { escolherModoAnimacao, useModoAnimacao } from '@/pagina/acoes/modo-animacao'
import { useTamanhoDoVideo } from '@/pagina/estado/documentario'
import { type Aba, escolherAba, usePreferencias } from '@/pagina/estado/preferencias'
import { useProjeto } from '@/pagina/estado/projeto'
import { BotaoAcaoDocumentario } from './BotaoAcaoDocumentario'
import { EscolhaMotorRoteiro } from './EscolhaMotorRoteiro'
import { LUGARES } from './lugares'
import { ModoGratuito } from './ModoGratuito'
import { Numeros } from './Numeros'
import { PainelRoteiroNarrador } from './PainelRoteiroNarrador'
import { RoteiroFinancas } from './RoteiroFinancas'
import { VisaoTema } from './VisaoTema'

const ABAS: { valor: Aba; rotulo: string }[] = [
  { valor: 'documentario', rotulo: '🎥 Gerador de Roteiro' },
  { valor: 'roteiro', rotulo: '📝 Roteiro Pronto' },
]

const POLITICAS = [
  { valor: 'ffmpeg', rotulo: '🖥️ FFmpeg (local)', dica: ROTULOS_POLITICA_ANIMACAO.ffmpeg },
  { valor: 'agnes', rotulo: '🤖 Agnes AI', dica: ROTULOS_POLITICA_ANIMACAO.agnes },
  { valor: 'hybrid', rotulo: '⚖️ Híbrido', dica: ROTULOS_POLITICA_ANIMACAO.hybrid },
] as const

/** How the scenes will move, and how long it takes from them to the film. */
function Animacao() {
  const modoAnimacao = useModoAnimacao()
  const imagemViaAgnes = usePreferencias((preferencias) => preferencias.motor === 'agnes')
  const totalCenas = useProjeto((projeto) => projeto.episodio?.cenas.length ?? 0)
  const { total } = estimarTempoProducao({
    totalCenas,
    modoAnimacao,
    cenasParaAgnesNoHibrido: escolherCenasParaHibrido(totalCenas).size,
    imagemViaAgnes,
  })
  return (
    <div className="flex flex-wrap items-center gap-x-3 gap-y-2">
      <span className="w-24 text-sm text-suave">Animação</span>
      <Segmentos rotulo="Animação" opcoes={POLITICAS} valor={modoAnimacao} aoEscolher={escolherModoAnimacao} />
      {totalCenas > 0 && (
        <p className="text-sm text-suave">
          Tempo estimado: <b className="font-semibold text-texto">{descreverMinutos(total)}</b> · pode variar conforme
          fila, processamento remoto e desempenho local.
        </p>
      )}
    </div>
  )
}

/** How large the video will be; figures of what exists, else estimates. */
function TamanhoDoVideo() {
  const { segundos, cenas, imagens, nota } = useTamanhoDoVideo()
  return (
    <Numeros
      numeros={[
        ['⏱ Duração', formatarDuracao(segundos)],
        [`🎬 Cenas${nota}`, cenas],
        [`🖼️ Imagens${nota}`, imagens],
      ]}
    />
  )
}

/** From the theme or from the user's own text, with its narrator. */
function RoteiroNarrado() {
  const aba = usePreferencias((preferencias) => preferencias.aba)
  const temRoteiro = useProjeto((projeto) => projeto.roteiro.trim() !== '')
  const comTexto = aba === 'roteiro' || temRoteiro
  return (
    <>
      <Abas abas={ABAS} valor={aba} aoEscolher={escolherAba} />
      {comTexto ? <PainelRoteiroNarrador /> : <VisaoTema />}
      {aba === 'documentario' && <TamanhoDoVideo />}
      {comTexto && <BotaoAcaoDocumentario />}
    </>
  )
}

/** The script of the video, and below it the next step. */
export function CartaoRoteiro() {
  const financas = usePreferencias((preferencias) => preferencias.tipoConteudo === 'financas')
  const channelId = usePreferencias((preferencias) => preferencias.channelId)
  const slug = useProjeto((projeto) => projeto.slugSalvo)
  return (
    <section className="cartao grid grid-cols-1 gap-5">
      <header id={LUGARES.roteiro} className="flex flex-wrap items-center gap-3">
        <span className="selo">1</span>
        <h2 className="mr-auto font-semibold text-lg">Roteiro</h2>
        <CanalDoProjeto />
        {slug && channelId && <AtualizarSnapshotCanal slug={slug} channelId={channelId} />}
      </header>
      <div className="grid grid-cols-1 gap-2">
        <EscolhaMotorRoteiro />
        <ModoGratuito />
        <Animacao />
      </div>
      {financas ? <RoteiroFinancas /> : <RoteiroNarrado />}
    </section>
  )
}
