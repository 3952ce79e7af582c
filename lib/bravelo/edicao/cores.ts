import { DE_RGB, PARA_RGB } from '@/lib/ffmpeg/filtros'
import type { Ambiente } from './ambientes'

type Rgb = [r: number, g: number, b: number]

interface Grade {
  contraste: number
  saturacao: number
  sombras: Rgb
  meios: Rgb
}

const grade = (contraste: number, saturacao: number, sombras: Rgb, meios: Rgb): Grade => ({
  ...{ contraste, saturacao, sombras, meios },
})

/** The colours that each environment lends to a film. */
const GRADE_POR_AMBIENTE: Record<Exclude<Ambiente, 'generico'>, Grade> = {
  deserto: grade(1.05, 1.08, [0.02, 0.01, -0.02], [0.04, 0.02, -0.03]),
  floresta: grade(1.04, 1.06, [-0.01, 0.02, -0.01], [-0.01, 0.03, 0]),
  agua: grade(1.06, 1.02, [-0.02, 0, 0.04], [-0.02, 0.01, 0.05]),
  caverna: grade(1.08, 0.94, [-0.01, -0.01, 0.01], [-0.01, -0.01, 0.01]),
  gelo: grade(1.03, 0.92, [-0.02, 0, 0.05], [-0.01, 0.01, 0.06]),
  cidade: grade(1.04, 0.98, [0, 0, 0.02], [0.01, 0, 0.02]),
  espaco: grade(1.1, 0.95, [0.01, -0.01, 0.06], [0, -0.01, 0.04]),
  laboratorio: grade(1.02, 0.96, [0, 0.01, 0.02], [0, 0.01, 0.02]),
  historiaAntiga: grade(1.05, 0.9, [0.03, 0.01, -0.02], [0.04, 0.02, -0.02]),
  tempestade: grade(1.09, 0.9, [-0.01, -0.01, 0.02], [-0.01, -0.01, 0.01]),
  vulcao: grade(1.08, 1.05, [0.05, 0, -0.03], [0.06, 0.01, -0.03]),
}

function passosDaGrade(ambiente: Ambiente): [luz: string, cores: string] | null {
  if (ambiente === 'generico') return null
  const { contraste, saturacao, sombras, meios } = GRADE_POR_AMBIENTE[ambiente]
  const [rs, gs, bs] = sombras
  const [rm, gm, bm] = meios
  return [
    `eq=contrast=${contraste}:saturation=${saturacao}`,
    `colorbalance=rs=${rs}:gs=${gs}:bs=${bs}:rm=${rm}:gm=${gm}:bm=${bm}`,
  ]
}

/** How an environment's colours are told; empty where it has none of its own. */
export const filtroColorGrading = (ambiente: Ambiente): string => passosDaGrade(ambiente)?.join() ?? ''

/** The same for a picture in the film's format, which goes through RGB for its colours and comes back as it was tagged. */
export function filtroDasCores(ambiente: Ambiente): string {
  const passos = passosDaGrade(ambiente)
  return passos ? [passos[0], PARA_RGB, passos[1], DE_RGB].join() : ''
}
