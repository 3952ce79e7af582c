import { criarAcaso } from './acaso'
import { mundoDe } from './narrador'
import { CONSEQUENCIAS, FEITOS, MUNDOS, type Par, PESSOAS } from './vocabulario'

const QUADROS = [
  'Wide establishing shot',
  'Extreme close-up',
  'Aerial view',
  'Low-angle shot',
  'Macro detail',
  'Slow tracking shot',
  'Top-down view',
  'Backlit silhouette shot',
]

const ACABAMENTO =
  'ultra-realistic documentary photography, cinematic lighting, depth of field, 16:9, no text, no watermark'

const PARES: Par[] = [
  ...MUNDOS.flatMap(({ lugares, forcas }) => [...lugares, ...forcas]),
  ...PESSOAS,
  ...FEITOS,
  ...CONSEQUENCIAS,
]

/** What a camera can show of a narration, in the order in which it is told. */
export function visiveis(narracao: string): string[] {
  const texto = narracao.toLowerCase()
  return PARES.map(([pt, en]) => ({ en, lugar: texto.indexOf(pt.toLowerCase()) }))
    .filter(({ lugar }) => lugar >= 0)
    .sort((a, b) => a.lugar - b.lugar)
    .map(({ en }) => en)
}

/** English image prompts for a passage, each with another subject or framing. */
export function promptsDeImagem(narracao: string, tema: string, quantos: number): string[] {
  const mundo = mundoDe(tema)
  const acaso = criarAcaso(narracao + tema)
  const assuntos = visiveis(narracao)
  const inicio = Math.floor(acaso() * QUADROS.length)
  return Array.from({ length: quantos }, (_, i) => {
    const reserva = mundo.lugares[Math.floor(acaso() * mundo.lugares.length)]?.[1]
    const assunto = assuntos[i % Math.max(1, assuntos.length)] ?? reserva
    return `${QUADROS[(inicio + i) % QUADROS.length]} of ${assunto}, ${mundo.ambiente}, ${ACABAMENTO}`
  })
}
