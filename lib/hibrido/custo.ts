import { type ClipeAgnes, parametrosAgnesVideoPorDuracao, pedeQuadros } from '@/comum/clipes-agnes'
import { duracaoDaCena } from '@/comum/hibrido'
import { clipesEsperados, type EpisodioComClipes } from '@/lib/animacao/clipes-locais'

const somar = (valores: number[]) => valores.reduce((soma, valor) => soma + valor, 0)

/** How long the clips of each scene are to last: one for each of its shots. */
export function clipesDasCenas(episodio: EpisodioComClipes): number[][] {
  const { cenas } = episodio
  const porCena = new Map(cenas.map(({ numero }) => [numero, [] as number[]]))
  const duracoes = new Map(cenas.map((cena) => [cena.numero, duracaoDaCena(cena)]))
  for (const { numeroCena, duracaoSeg } of clipesEsperados(episodio, duracoes))
    porCena.get(numeroCena)?.push(duracaoSeg)
  return cenas.map((cena) => {
    const { tomadas } = cena
    const medidas = episodio.segPorImagem || tomadas.some(({ durationSec }) => durationSec)
    if (tomadas.length && medidas) return porCena.get(cena.numero) ?? []
    const quantas = Math.max(1, tomadas.length) // nothing tells how long each is: they share their scene
    return Array<number>(quantas).fill(duracaoDaCena(cena) / quantas)
  })
}

/** What Agnes makes for these clips, all together. */
export function filmarClipes(clipes: number[], modelo: string): ClipeAgnes {
  const feitos = clipes.map((segundos) => parametrosAgnesVideoPorDuracao(segundos, modelo))
  return {
    duracaoTecnicaSeg: somar(feitos.map(({ duracaoTecnicaSeg }) => duracaoTecnicaSeg)),
    duracaoSolicitadaSeg: somar(feitos.map(({ duracaoSolicitadaSeg }) => duracaoSolicitadaSeg)),
    ...(pedeQuadros(modelo) && {
      numFrames: somar(feitos.map(({ numFrames = 0 }) => numFrames)),
      frameRate: feitos[0]?.frameRate,
    }),
  }
}

/**
 * What each scene takes of the day before anybody plans more closely: its length, or the whole seconds that the model
 * makes of it.
 */
export function custosDasCenas(episodio: EpisodioComClipes, modelo: string): number[] {
  if (pedeQuadros(modelo)) return episodio.cenas.map(duracaoDaCena)
  return clipesDasCenas(episodio).map((clipes) =>
    clipes.every((segundos) => segundos > 0) ? filmarClipes(clipes, modelo).duracaoTecnicaSeg : 0,
  )
}
