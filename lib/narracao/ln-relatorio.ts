import path from 'node:path'
import type { AlinhamentoCenaLN, ValidacaoAlinhamentoLN } from '@/comum/contratos/historia-longa'

/** Scenes may share this much sound before it counts as a fault. */
const SOBREPOSICAO_MS = 200
const CONFIANCA_MINIMA = 0.6

export const emSegundos = (ms: number, casas = 2): string => `${(ms / 1000).toFixed(casas)}s`

const porcento = (parte: number): string => (parte * 100).toFixed(0)

/** A row of a table, each cell padded to its width; a longer one is never cut. */
export const linhaDaTabela = (larguras: number[], celulas: string[]): string =>
  celulas.map((celula, i) => celula.padEnd(larguras[i] ?? 0)).join(' ')

export const REGUA = '─'.repeat(80)

export function validarAlinhamento(cenas: AlinhamentoCenaLN[]): ValidacaoAlinhamentoLN {
  const erros: string[] = []
  const avisos: string[] = []
  for (const [i, cena] of cenas.entries()) {
    const { sceneNumber: numero, audioStartMs: inicio, audioEndMs: fim, alignmentConfidence: confianca } = cena
    const seguinte = cenas[i + 1]
    if (!(cena.actualNarrationDurationMs > 0)) erros.push(`Cena ${numero}: duração zero ou negativa.`)
    if (fim <= inicio) erros.push(`Cena ${numero}: audioEndMs (${fim}) ≤ audioStartMs (${inicio}).`)
    if (confianca < CONFIANCA_MINIMA) {
      avisos.push(`Cena ${numero}: confiança baixa (${porcento(confianca)}%) — verificar manualmente.`)
    }
    if (seguinte && fim > seguinte.audioStartMs + SOBREPOSICAO_MS) {
      erros.push(
        `Cenas ${numero} e ${seguinte.sceneNumber}: sobreposição de áudio (fim ${fim}ms > início ${seguinte.audioStartMs}ms + 200ms de margem).`,
      )
    }
    if (cena.syncStatus === 'error') erros.push(`Cena ${numero}: ${cena.erro || 'erro sem detalhe'}.`)
  }
  return { valido: erros.length === 0, erros, avisos }
}

const COLUNAS = [6, 10, 10, 10, 8, 18]

const SITUACOES: Partial<Record<string, string>> = { ready: '✅ Pronto', low_confidence: '⚠️  Baixa confiança' }

export function gerarRelatorioAlinhamento(cenas: AlinhamentoCenaLN[]): string {
  const quantas = (situacao: AlinhamentoCenaLN['syncStatus']) =>
    cenas.filter(({ syncStatus }) => syncStatus === situacao).length
  const [prontas, baixas, erros] = [quantas('ready'), quantas('low_confidence'), quantas('error')]
  const total = cenas.reduce((soma, { actualNarrationDurationMs }) => soma + actualNarrationDurationMs, 0)
  return [
    '=== Relatório de Alinhamento — Lunedra ===',
    `Cenas: ${cenas.length}`,
    '',
    linhaDaTabela(COLUNAS, ['Cena', 'Início', 'Fim', 'Duração', 'Conf%', 'Arquivo', 'Status']),
    REGUA,
    ...cenas.map((cena) =>
      linhaDaTabela(COLUNAS, [
        `${cena.sceneNumber}`,
        emSegundos(cena.audioStartMs),
        emSegundos(cena.audioEndMs),
        emSegundos(cena.actualNarrationDurationMs),
        `${porcento(cena.alignmentConfidence)}%`,
        path.basename(cena.audioPath),
        SITUACOES[cena.syncStatus] ?? '❌ Erro',
      ]),
    ),
    '',
    `Duração total: ${emSegundos(total, 3)}`,
    `Resultado: ${prontas} prontas / ${baixas} baixa confiança / ${erros} erros`,
    ...(baixas ? ['⚠️  Revisar manualmente as cenas com baixa confiança antes de prosseguir.'] : []),
    ...(erros ? ['❌ Cenas com erro não geraram arquivo de áudio. Verifique o roteiro.'] : []),
  ].join('\n')
}
