import { useState } from 'react'
import type { RespostaHibrida } from '@/comum/contratos/hibrido'
import type { ItemPlanoEconomico, PlanoEconomicoHibrido } from '@/comum/hibrido'

const ORIGENS: Record<string, string> = {
  production: 'produção',
  lab: 'laboratório',
  canary: 'canário',
  smoke: 'smoke test',
  historical_reconciliation: 'reconciliação histórica',
}

const porcento = (parte: number, casas = 1) => `${(100 * parte).toFixed(casas)}%`

function Figuras({ plano }: { plano: PlanoEconomicoHibrido }) {
  const figuras = [
    ['Cenas Agnes', plano.agnes],
    ['Cenas FFmpeg', plano.ffmpeg],
    ['Tempo gerado na Agnes', `${plano.segundosGerados.toFixed(2)} s`],
    ['Tempo aproveitado', `${plano.segundosAproveitaveis.toFixed(2)} s`],
    ['Sobra técnica', `${plano.sobraTecnica.toFixed(2)} s`],
    ['Aproveitamento', porcento(plano.percentualAproveitamento)],
    ['Saldo antes', `${plano.saldoAntes.toFixed(1)} s`],
    ['Saldo estimado depois', `${plano.saldoEstimadoDepois.toFixed(1)} s`],
  ]
  return (
    <dl className="grid grid-cols-2 gap-x-4 gap-y-3 sm:grid-cols-4">
      {figuras.map(([rotulo, valor]) => (
        <div key={rotulo} className="flex min-w-0 flex-col">
          <dt className="order-2 text-fraco text-xs">{rotulo}</dt>
          <dd className="tabular-nums">{valor}</dd>
        </div>
      ))}
    </dl>
  )
}

function Consumo({ porOrigem = [], operacaoIncertaNaoReconciliada }: Partial<RespostaHibrida>) {
  return (
    <>
      {porOrigem.length > 0 && (
        <p className="text-sm text-suave">
          Consumo real reconciliado:{' '}
          {porOrigem
            .map(({ origem, confirmadoSeg, incertoSeg, operacoes }) => {
              const incerto = incertoSeg > 0 ? ` (+${incertoSeg.toFixed(1)} s incerto)` : ''
              return `${ORIGENS[origem] ?? origem}: ${confirmadoSeg.toFixed(1)} s${incerto} · ${operacoes} op.`
            })
            .join(' ')}
        </p>
      )}
      {operacaoIncertaNaoReconciliada && (
        <p className="text-aviso text-sm">
          ⚠ Existe consumo Agnes incerto ainda não reconciliado no ledger — o saldo disponível já desconta esses
          segundos por segurança, mas o resultado remoto real não foi confirmado.
        </p>
      )}
    </>
  )
}

function descreverItem(item: ItemPlanoEconomico): string {
  const { numFrames, frameRate, duracaoTecnicaSolicitadaSeg: remota, sobraSeg, percentualAproveitamento } = item
  return [
    `cena-${item.numeroCena} · original ${item.duracaoOriginalSeg.toFixed(2)} s · motor ${item.motor}`,
    item.clipes !== undefined && item.clipes > 1 && `${item.clipes} clipes`,
    numFrames && `${numFrames} frames/${frameRate}fps`,
    remota && `remota ${remota.toFixed(3)} s`,
    sobraSeg && `sobra ${sobraSeg.toFixed(3)} s`,
    percentualAproveitamento !== undefined && porcento(percentualAproveitamento),
  ]
    .filter(Boolean)
    .join(' · ')
}

function PorCena({ itens }: { itens: ItemPlanoEconomico[] }) {
  const numeroDe = (indice?: number) => itens.find((item) => item.indice === indice)?.numeroCena ?? indice
  return (
    <ul className="grid max-h-72 grid-cols-1 gap-2 overflow-y-auto rounded-md bg-poco p-3 text-xs">
      {itens.map((item) => (
        <li key={item.indice}>
          <p>{descreverItem(item)}</p>
          <p className="text-fraco">
            motivo: {item.motivo}
            {item.redistribuicaoAplicada &&
              ` · compensado pela cena-${numeroDe(item.vizinhaIndice)}, animada neste computador`}
          </p>
        </li>
      ))}
    </ul>
  )
}

interface Props {
  plano: PlanoEconomicoHibrido | null
  /** What the last reckoning told of earlier clips. */
  consumo: RespostaHibrida | null
  calculando: boolean
  confirmado: boolean
  aoConfirmar: (confirmado: boolean) => void
  /** Missing while a batch runs by this plan. */
  calcular?: (forcadas?: number[]) => void
}

/** What the planned scenes take of the day, and how much of it the film shows. */
export function UsoAgnes({ plano, consumo, calculando, confirmado, aoConfirmar, calcular }: Props) {
  const [detalhado, setDetalhado] = useState(false)
  const calculo = calculando
    ? 'Calculando o orçamento econômico (sem nenhuma chamada à Agnes)…'
    : 'Orçamento ainda não calculado.'
  // Where the film keeps to its narration, every scene stays as long as it is.
  const emprestadas = plano?.itens.filter((item) => item.duracaoFfmpegVizinhaNovaSeg !== undefined).length ?? 0
  const minimo = plano ? porcento(plano.aproveitamentoMinimo, 0) : ''
  return (
    <div className="grid grid-cols-1 gap-3 pb-3">
      {plano ? <Figuras plano={plano} /> : <p className="text-suave">{calculo}</p>}
      {consumo && <Consumo {...consumo} />}
      {plano && (
        <>
          {plano.cenasRejeitadas.length > 0 && (
            <p className="text-sm text-suave">
              {plano.cenasRejeitadas.length} cena(s) rejeitada(s) por baixa eficiência (aproveitamento abaixo de{' '}
              {minimo}) — permanecem em FFmpeg.
            </p>
          )}
          {emprestadas > 0 && (
            <p className="text-sm text-suave">
              {emprestadas} cena(s) usaram redistribuição visual com a vizinha FFmpeg (duração total preservada).
            </p>
          )}
          {plano.avisoSobra && <p className="text-aviso text-sm">⚠ {plano.avisoSobra}</p>}
          {plano.percentualAproveitamento < plano.aproveitamentoMinimo && (
            <label className="flex gap-3 text-sm">
              <input type="checkbox" checked={confirmado} onChange={({ target }) => aoConfirmar(target.checked)} />
              Aproveitamento abaixo de {minimo} — confirmo que quero manter esta seleção mesmo assim.
            </label>
          )}
        </>
      )}
      <div className="flex flex-wrap gap-2">
        {calcular && (
          <button type="button" className="botao botao-pequeno" disabled={calculando} onClick={() => calcular()}>
            Otimizar seleção
          </button>
        )}
        <button
          type="button"
          className="botao botao-pequeno"
          disabled={!plano}
          aria-expanded={detalhado}
          onClick={() => setDetalhado(!detalhado)}
        >
          {detalhado ? 'Ocultar detalhe por cena' : 'Manter seleção atual · ver detalhe por cena'}
        </button>
        {calcular && (
          <button type="button" className="botao botao-pequeno" disabled={calculando} onClick={() => calcular([])}>
            Usar FFmpeg nas cenas ineficientes
          </button>
        )}
      </div>
      {detalhado && plano && <PorCena itens={plano.itens} />}
    </div>
  )
}
