import { type EstiloKenBurns, gerarClipe } from '@/lib/animacao/ken-burns'
import { gerarClipeVeo } from '@/lib/animacao/veo'

export type MotorDoClipe = 'kenburns' | 'veo'

interface ClipeDaCena {
  imagem: string
  saida: string
  /** Read by engines that invent the motion themselves. */
  prompt: string
  movimento: number
  segundos: number
  estilo: EstiloKenBurns
}

/** The opening minute moves more strongly in every third picture; after it all is gentle. */
export const escolherNivelKenBurns = (inicioSeg: number, indice: number): EstiloKenBurns =>
  inicioSeg < 60 && indice % 3 === 0 ? 'cinematografico' : 'suave'

export function animarClipeCena(motor: MotorDoClipe, clipe: ClipeDaCena): Promise<void> {
  const { imagem, saida, prompt, movimento, segundos, estilo } = clipe
  if (motor === 'veo') return gerarClipeVeo(imagem, saida, prompt, segundos)
  return gerarClipe(imagem, saida, movimento, segundos, false, estilo)
}
