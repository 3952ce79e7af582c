import type { EstadoProducaoHibrida } from '@/comum/contratos/hibrido'
import { type ItemLoteHibrido, type ProgressoLoteHibrido, SEM_OPERACAO } from '@/comum/lote-hibrido'
import {
  confirmarFallback,
  controlarLoteHibrido,
  converterPendentesHibrido,
  verificarResultadoAgnes,
} from '@/pagina/acoes/lote-hibrido'
import { faltaCota } from '@/pagina/estado/hibrido'
import { abrirSobreposicao } from '@/pagina/estado/tela'
import { Canarios } from './Canarios'
import { EsperasDaAgnes } from './EsperasDaAgnes'

function estadoDoLote({ progresso, workerAtivo }: EstadoProducaoHibrida): string {
  if (progresso?.status === 'paused') return 'PAUSADO'
  if (progresso?.status === 'completed') return 'CONCLUÍDO'
  if (progresso?.status === 'failed') return 'CANCELADO'
  return workerAtivo ? 'EM EXECUÇÃO AUTOMÁTICA' : 'PARADO'
}

const descrever = ({ concluidas, planejadas, processando, pendentes, falhas }: ProgressoLoteHibrido['agnes']) =>
  `${concluidas}/${planejadas} concluídas · ${processando} processando · ${pendentes} pendentes · ${falhas} falhas`

/** Why Agnes gets no further order, and what the user can do about it. */
function Bloqueio({ slug, progresso, motivo }: { slug: string; progresso: ProgressoLoteHibrido; motivo?: string }) {
  const { bloqueadosAgnes, motivoBloqueioAgnes } = progresso
  return (
    <div className="nota grid grid-cols-1 gap-2 text-sm" data-tom="aviso">
      <p>
        {bloqueadosAgnes}{' '}
        {motivoBloqueioAgnes === 'preflight'
          ? 'item(ns) Agnes comprovadamente não submetido(s), aguardando URL pública/upload temporário.'
          : 'item(ns) Agnes aguardando correção de autenticação ou cota.'}
      </p>
      {motivo && <p className="text-suave">{motivo}</p>}
      <div className="flex flex-wrap gap-2">
        <button type="button" className="botao botao-pequeno" onClick={() => converterPendentesHibrido(slug, 'todas')}>
          Converter pendentes não submetidas para FFmpeg
        </button>
        {motivoBloqueioAgnes !== 'quota' && (
          <button
            type="button"
            className="botao botao-quieto botao-pequeno"
            onClick={() => abrirSobreposicao('configuracoes')}
          >
            Abrir configurações
          </button>
        )}
      </div>
    </div>
  )
}

/** The first scene that waits for the user. */
function Decisao({ slug, item }: { slug: string; item: ItemLoteHibrido }) {
  const incerto = item.status === 'uncertain'
  return (
    <div className="nota grid grid-cols-1 gap-2 text-sm" data-tom="aviso">
      <p>
        Cena {item.numeroCena}: {item.erro ?? 'o resultado da Agnes ainda não foi confirmado.'}
      </p>
      <div>
        <button
          type="button"
          className="botao botao-pequeno"
          onClick={() => (incerto ? verificarResultadoAgnes : confirmarFallback)(slug, item)}
        >
          {incerto ? 'Verificar resultado Agnes' : 'Confirmar fallback para FFmpeg'}
        </button>
      </div>
    </div>
  )
}

/** How far the batch is, and every decision that it waits for. */
export function ProgressoLote({ slug, estado }: { slug: string; estado: EstadoProducaoHibrida }) {
  const { progresso, lote } = estado
  if (!progresso || !lote) return null
  const { agnes, ffmpeg, total, segundos, status, bloqueadosAgnes } = progresso
  const pausado = status === 'paused'
  const encerrado = status === 'completed' || status === 'failed'
  const decisao = encerrado
    ? undefined
    : lote.itens.find((item) => item.status === 'uncertain' || item.status === 'fallback_pending')
  // Without a number there is nothing to look up.
  const reconciliando = lote.itens.filter(
    (item) => item.status === 'uncertain' && item.operationId !== SEM_OPERACAO,
  ).length
  const falhaLocal = encerrado ? undefined : lote.itens.find((item) => item.status === 'failed')
  return (
    <section className="grid grid-cols-1 gap-3 rounded-md bg-elevado p-4">
      <h3 className="font-semibold">PROGRESSO PERSISTENTE — {estadoDoLote(estado)}</h3>
      <progress className="barra" max={100} value={total.percentual} aria-label="Animações concluídas" />
      <div className="grid grid-cols-1 gap-1 text-sm text-suave tabular-nums">
        <p className="text-base text-texto">
          TOTAL: {total.concluidas}/{total.planejadas} — {total.percentual}%
        </p>
        <p>AGNES: {descrever(agnes)}</p>
        <p>FFMPEG: {descrever(ffmpeg)}</p>
        <p>
          Agnes: {segundos.confirmado.toFixed(1)} s confirmados · {segundos.reservado.toFixed(1)} s reservados ·{' '}
          {segundos.incerto.toFixed(1)} s incertos
        </p>
        {reconciliando > 0 && (
          <p>
            {reconciliando} resultado(s) Agnes sendo verificado(s) automaticamente. Os demais itens seguros continuam
            normalmente.
          </p>
        )}
      </div>
      <EsperasDaAgnes esperas={estado.esperas} />
      {bloqueadosAgnes > 0 && !encerrado && (
        <Bloqueio slug={slug} progresso={progresso} motivo={lote.itens.find((item) => item.bloqueioAgnes)?.erro} />
      )}
      {falhaLocal && (
        <p role="alert" className="text-erro text-sm">
          Cena {falhaLocal.numeroCena}: {falhaLocal.erro}
        </p>
      )}
      {decisao && <Decisao slug={slug} item={decisao} />}
      <div className="flex flex-wrap gap-2">
        <button
          type="button"
          className="botao botao-pequeno"
          disabled={encerrado || (pausado && faltaCota(estado))}
          onClick={() => controlarLoteHibrido(slug, pausado ? 'resume' : 'pause')}
        >
          {pausado ? 'Retomar execução' : 'Pausar após item atual'}
        </button>
        <button
          type="button"
          className="botao botao-quieto botao-pequeno"
          onClick={() => controlarLoteHibrido(slug, 'refresh')}
        >
          Atualizar progresso
        </button>
      </div>
      <Canarios slug={slug} estado={estado} />
    </section>
  )
}
