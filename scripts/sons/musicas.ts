import { MUSICAS, type Musica } from './partituras'
import { altura, criarRuido, ecoar, envelope, nivelar, type Som, silencio, somar, sopro } from './sintese'

const VOLTA = 2 * Math.PI

/** A note as many strings play it: each side hears two that are slightly out of tune. */
function cordas(nota: number, segundos: number, acaso: () => number) {
  const vozes = [0, 1].map(() => [-1, 1].map((sinal) => altura(nota + sinal * (0.05 + 0.02 * acaso()))))
  const fase = acaso() * Math.PI
  return (t: number, lado: 0 | 1) => {
    const brilho = 0.75 + 0.25 * Math.sin(VOLTA * 0.11 * t + fase)
    let soma = 0
    for (const pitch of vozes[lado] ?? []) {
      const volta = VOLTA * pitch * t + fase
      soma += Math.sin(volta) + brilho * (0.35 * Math.sin(2 * volta) + 0.14 * Math.sin(3 * volta))
      soma += brilho ** 2 * (0.07 * Math.sin(4 * volta) + 0.03 * Math.sin(5 * volta))
    }
    return soma * envelope(t, segundos, 1.8, 2.4)
  }
}

/** A soft hammer on a string: the higher its overtones, the sooner they are gone. */
function toque(nota: number, segundos: number, panorama: number) {
  const pitch = altura(nota)
  const forcas = [1, 0.4, 0.18, 0.1, 0.05].filter((_, i) => pitch * (i + 1) < 9000)
  return (t: number, lado: 0 | 1) => {
    const soma = forcas.reduce((total, forca, i) => {
      const harmonico = (i + 1) * (1 + 0.0004 * i * i)
      return total + forca * Math.exp(-t * (1.1 + 0.9 * i)) * Math.sin(VOLTA * pitch * harmonico * t)
    }, 0)
    return soma * envelope(t, segundos, 0.008, 0.4) * (1 + (lado ? panorama : -panorama))
  }
}

const baixo = (nota: number, segundos: number, subida: number, queda: number) => {
  const pitch = altura(nota < 36 ? nota + 12 : nota)
  return (t: number) =>
    (Math.sin(VOLTA * pitch * t) + 0.25 * Math.sin(2 * VOLTA * pitch * t)) *
    envelope(t, segundos, subida, segundos / 3) *
    Math.exp(-t * queda)
}

function tocar(musica: Musica, semente: number): Som {
  const { andamento, acordes, toques, forcaDosToques, oitava, pulsa, ondas } = musica
  const colcheia = 30 / andamento
  const doAcorde = colcheia * 16
  const som = silencio(doAcorde * acordes.length)
  const acaso = criarRuido(semente)
  for (const [i, [grave, ...notas]] of acordes.entries()) {
    const inicio = i * doAcorde
    for (const nota of notas) {
      const corda = cordas(nota, doAcorde + 2, acaso)
      somar(som, inicio, doAcorde + 2, (t, lado) => 0.05 * corda(t, lado))
    }
    const batidas = pulsa ? 16 : 1
    for (let batida = 0; batida < batidas; batida++) {
      const segundos = pulsa ? 0.5 : doAcorde + 0.6
      const onda = baixo(grave, segundos, pulsa ? 0.012 : 0.5, pulsa ? 5 : 0)
      const forca = pulsa ? (batida % 4 ? 0.16 : 0.3) : 0.14
      somar(som, inicio + batida * colcheia, segundos, (t) => forca * onda(t))
    }
    for (const [quando, qual] of [...toques].entries()) {
      const nota = notas[Number(qual)]
      if (nota === undefined) continue
      // Nobody strikes twice alike, nor exactly in time.
      const forca = 0.2 * forcaDosToques * (quando % 4 ? 0.75 : 1) * (1 + 0.15 * acaso())
      const onda = toque(nota + 12 * oitava, 3.5, 0.35 * acaso())
      somar(som, inicio + quando * colcheia + 0.006 * (1 + acaso()), 3.5, (t, lado) => forca * onda(t, lado))
    }
    if (!ondas) continue
    for (const lado of [0, 1] as const) {
      const agua = sopro(semente + 2 * i + lado, (t) => 260 + 420 * envelope(t, doAcorde, doAcorde / 2, doAcorde / 2))
      const mar = (t: number) => 0.22 * agua(t) * envelope(t, doAcorde + 2, doAcorde / 2, doAcorde / 2)
      somar(som, inicio + lado * 0.7, doAcorde + 2, (t, ouvido) => (ouvido === lado ? mar(t) : 0))
    }
  }
  ecoar(som, 0.45, { repete: true })
  return nivelar(som, -3)
}

/** Background music that can be repeated without a seam. */
export const musicas = MUSICAS.map((musica, i) => ({
  arquivo: `music/${musica.arquivo}`,
  fazer: () => tocar(musica, 100 * (i + 1)),
}))
