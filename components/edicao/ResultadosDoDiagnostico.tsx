import type { ReactNode } from 'react'
import { regerarCenasResetadas, useDiagnostico } from '@/pagina/acoes/diagnostico'

type Tom = 'ok' | 'aviso' | 'erro'

const CORES: Record<Tom, string> = { ok: 'text-ok', aviso: 'text-aviso', erro: 'text-erro' }

/** A figure that is good or, by its tone, is not. */
const Valor = ({ bom, senao = 'erro', children }: { bom: boolean; senao?: Tom; children: ReactNode }) => (
  <b className={`font-semibold ${CORES[bom ? 'ok' : senao]}`}>{children}</b>
)

/** Between two figures of a line. */
const BARRA = '\u00a0|\u00a0'

interface PropsCaixa {
  tom: Tom
  titulo: ReactNode
  log?: string[]
  children?: ReactNode
}

function Caixa({ tom, titulo, log, children }: PropsCaixa) {
  return (
    <div className="nota wrap-anywhere grid grid-cols-1 gap-1 text-sm text-suave" data-tom={tom} role="status">
      <p className={`font-semibold ${CORES[tom]}`}>{titulo}</p>
      {children}
      {log && (
        <details className="secao">
          <summary>Ver log</summary>
          <pre className="max-h-60 overflow-auto whitespace-pre-wrap rounded-sm bg-poco p-3 font-mono text-xs">
            {log.join('\n')}
          </pre>
        </details>
      )}
    </div>
  )
}

const emPorcento = (parte: number): string => `${Math.round(parte * 100)}%`

/** The least that passes for pictures that keep to their words. */
const SINCRONIA_BOA = 0.85
/** One frame: what picture and sound may differ in length. */
const DIFERENCA_MAXIMA_MS = 34

export function ResultadoReparo() {
  const { reparo } = useDiagnostico()
  if (!reparo) return null
  if ('erro' in reparo) return <Caixa tom="erro" titulo={`✗ ${reparo.erro}`} log={[]} />
  const boa = reparo.averageSyncScore >= SINCRONIA_BOA
  return (
    <Caixa
      tom={boa ? 'ok' : 'aviso'}
      titulo={boa ? '✓ SINCRONIZAÇÃO SEMÂNTICA OK' : '⚠ SINCRONIZAÇÃO PARCIAL'}
      log={reparo.log}
    >
      <p>
        Score médio: {emPorcento(reparo.averageSyncScore)}
        {BARRA}Abaixo do limite: <Valor bom={!reparo.shotsBeyondThreshold}>{reparo.shotsBeyondThreshold}</Valor>
      </p>
      <p>
        Shots processados: {reparo.totalShotsProcessed}
        {BARRA}Reposicionados: {reparo.shotsRepositioned}
      </p>
      <p>
        Duração alterada: {reparo.shotsDurationChanged}
        {BARRA}Precisam nova imagem:{' '}
        <Valor bom={!reparo.shotsNeedNewImage} senao="aviso">
          {reparo.shotsNeedNewImage}
        </Valor>
      </p>
      <p>
        Diferença final:{' '}
        <Valor bom={reparo.differenceMs <= DIFERENCA_MAXIMA_MS}>
          {reparo.differenceMs}ms ({reparo.differenceFrames} frames)
        </Valor>
      </p>
      <p>Alinhamento: {reparo.alignmentMethod}</p>
    </Caixa>
  )
}

/** "4.3s", and "4s" for a whole one. */
const emSegundos = (ms: number): string => `${Math.round(ms / 100) / 10}s`

const SHOT_MAXIMO_MS = 5000

export function ResultadoDensidade() {
  const { densidade } = useDiagnostico()
  if (!densidade) return null
  if ('erro' in densidade) return <Caixa tom="erro" titulo={`✗ ${densidade.erro}`} log={[]} />
  const { maxDurationMsBefore: antes, maxDurationMsAfter: depois, validation } = densidade
  return (
    <Caixa tom="ok" titulo={`✓ DENSIDADE EXPANDIDA — ${densidade.newShotsCreated} shots novos`} log={densidade.log}>
      <p>
        Shots: {densidade.originalShotCount} → {densidade.expandedShotCount}
        {BARRA}Preservados: {densidade.shotsPreserved}
      </p>
      <p>
        Duração média: {emSegundos(densidade.averageDurationMsBefore)} → {emSegundos(densidade.averageDurationMsAfter)}
      </p>
      <p>
        Maior shot antes: <Valor bom={antes <= SHOT_MAXIMO_MS}>{emSegundos(antes)}</Valor> → depois:{' '}
        <Valor bom={depois <= SHOT_MAXIMO_MS}>{emSegundos(depois)}</Valor>
      </p>
      {validation && (
        <p className={CORES[validation.isValid ? 'ok' : 'aviso']}>
          {validation.isValid ? '✓' : '⚠'} Score: {emPorcento(validation.semanticSyncScore)}
          {BARRA}Acima de 5s: {validation.shotsAboveFiveSeconds.length}
        </p>
      )}
      <p className="text-xs">Trechos de baixa densidade: {densidade.lowDensityRangesCount}</p>
    </Caixa>
  )
}

export function ResultadoReprocesso() {
  const { reprocesso } = useDiagnostico()
  if (!reprocesso) return null
  const { resetCount, totalShots, highSeverity = 0, mediumSeverity = 0 } = reprocesso
  if (!resetCount) return <Caixa tom="ok" titulo="✓ Nenhuma cena incoerente" />
  return (
    <Caixa tom="aviso" titulo={`⚠ ${resetCount} cenas resetadas`}>
      <p>
        Alta severidade (armas/combate): {highSeverity}
        {BARRA}Média (humanos): {mediumSeverity}
      </p>
      <p>
        Total shots: {totalShots}
        {BARRA}Resetados: {resetCount}
      </p>
      <p>Clique em "Gerar Cenas (Qualidade Máxima)" para regerar apenas as resetadas</p>
      <button type="button" className="botao botao-pequeno justify-self-start" onClick={regerarCenasResetadas}>
        🎯 Gerar Cenas (Qualidade Máxima)
      </button>
    </Caixa>
  )
}

const ERROS_MOSTRADOS = 3
const ERRO_MAXIMO = 80

export function ResultadoTeste() {
  const { teste } = useDiagnostico()
  if (!teste) return null
  const { isSynchronized, audioDurationMs, visualDurationMs, differenceMs, totalShots, firstGapAt } = teste
  return (
    <Caixa
      tom={isSynchronized ? 'ok' : 'erro'}
      titulo={isSynchronized ? '✓ TIMELINE SINCRONIZADA' : '✗ TIMELINE DESSINCRONIZADA'}
    >
      <p>MP3 container: {(audioDurationMs / 1000).toFixed(3)}s</p>
      <p>
        Visual timeline: {(visualDurationMs / 1000).toFixed(3)}s{BARRA}Diff:{' '}
        <Valor bom={differenceMs <= DIFERENCA_MAXIMA_MS}>{differenceMs}ms</Valor>
      </p>
      <p>Shots: {totalShots}</p>
      {firstGapAt && <p className="text-aviso">Primeiro gap: {firstGapAt}</p>}
      {teste.continuityErrors.slice(0, ERROS_MOSTRADOS).map((erro) => (
        <p key={erro}>{erro.slice(0, ERRO_MAXIMO)}</p>
      ))}
      {!isSynchronized && <p>Use "🎬 Gerar vídeo final" para gerar audio_master.wav + visual_master_with_audio.mp4</p>}
    </Caixa>
  )
}
