import { FPS } from '@/comum/constantes'

/**
 * How many frames each scene has. They are counted on the clock of the whole episode: hundreds of scenes, each rounded
 * by itself, would drift off the voice.
 */
export function quadrosDasCenas(cenas: readonly { duracao: number }[]): number[] {
  let relogio = 0
  return cenas.map(({ duracao }) => {
    const inicio = Math.round(relogio * FPS)
    relogio += duracao
    return Math.round(relogio * FPS) - inicio
  })
}
