import type { CategoriaSfx } from '@/comum/bibliotecas'
import { SFX_TIPOS, type TipoSfx } from '@/comum/edicao'
import type { MetricasAudioSfx } from './sfx-medicoes'

export interface ClassificacaoSfx {
  categoria: CategoriaSfx
  /** From 0 to 95: how far the category leads. */
  confianca: number
  /** From 0 to 100 each. */
  pontuacoes: Record<TipoSfx, number>
}

/** Below this lead no category is named. */
const CONFIANCA_MINIMA = 42

/** What the rules look at. Levels that could not be measured are taken for the mean of the whole. */
function descrever({ duracaoSeg: d, grave, proporcaoAtiva: ativa, ...niveis }: MetricasAudioSfx) {
  const media = niveis.meanDb ?? -20
  const pico = niveis.peakDb ?? media
  const inicio = niveis.energiaInicio ?? media
  const meio = niveis.energiaMeio ?? media
  const fim = niveis.energiaFim ?? media
  const ataque = (niveis.ataqueDb ?? media) - media
  return {
    d,
    media,
    pico,
    ativa,
    ataque,
    /** Compares with nothing when it is not known. */
    grave: grave ?? Number.NaN,
    /** How much louder it ends than it begins. */
    subida: fim - inicio,
    /** How much its middle stands out. */
    barriga: meio - (inicio + fim) / 2,
    transiente: ataque > -4 || pico - media > 12,
  }
}

type Regra = [pontos: number, vale: (som: ReturnType<typeof descrever>) => boolean]

const REGRAS: Record<TipoSfx, Regra[]> = {
  teclado: [
    [40, ({ d }) => d < 0.35],
    [15, ({ d }) => d >= 0.35 && d < 0.6],
    [25, ({ transiente }) => transiente],
    [15, ({ grave }) => grave < -10],
    [10, ({ ativa }) => ativa < 0.6],
  ],
  whoosh: [
    [20, ({ d }) => d >= 0.3 && d <= 2.5],
    [30, ({ barriga }) => barriga > 4],
    [15, ({ grave }) => grave < -8],
    [15, ({ subida }) => Math.abs(subida) < 8],
  ],
  impacto: [
    [25, ({ d }) => d >= 0.15 && d <= 1.5],
    [20, ({ transiente }) => transiente],
    [25, ({ subida }) => subida < -6],
    [20, ({ grave }) => grave > -8],
    [10, ({ pico }) => pico > -6],
  ],
  riser: [
    [20, ({ d }) => d >= 1 && d <= 6],
    [40, ({ subida }) => subida > 6],
    [20, ({ ataque }) => ataque < -6],
    [10, ({ ativa }) => ativa > 0.7],
  ],
  ambiente: [
    [30, ({ d }) => d >= 3],
    [30, ({ ativa }) => ativa > 0.85],
    [20, ({ subida }) => Math.abs(subida) < 4],
    [10, ({ media }) => media < -18],
  ],
  transicao: [
    [20, ({ d }) => d >= 0.8 && d <= 3.5],
    [25, ({ subida }) => subida > -12 && subida < -2],
    [20, ({ barriga }) => barriga > 1 && barriga <= 6],
    [15, ({ grave }) => grave > -12 && grave < -4],
  ],
  glitch: [
    [20, ({ d }) => d < 1.2],
    [30, ({ ativa }) => ativa > 0.25 && ativa < 0.75],
    [20, ({ subida }) => Math.abs(subida) < 5],
    [15, ({ ataque }) => Math.abs(ataque) < 4],
  ],
}

/** What an effect sounds like, judged by its measurements alone. Of two kinds that fit alike, the earlier one leads. */
export function classificarPorMetricas(metricas: MetricasAudioSfx): ClassificacaoSfx {
  const som = descrever(metricas)
  const pontos = SFX_TIPOS.map((tipo) => {
    const soma = REGRAS[tipo].reduce((total, [valor, vale]) => total + (vale(som) ? valor : 0), 0)
    return { tipo, soma: Math.min(soma, 100) }
  })
  const [melhor, segundo] = pontos.toSorted((a, b) => b.soma - a.soma) as [(typeof pontos)[0], (typeof pontos)[0]]
  const confianca = Math.min(95, Math.max(0, Math.round(melhor.soma - segundo.soma / 2)))
  return {
    categoria: confianca >= CONFIANCA_MINIMA ? melhor.tipo : 'desconhecido',
    confianca,
    pontuacoes: Object.fromEntries(pontos.map(({ tipo, soma }) => [tipo, soma])) as Record<TipoSfx, number>,
  }
}
