import { criarRuido, ecoar, envelope, nivelar, type Som, silencio, somar, sopro } from './sintese'

const VOLTA = 2 * Math.PI

/** Air that passes from one ear to the other; its pitch rises and falls with its strength. */
function passagem(segundos: number, auge: number, pitch: [baixo: number, alto: number]): Som {
  const som = silencio(segundos)
  const forca = (t: number) => envelope(t, segundos, auge, segundos - auge) ** 1.6
  for (const lado of [0, 1] as const) {
    const ar = sopro(11 + lado, (t) => pitch[0] + (pitch[1] - pitch[0]) * forca(t), 0.5)
    somar(som, 0, segundos, (t, ouvido) => {
      if (ouvido !== lado) return 0
      const perto = lado ? t / segundos : 1 - t / segundos
      return ar(t) * forca(t) * (0.45 + 0.55 * perto)
    })
  }
  return som
}

/** A deep drum: its pitch falls while it fades, and a short thud begins it. */
function pancada(segundos: number, pitch: [inicio: number, fim: number], queda: number): Som {
  const som = silencio(segundos)
  const [inicio, fim] = pitch
  const baque = sopro(5, () => 900)
  // The phase of a pitch that falls from one to the other within a moment.
  const fase = (t: number) => VOLTA * (fim * t + ((inicio - fim) * (1 - Math.exp(-14 * t))) / 14)
  somar(som, 0, segundos, (t) => Math.tanh(1.6 * Math.sin(fase(t))) * Math.exp(-queda * t))
  somar(som, 0, 0.12, (t) => 0.7 * baque(t) * Math.exp(-45 * t))
  ecoar(som, 0.5)
  const fecho = (t: number) => envelope(t, segundos, 0.001, segundos * 0.4)
  return som.map((canal) => canal.map((amostra, i) => amostra * fecho((i / canal.length) * segundos))) as Som
}

/** A key that goes down and comes up again. The broad ones sound deeper. */
function tecla(som: Som, quando: number, larga: boolean, semente: number): void {
  const acaso = criarRuido(semente)
  const corpo = (larga ? 190 : 420) * (1 + 0.12 * acaso())
  for (const [atraso, forca] of [[0, 1] as const, [0.065 + 0.01 * acaso(), 0.35] as const]) {
    const clique = sopro(semente + forca, () => (larga ? 1500 : 3200), 0.9)
    somar(som, quando + atraso, 0.06, (t) => {
      const madeira = (larga ? 0.9 : 0.3) * Math.sin(VOLTA * corpo * t) * Math.exp(-70 * t)
      return forca * (clique(t) * Math.exp(-190 * t) + madeira) * Math.min(1, t / 0.0006)
    })
  }
}

/** Someone who types some words. */
function digitacao(): Som {
  const som = silencio(6)
  const acaso = criarRuido(21)
  let letras = 0
  for (let quando = 0.05; quando < 5.8; quando += 0.17 + 0.05 * acaso()) {
    tecla(som, quando, letras % 6 === 5, 30 + letras)
    letras++
  }
  ecoar(som, 0.12, { tamanho: 0.5 })
  return som
}

function subida(): Som {
  const segundos = 3
  const som = silencio(segundos)
  const forca = (t: number) => (t / segundos) ** 1.7 * envelope(t, segundos, 0.4, 0.05)
  for (const lado of [0, 1] as const) {
    const ar = sopro(41 + lado, (t) => 300 * 14 ** (t / segundos), 0.35)
    somar(som, 0, segundos, (t, ouvido) => (ouvido === lado ? ar(t) * forca(t) : 0))
  }
  // Its pitch doubles each second and a half.
  const fase = (t: number) => (VOLTA * 110 * 1.5 * (2 ** (t / 1.5) - 1)) / Math.LN2
  for (const [harmonico, parte] of [[1, 0.2] as const, [1.503, 0.12] as const, [2.01, 0.08] as const]) {
    somar(som, 0, segundos, (t) => parte * Math.sin(harmonico * fase(t)) * forca(t))
  }
  return som
}

/** Wind in a wide room, which can be repeated. */
function ambiente(): Som {
  const segundos = 12
  const som = silencio(segundos)
  for (const lado of [0, 1] as const) {
    for (const parte of [0, 1, 2, 3]) {
      const vento = sopro(60 + 2 * parte + lado, (t) => 240 + 130 * Math.sin((VOLTA * t) / 6 + parte), 0.6)
      const forca = (t: number) => Math.sqrt(envelope(t, 6, 3, 3))
      somar(som, parte * 3, 6, (t, ouvido) => (ouvido === lado ? vento(t) * forca(t) : 0))
    }
  }
  ecoar(som, 0.6, { repete: true })
  return som
}

/** A soft sweep that lands on a low note. */
function transicao(): Som {
  const segundos = 2
  const som = passagem(segundos, 0.8, [250, 1500])
  for (const [pitch, parte] of [[110, 0.08] as const, [220, 0.12] as const, [329.6, 0.07] as const]) {
    somar(som, 0, segundos, (t) => parte * Math.sin(VOLTA * pitch * t) * envelope(t, segundos, 0.45, 0.7))
  }
  return som
}

/** Torn pieces of a signal, with holes between them. */
function falha(): Som {
  const som = silencio(1.08)
  const acaso = criarRuido(77)
  for (const inicio of [0, 0.3, 0.62, 0.96]) {
    let valor = 0
    let resto = 0
    const pitch = 500 + 380 * acaso()
    somar(som, inicio, 0.11, (t) => {
      if (resto-- <= 0) {
        valor = acaso()
        resto = 12 + 10 * acaso()
      }
      const quadrada = Math.sin(VOLTA * pitch * t) > 0 ? 0.5 : -0.5
      return (0.5 * valor + quadrada) * envelope(t, 0.11, 0.002, 0.004)
    })
  }
  return som
}

/** One effect of each kind, quiet enough to lie beside a voice. */
const EFEITOS: Record<string, [picoDb: number, fazer: () => Som]> = {
  ambience: [-18, ambiente],
  boom: [-6, () => pancada(2.4, [110, 38], 1.7)],
  glitch: [-16, falha],
  impact: [-9, () => pancada(1.3, [170, 52], 4)],
  riser: [-12, subida],
  transition: [-14, transicao],
  typing: [-12, digitacao],
  whoosh: [-14, () => passagem(0.9, 0.42, [350, 2600])],
}

export const efeitos = Object.entries(EFEITOS).map(([nome, [picoDb, fazer]]) => ({
  arquivo: `sfx/${nome}`,
  fazer: () => nivelar(fazer(), picoDb),
}))
