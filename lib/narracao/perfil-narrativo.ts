import type { ConfigNarracaoProjeto } from '@/comum/config-narracao'
import { naFaixa, numerosNaFaixa } from '@/comum/numeros'
import { type DirecaoEmocional, direcaoEmocional } from '@/comum/rotulos-voz'
import type { PlanoEmocional } from './plano-emocional'
import { PROSODIA } from './plano-emocional-regras'

interface Fatores {
  intensidade: number
  velocidade: number
  pitch: number
  volume: number
  pausa: number
  proibirVelocidadePositiva?: true
}

/** How much of the emotional plan each profile leaves; "automatica" leaves it as it is. */
const FATORES_PERFIL_NARRATIVO: Partial<Record<DirecaoEmocional, Fatores>> = {
  documentario: { intensidade: 0.9, velocidade: 0.8, pitch: 0.8, volume: 0.8, pausa: 1 },
  bravelo: { intensidade: 1.15, velocidade: 1.1, pitch: 1.1, volume: 1.05, pausa: 0.9 },
  'historia-para-dormir': {
    intensidade: 0.6,
    velocidade: 0.5,
    pitch: 0.5,
    volume: 0.4,
    pausa: 1.3,
    proibirVelocidadePositiva: true,
  },
  neutro: { intensidade: 0.5, velocidade: 0.35, pitch: 0.35, volume: 0.35, pausa: 0.95 },
}

export function aplicarPerfilNarrativo(plano: PlanoEmocional, perfil: string | null): PlanoEmocional {
  const fatores = FATORES_PERFIL_NARRATIVO[direcaoEmocional(perfil)]
  if (!fatores) return plano
  const { intensidade, velocidade, pitch, volume, pausa, proibirVelocidadePositiva } = fatores
  const blocos = plano.blocos.map((bloco) => {
    const rapidez = bloco.velocidadeRelativa * velocidade
    const prosodia = {
      velocidadeRelativa: proibirVelocidadePositiva ? Math.min(rapidez, 0) : rapidez,
      pitchRelativo: bloco.pitchRelativo * pitch,
      volumeRelativo: bloco.volumeRelativo * volume,
      intensidade: bloco.intensidade * intensidade,
      pausaAnteriorMs: Math.round(bloco.pausaAnteriorMs * pausa),
      pausaPosteriorMs: Math.round(bloco.pausaPosteriorMs * pausa),
    }
    const semPausaAntes = bloco.pausaAnteriorMs === 0 && { pausaAnteriorMs: 0 }
    return { ...bloco, ...numerosNaFaixa(prosodia, PROSODIA), ...semPausaAntes }
  })
  return { ...plano, blocos }
}

/** The pace and pitch that the user has given the voice, on top of what each block has. */
export function aplicarAjustesDaVoz(plano: PlanoEmocional, { rate, pitch }: { rate: number; pitch: number }) {
  const blocos = plano.blocos.map((bloco) => ({
    ...bloco,
    velocidadeRelativa: naFaixa(bloco.velocidadeRelativa + rate, PROSODIA.velocidadeRelativa),
    pitchRelativo: naFaixa(bloco.pitchRelativo + pitch, PROSODIA.pitchRelativo),
  }))
  return { ...plano, blocos }
}

/** The same text without any direction: the voice speaks as it does by itself. */
export const semDirecao = (plano: PlanoEmocional): PlanoEmocional => ({
  ...plano,
  blocos: plano.blocos.map((bloco, i) => ({
    ...bloco,
    ...numerosNaFaixa({}, PROSODIA),
    ...(i === 0 && { pausaAnteriorMs: 0 }),
    palavrasEnfase: [],
  })),
})

/** The plan as the project's settings change it for this voice; its speed, pitch and style were tuned for one alone. */
export function comAjustesDoProjeto(plano: PlanoEmocional, config: ConfigNarracaoProjeto, voz: string): PlanoEmocional {
  const perfil = direcaoEmocional(config.narrationProfile)
  const semEmocao = config.emotionalDirectionEnabled === false
  const propria = !config.useChannelDefault && config.selectedVoiceId === voz
  const { rate, pitch, style } = propria ? config : { rate: 0, pitch: 0, style: null }
  const maneira = [semEmocao ? 'sem-direcao' : perfil, rate ?? 0, pitch ?? 0, style ?? ''].join('|')
  if (maneira === 'automatica|0|0|') return plano
  const dirigido = semEmocao ? semDirecao(plano) : aplicarPerfilNarrativo(plano, perfil)
  return {
    ...aplicarAjustesDaVoz(dirigido, { rate: rate ?? 0, pitch: pitch ?? 0 }),
    maneira,
    ...(style && { estilo: style }),
  }
}
