/*
 * Condenses the outcome of an episode's scenes into counts and one rate; the counts overlap, since
 * a scene can be both simplified and regenerated.
 */
import type { CenaComImagemBRV, SaudeEpisodio } from '@/comum/bravelo'

/**
 * Missing telemetry counts as one attempt, so a verified scene without it passes, while one
 * verified on attempt 2 does not.
 */
const naPrimeira = ({ qcStatus, telemetriaQC }: CenaComImagemBRV) =>
  qcStatus === 'verified' && (telemetriaQC?.tentativas ?? 1) === 1

/** How well the pictures of an episode turned out. */
export function calcularRelatorioSaudeEpisodio(cenas: CenaComImagemBRV[]): SaudeEpisodio {
  // Counts by truthiness, so optional flags that are absent add nothing.
  const contar = (conta: (cena: CenaComImagemBRV) => unknown) => cenas.filter(conta).length
  const aprovadasPrimeiraTentativa = contar(naPrimeira)
  // With 6 of 8 scenes approved at once the rate is 0.75; an empty episode gives 0 instead of NaN.
  return {
    totalCenas: cenas.length,
    aprovadasPrimeiraTentativa,
    taxaAprovacaoPrimeiraTentativa: cenas.length ? aprovadasPrimeiraTentativa / cenas.length : 0,
    regeneraram: contar(({ telemetriaQC }) => (telemetriaQC?.tentativas ?? 1) > 1),
    simplificadas: contar(({ simplificada }) => simplificada),
    unverified: contar(({ qcStatus }) => qcStatus === 'unverified'),
    comQcWarningFinal: contar(({ qcWarning }) => qcWarning),
    falharamGeracao: contar(({ falhouGeracao }) => falhouGeracao),
    pausadasPorOrcamento: contar(({ pausadoPorOrcamento }) => pausadoPorOrcamento),
    requerRevisao: contar(({ qcStatus }) => qcStatus === 'requer_revisao'),
  }
}
