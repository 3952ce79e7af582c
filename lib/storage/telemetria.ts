import path from 'node:path'
import { comoNumero, comoRegistro, ehRegistro } from '@/comum/registro'
import type {
  EstatisticasAgregadas,
  TelemetriaCenaBRV,
  TelemetriaEpisodio,
  TracosDoPersonagem,
} from '@/comum/telemetria'
import { atualizarJson, lerJsonSeguro } from '@/lib/base/json'
import { pastasDosEpisodios } from './pasta-episodio'

const ARQUIVO = 'telemetria.json'

const lerTelemetria = (guardada: unknown): TelemetriaEpisodio => {
  const { traits, cenas, taxaFallbackPro, taxaQcWarningFinal, duracaoEtapasMs, criadoEm } = comoRegistro(guardada)
  return {
    traits: ehRegistro(traits) ? (traits as unknown as TracosDoPersonagem) : null,
    cenas: Array.isArray(cenas) ? cenas.filter(ehRegistro).map((cena) => cena as unknown as TelemetriaCenaBRV) : [],
    taxaFallbackPro: comoNumero(taxaFallbackPro) ?? 0,
    taxaQcWarningFinal: comoNumero(taxaQcWarningFinal) ?? 0,
    duracaoEtapasMs: comoRegistro(duracaoEtapasMs) as Record<string, number>,
    criadoEm: typeof criadoEm === 'string' ? criadoEm : new Date().toISOString(),
  }
}

const mudar = (pasta: string, mudanca: (atual: TelemetriaEpisodio) => Partial<TelemetriaEpisodio>) =>
  atualizarJson<unknown, TelemetriaEpisodio>(path.join(pasta, ARQUIVO), {}, (guardada) => {
    const atual = lerTelemetria(guardada)
    return { ...atual, ...mudanca(atual) }
  })

/** Writes down how long a step of an episode took the last time. */
export async function registrarDuracaoEtapa(pasta: string, etapa: string, ms: number): Promise<void> {
  await mudar(pasta, ({ duracaoEtapasMs }) => ({ duracaoEtapasMs: { ...duracaoEtapasMs, [etapa]: ms } }))
}

const proporcao = <T>(lista: T[], conta: (item: T) => boolean) =>
  lista.length ? lista.filter(conta).length / lista.length : 0

/** Writes down how the pictures of an episode came about, in the place of what was known of earlier ones. */
export const salvarTelemetria = (
  pasta: string,
  traits: TracosDoPersonagem | null,
  cenas: TelemetriaCenaBRV[],
): Promise<TelemetriaEpisodio> =>
  mudar(pasta, () => ({
    traits,
    cenas,
    taxaFallbackPro: proporcao(cenas, ({ usouFallbackPro }) => usouFallbackPro === true),
    taxaQcWarningFinal: proporcao(cenas, ({ qcWarningFinal }) => qcWarningFinal === true),
  }))

/** A scene without a picture says nothing of how often one has to be made again. */
function somarPorTraco(registros: TelemetriaEpisodio[]): EstatisticasAgregadas['retriesPorTrait'] {
  const somas = new Map<string, { cenas: number; retries: number }>()
  for (const { traits, cenas } of registros) {
    const vistas = cenas.filter(({ tentativasQC }) => tentativasQC > 0)
    const retries = vistas.reduce((soma, { tentativasQC }) => soma + tentativasQC - 1, 0)
    for (const [traco, valor] of Object.entries(traits ?? {})) {
      if (!valor) continue
      const soma = somas.get(`${traco}=${valor}`) ?? { cenas: 0, retries: 0 }
      somas.set(`${traco}=${valor}`, { cenas: soma.cenas + vistas.length, retries: soma.retries + retries })
    }
  }
  return Object.fromEntries(
    [...somas].map(([nome, { cenas, retries }]) => [
      nome,
      { traits: cenas, retriesMedios: cenas ? retries / cenas : 0 },
    ]),
  )
}

/** What all episodes together tell of the pictures' quality. */
export async function calcularEstatisticasAgregadas(): Promise<EstatisticasAgregadas> {
  const lidos = await Promise.all(
    (await pastasDosEpisodios()).map((pasta) => lerJsonSeguro<unknown>(path.join(pasta, ARQUIVO), null)),
  )
  const registros = lidos.filter(ehRegistro).map(lerTelemetria)
  const media = (taxa: 'taxaFallbackPro' | 'taxaQcWarningFinal') =>
    registros.reduce((soma, registro) => soma + registro[taxa], 0) / (registros.length || 1)
  return {
    totalEpisodios: registros.length,
    taxaFallbackProMedia: media('taxaFallbackPro'),
    taxaQcWarningMedia: media('taxaQcWarningFinal'),
    retriesPorTrait: somarPorTraco(registros),
  }
}
