import type { Cena, Episodio, Tomada } from './episodio'
import { comoNumero, comoRegistro, comoTexto, ehRegistro } from './registro'

const textoOuNada = (valor: unknown): boolean => valor === undefined || typeof valor === 'string'

const ehTomada = (tomada: unknown): tomada is Tomada =>
  ehRegistro(tomada) && textoOuNada(tomada.prompt) && textoOuNada(tomada.descricao)

function tomadaLegivel(tomada: unknown): Tomada {
  if (ehTomada(tomada)) return tomada
  const { prompt, descricao, ...resto } = comoRegistro(tomada)
  return { ...resto, prompt: comoTexto(prompt), descricao: comoTexto(descricao) }
}

const ehCena = (cena: unknown): cena is Cena =>
  ehRegistro(cena) &&
  typeof cena.numero === 'number' &&
  typeof cena.narracao === 'string' &&
  Array.isArray(cena.tomadas) &&
  cena.tomadas.every(ehTomada)

/** Pictures are known by the places of their scene and shot, so nothing moves up into the place of what can't be read. */
function cenaLegivel(cena: unknown, indice: number): Cena {
  if (ehCena(cena)) return cena
  const { numero, narracao, tomadas, inicioSeg, fimSeg, ...resto } = comoRegistro(cena)
  return {
    ...resto,
    numero: comoNumero(numero) ?? indice + 1,
    narracao: comoTexto(narracao),
    tomadas: Array.isArray(tomadas) ? tomadas.map(tomadaLegivel) : [],
    inicioSeg: comoNumero(inicioSeg) ?? 0,
    fimSeg: comoNumero(fimSeg) ?? 0,
  }
}

/** A stored episode as the program relies on it: an odd record among its scenes costs that scene, not the project. */
export function episodioLegivel(episodio: unknown): Episodio | null {
  if (!ehRegistro(episodio)) return null
  const cenas = Array.isArray(episodio.cenas) ? episodio.cenas.map(cenaLegivel) : []
  return { ...(episodio as unknown as Episodio), cenas }
}
