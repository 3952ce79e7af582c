import { contarPalavras } from '@/comum/texto'
import { criarAcaso, criarBaralho } from './acaso'
import {
  CONSEQUENCIAS,
  FEITOS,
  MUNDOS,
  type Mundo,
  PESSOAS,
  PREDICADOS_CURTOS,
  SOBRE_O_TEMA,
  SUJEITOS_CURTOS,
} from './vocabulario'

/** A theme is named again only after this many words, or a review would call it repetitive. */
const PALAVRAS_ENTRE_MENCOES = 130

export const mundoDe = (tema: string): Mundo => MUNDOS.find(({ sinais }) => sinais.test(tema)) as Mundo

/** The theme after "de" or "em", joined as Portuguese joins them: "do abismo", "nas montanhas". */
function comPreposicao(preposicao: 'd' | 'n', tema: string): string {
  const limpo = tema.trim().replace(/[.!]+$/, '')
  if (limpo.endsWith('?') || contarPalavras(limpo) > 8) return `${preposicao}esse enigma`
  const [primeira = '', segunda = ''] = limpo.split(/\s+/)
  if (/^(o|a|os|as)$/i.test(primeira)) return preposicao + primeira.toLowerCase() + limpo.slice(primeira.length)
  const nomeComum = segunda !== '' && segunda[0] === segunda[0]?.toLowerCase()
  const nome = nomeComum ? limpo.charAt(0).toLowerCase() + limpo.slice(1) : limpo
  return `${preposicao === 'd' ? 'de' : 'em'} ${nome}`
}

export const comTema = (frase: string, tema: string): string =>
  frase.replace('{de}', comPreposicao('d', tema)).replace('{em}', comPreposicao('n', tema))

export const maiuscula = (texto: string): string => texto.charAt(0).toUpperCase() + texto.slice(1)

/** Writes flowing narration about a theme, any number of passages, each with exactly the words that it is asked for. */
export function criarNarrador(tema: string, semente = ''): (palavras: number) => string {
  const acaso = criarAcaso(tema + semente)
  const mundo = mundoDe(tema)
  const lugar = criarBaralho(mundo.lugares, acaso)
  const forca = criarBaralho(mundo.forcas, acaso)
  const pessoa = criarBaralho(PESSOAS, acaso)
  const feito = criarBaralho(FEITOS, acaso)
  const consequencia = criarBaralho(CONSEQUENCIAS, acaso)
  const sobreTema = criarBaralho(SOBRE_O_TEMA, acaso)
  const curtas = criarBaralho(
    SUJEITOS_CURTOS.flatMap((sujeito) => PREDICADOS_CURTOS.map((predicado) => `${sujeito} ${predicado}.`)),
    acaso,
  )
  let desdeMencao = PALAVRAS_ENTRE_MENCOES / 2

  const longa = () => {
    if (desdeMencao > PALAVRAS_ENTRE_MENCOES) return comTema(sobreTema(), tema)
    const sorte = acaso()
    if (sorte < 0.25) return `${maiuscula(forca()[0])}, e ${consequencia()[0]}.`
    if (sorte < 0.5) return `${maiuscula(pessoa()[0])} ${feito()[0]}.`
    return `${lugar()[0]}, ${pessoa()[0]} ${feito()[0]}.`
  }

  /** A sentence that leaves either nothing or room for another one. */
  const caber = (restam: number) => {
    const cabe = (frase: string) =>
      [0, 3, 4, 5].includes(restam - contarPalavras(frase)) || restam - contarPalavras(frase) > 5
    const preferida = acaso() < 0.7 ? longa() : curtas()
    if (cabe(preferida)) return preferida
    for (let i = 0; i < 300; i++) {
      const frase = curtas()
      if (cabe(frase)) return frase
    }
    return `${maiuscula('siga em frente agora'.split(' ').slice(0, restam).join(' '))}.`
  }

  return (palavras) => {
    const frases: string[] = []
    let restam = Math.max(1, Math.round(palavras))
    while (restam > 0) {
      const frase = caber(restam)
      const tamanho = contarPalavras(frase)
      frases.push(frase)
      restam -= tamanho
      desdeMencao = SOBRE_O_TEMA.some((molde) => comTema(molde, tema) === frase) ? 0 : desdeMencao + tamanho
    }
    return frases.join(' ')
  }
}
