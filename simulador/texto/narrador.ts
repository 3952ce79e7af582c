import { picturesIn } from '@/comum/glossary/pictures-in'
import { contarPalavras, semAcentos } from '@/comum/texto'
import { criarAcaso, criarBaralho } from './acaso'
import { MUNDOS, type Mundo } from './mundos'
import {
  CONSEQUENCIAS,
  FEITOS,
  FORCAS,
  LUGARES,
  MEDIDAS,
  PESSOAS,
  PREDICADOS_CURTOS,
  SOBRE_O_TEMA,
  SUJEITOS_CURTOS,
} from './vocabulario'

/** A theme is named again only after this many words, or a review would call it repetitive. */
const PALAVRAS_ENTRE_MENCOES = 130

/** The world that the first telling text speaks of most. */
export function mundoDe(...textos: string[]): Mundo {
  for (const texto of textos.map(semAcentos)) {
    const [melhor] = MUNDOS.map((mundo) => ({ mundo, sinais: texto.match(mundo.sinais)?.length ?? 0 })).sort(
      (a, b) => b.sinais - a.sinais,
    )
    if (melhor?.sinais) return melhor.mundo
  }
  const outro = MUNDOS.at(-1) as Mundo
  const [ambiente = outro.ambiente] = textos.flatMap(picturesIn)
  return { ...outro, ambiente }
}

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

/** "desenhou e correu" as the one who did it says it: "desenhei e corri". */
const naPrimeiraPessoa = (feito: string): string =>
  feito
    .replace('refez', 'refiz')
    .replace(/c(?=ou\b)/g, 'qu')
    .replace(/g(?=ou\b)/g, 'gu')
    .replace(/ou\b/g, 'ei')
    .replace(/(?:eu|iu)\b/g, 'i')

/**
 * Writes flowing narration about a theme: any number of passages, each with exactly the words that it is asked for.
 * Without a `pessoa` many people act in it.
 */
export function criarNarrador(tema: string, semente = '', pessoa?: 'eu'): (palavras: number) => string {
  const acaso = criarAcaso(tema + semente)
  const mundo = mundoDe(tema)
  const baralho = <T>(...listas: (readonly T[])[]) => criarBaralho(listas.flat(), acaso)
  const lugar = baralho(mundo.lugares, LUGARES)
  const forca = baralho(mundo.forcas, FORCAS)
  const alguem = baralho(PESSOAS)
  const feito = baralho(FEITOS)
  const acao = () => (pessoa ? `eu ${naPrimeiraPessoa(feito()[0])}` : `${alguem()[0]} ${feito()[0]}`)
  const consequencia = baralho(CONSEQUENCIAS)
  const medida = baralho(MEDIDAS)
  const sobreTema = baralho(SOBRE_O_TEMA)
  const curta = baralho(SUJEITOS_CURTOS.flatMap((quem) => PREDICADOS_CURTOS.map((fez) => `${quem} ${fez}.`)))

  const FORMAS = [
    () => `${lugar()[0]}, ${acao()}.`,
    () => `${lugar()[0]}, ${forca()[0]}.`,
    () => `${maiuscula(acao())}.`,
    () => `${maiuscula(acao())}, porque ${forca()[0]}.`,
    () => `${maiuscula(forca()[0])}, e ${consequencia()[0]}.`,
    () => `Se ${forca()[0]}, ${consequencia()[0]}.`,
    () => `${medida()[0].replace('#', `${11 + Math.floor(acaso() * 88)}`)}.`,
    () => `${lugar()[0]}, ${acao()}, e ${consequencia()[0]}.`,
    curta,
    curta,
  ]
  const forma = baralho(FORMAS)
  let desdeMencao = PALAVRAS_ENTRE_MENCOES / 2

  /** A sentence that leaves nothing, or room for another one. */
  const frasePara = (restam: number) => {
    const cabe = (frase: string) => {
      const sobra = restam - contarPalavras(frase)
      return sobra === 0 || sobra > 2
    }
    if (desdeMencao > PALAVRAS_ENTRE_MENCOES) {
      const frase = comTema(sobreTema(), tema)
      if (cabe(frase)) {
        desdeMencao = 0
        return frase
      }
    }
    // The end of a passage is easier to hit with short sentences.
    for (let tentativa = 0; tentativa < 400; tentativa++) {
      const frase = tentativa < 12 ? forma()() : curta()
      if (cabe(frase)) return frase
    }
    return `${'Tudo muda'.split(' ').slice(0, restam).join(' ')}.`
  }

  return (palavras) => {
    const frases: string[] = []
    for (let restam = Math.max(1, Math.round(palavras)); restam > 0; ) {
      const frase = frasePara(restam)
      frases.push(frase)
      restam -= contarPalavras(frase)
      desdeMencao += contarPalavras(frase)
    }
    return frases.join(' ')
  }
}
