/** How often the picture changes: by the scenes, or at a fixed pace. */
export const RITMOS = [
  { id: 'auto', rotulo: 'Automático inteligente', segundos: null },
  { id: '3s', rotulo: '1 imagem a cada 3 segundos', segundos: 3 },
  { id: '5s', rotulo: '1 imagem a cada 5 segundos', segundos: 5 },
  { id: '8s', rotulo: '1 imagem a cada 8 segundos', segundos: 8 },
] as const

export type Ritmo = (typeof RITMOS)[number]['id']

/** The automatic pace before any scene is planned. */
const RITMO_AUTOMATICO_SEG = 3

/** How many images a video of this length needs at a pace. The automatic one follows the planned scenes, if there are any. */
export function calcularQuantidadeImagens(duracaoSeg: number, ritmo: Ritmo, cenasPlanejadas?: number): number {
  if (!Number.isFinite(duracaoSeg) || duracaoSeg < 0) throw new Error('Duração inválida.')
  const segundos = RITMOS.find(({ id }) => id === ritmo)?.segundos
  if (segundos) return Math.ceil(duracaoSeg / segundos)
  return Math.max(0, Math.ceil(cenasPlanejadas ?? duracaoSeg / RITMO_AUTOMATICO_SEG))
}
