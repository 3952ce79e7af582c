import type { RelatorioVideoFinal as Relatorio } from '@/comum/video-final'
import { abrirPastaLocal } from '@/pagina/acoes/abrir-pasta'
import {
  desfechosDasEtapas,
  falhasDaMontagem,
  type LinhaDoRelatorio,
  medidasDoVideo,
  type Tom,
  vereditoDoVideo,
} from '@/pagina/estado/resultado-video'

const CORES: Record<Tom, string> = { ok: 'text-ok', info: '', aviso: 'text-aviso', erro: 'text-erro' }

type Arquivo =
  | 'cenasCortadasDir'
  | 'visualMasterMp4'
  | 'visualMasterWithAudio'
  | 'visualMasterWithSubtitles'
  | 'srtExportado'
  | 'visualMasterWithMusic'

const ARQUIVOS: [campo: Arquivo, rotulo: string, dica?: (faixa: string) => string][] = [
  [
    'cenasCortadasDir',
    '📁 Cenas cortadas (numeradas) — abrir pasta',
    () =>
      'Cada cena já cortada no tempo certo, numerada em ordem (cena_001.mp4, cena_002.mp4...) — arraste em sequência no CapCut junto com a legenda.srt',
  ],
  [
    'visualMasterMp4',
    '📁 visual_master.mp4 (sem áudio) — abrir pasta',
    () =>
      'Só as imagens animadas, cortadas no tempo certo — sem áudio, pronto pra adicionar narração e transições no editor',
  ],
  ['visualMasterWithAudio', '📁 visual_master_with_audio.mp4 — abrir pasta'],
  [
    'visualMasterWithSubtitles',
    '💬 visual_master_with_subtitles.mp4 — abrir pasta',
    () => 'Vídeo final com legendas queimadas — o vídeo sem legenda continua intacto ao lado dele',
  ],
  ['srtExportado', '📄 legenda.srt exportado — abrir pasta'],
  [
    'visualMasterWithMusic',
    '🎵 visual_master_with_music.mp4 — abrir pasta',
    (faixa) => `Vídeo final com música de fundo${faixa} — as versões sem música continuam intactas ao lado`,
  ],
]

function Arquivos({ relatorio }: { relatorio: Relatorio }) {
  const { visualMasterFinal, musicaFaixaUsada } = relatorio
  const faixa = musicaFaixaUsada ? ` (faixa: ${musicaFaixaUsada})` : ''
  return (
    <div className="grid grid-cols-1 empty:hidden">
      {ARQUIVOS.map(([campo, rotulo, dica]) => {
        const caminho = relatorio[campo]
        return (
          caminho && (
            <button
              key={campo}
              type="button"
              className="botao botao-quieto botao-pequeno wrap-anywhere -mx-2 justify-start text-left"
              title={dica?.(faixa)}
              onClick={() => abrirPastaLocal(caminho)}
            >
              {rotulo}
            </button>
          )
        )
      })}
      {visualMasterFinal && (
        <button
          type="button"
          className="botao mt-3"
          title="Arquivo final — inclui todos os estágios ativados (abertura, música, SFX, legendas, marca-d'água)"
          onClick={() => abrirPastaLocal(visualMasterFinal)}
        >
          🏁 Arquivo final — abrir pasta
        </button>
      )}
    </div>
  )
}

function Etapa({ desfecho: { texto, tom, motivo, itens = [] } }: { desfecho: LinhaDoRelatorio }) {
  return (
    <li className={`wrap-anywhere ${CORES[tom]}`}>
      {texto}
      {motivo && <span className={`block text-xs ${CORES[motivo.tom]}`}>{motivo.texto}</span>}
      {itens.map((item) => (
        <span key={item} className="block text-suave text-xs">
          {item}
        </span>
      ))}
    </li>
  )
}

/** What the last run for the final video made, where it lies, and what did not work. */
export function RelatorioVideoFinal({ relatorio }: { relatorio: Relatorio }) {
  const { titulo, tom } = vereditoDoVideo(relatorio)
  const etapas = desfechosDasEtapas(relatorio)
  return (
    <section className="cartao grid grid-cols-1 gap-4" aria-label="Relatório do vídeo final">
      <header className="grid grid-cols-1 gap-2">
        <h2 className={`font-semibold text-xl ${CORES[tom]}`}>{titulo}</h2>
        {falhasDaMontagem(relatorio).map((falha) => (
          <p key={falha} className="wrap-anywhere text-erro">
            {falha}
          </p>
        ))}
      </header>
      <ul className="grid grid-cols-1 gap-1 text-sm text-suave">
        {medidasDoVideo(relatorio).map((medida) => (
          <li key={medida.texto} className={CORES[medida.tom]}>
            {medida.texto}
          </li>
        ))}
      </ul>
      <Arquivos relatorio={relatorio} />
      {etapas.length > 0 && (
        <ul className="grid grid-cols-1 gap-2 border-linha border-t pt-4 text-sm">
          {etapas.map((desfecho) => (
            <Etapa key={desfecho.texto} desfecho={desfecho} />
          ))}
        </ul>
      )}
      <details className="secao -my-2">
        <summary>Ver log completo</summary>
        <pre className="wrap-anywhere mb-3 max-h-40 overflow-auto whitespace-pre-wrap rounded-md bg-poco p-3 font-mono text-suave text-xs">
          {relatorio.log.join('\n')}
        </pre>
      </details>
    </section>
  )
}
