import { namesPlace } from '@/comum/glossary/look-up'
import { picturesIn } from '@/comum/glossary/pictures-in'
import { sizeOf } from '@/comum/glossary/sizes'
import { dividirFrases } from '@/comum/texto'
import { criarAcaso, criarBaralho } from './acaso'
import { MUNDOS, type Mundo, type Par } from './mundos'
import { CONSEQUENCIAS, FEITOS, FORCAS, LUGARES, MEDIDAS, PESSOAS } from './vocabulario'

const PARES: Par[] = [
  ...MUNDOS.flatMap(({ lugares, forcas }) => [...lugares, ...forcas]),
  ...[LUGARES, FORCAS, PESSOAS, FEITOS, CONSEQUENCIAS, MEDIDAS].flat(),
]
const TRECHOS = PARES.map(([pt, en]): Par => [(pt.split('#')[1] ?? pt).trim().toLowerCase(), en])

const QUADROS = [
  'Wide establishing shot',
  'Extreme close-up',
  'Aerial view',
  'Low-angle shot',
  'Macro detail',
  'Lateral tracking shot',
  'Medium shot',
  'Asymmetric framing',
]
const DE_PERTO = /close-up|Macro/
const DE_LONGE = /Wide|Aerial/
const LUZES = [
  'low side light draws long soft shadows',
  'a single warm lamp leaves the corners in darkness',
  'pale overcast light keeps every edge readable',
  'golden backlight outlines the main shape',
  'cold blue dusk surrounds a small warm reflection',
  'hard noon light burns away every soft color',
  'thin beams fall through drifting haze',
]
const RELACOES = [
  'a dark foreground edge frames the subject while the distance fades into haze',
  'smaller objects beside it make its true size obvious at first sight',
  'the ground leads the eye in one curve from the lens to the subject',
  'behind it the surroundings repeat its shape on a much larger scale',
  'empty space on the right leaves room for a slow camera move',
  'a thin horizontal line separates the subject from what lies beneath',
]
const TEXTURAS = [
  'scratched metal, wet stone and fine dust stay sharp',
  'mineral grain, tiny cracks and faded pigment remain visible',
  'worn wood, dark moss and small droplets catch the light',
  'rough fibres, pale salt and brittle edges show its age',
  'smooth glass, soft mist and scattered fragments add depth',
]
const ACABAMENTO = 'ultra-realistic documentary photography, 16:9, no text, no watermark'

/** What the simulator's own narrators tell of, in their order; empty for the words of others. */
export function narradoAqui(narracao: string): string[] {
  const texto = narracao.toLowerCase()
  const achados = TRECHOS.map(([pt, en]) => ({ en, lugar: texto.indexOf(pt) })).filter(({ lugar }) => lugar >= 0)
  return [...new Set(achados.sort((a, b) => a.lugar - b.lugar).map(({ en }) => en))]
}

/** What a camera can show of a narration, in the order in which it is told. */
export function visiveis(narracao: string): string[] {
  const daqui = narradoAqui(narracao)
  if (daqui.length) return daqui
  const coisas = dividirFrases(narracao).map((frase) => picturesIn(frase).slice(0, 3).join(', '))
  return [...new Set(coisas.filter(Boolean))]
}

/** The next frame that suits what it shows: no ocean close up, no coin from the air. */
function quadroPara(assunto: string, proximo: () => string): string {
  const impossivel = { vast: DE_PERTO, medium: /Macro/, small: DE_LONGE }[sizeOf(assunto)]
  let quadro = proximo()
  while (impossivel.test(quadro)) quadro = proximo()
  return quadro
}

interface PedidoDeImagens {
  narracao: string
  /** What each picture shows, where the caller knows better than the whole narration. */
  assuntos?: (string | undefined)[]
  mundo: Mundo
  quantas: number
  /** "longo" describes light, space and texture in full sentences, some 80 words. */
  tamanho?: 'curto' | 'longo'
  acabamento?: string
}

/** English image prompts for a passage: what it tells, each time with another subject or framing. */
export function promptsDeImagem(pedido: PedidoDeImagens): string[] {
  const { narracao, assuntos = visiveis(narracao), mundo, quantas, tamanho = 'curto', acabamento = ACABAMENTO } = pedido
  const acaso = criarAcaso(narracao)
  const reserva = criarBaralho(mundo.lugares, acaso)
  const referencia = criarBaralho(mundo.referencias, acaso)
  const quadro = criarBaralho(QUADROS, acaso)
  const [luz, relacao, textura] = [LUZES, RELACOES, TEXTURAS].map((lista) => criarBaralho(lista, acaso))
  return Array.from({ length: quantas }, (_, i) => {
    const assunto = assuntos[i] ?? reserva()[1]
    const lugar = namesPlace(assunto) || assunto.includes(mundo.ambiente) ? '' : `, ${mundo.ambiente}`
    const abertura = `${quadroPara(assunto, quadro)} of ${assunto}${lugar}`
    if (tamanho === 'curto') return `${abertura}, ${luz?.()}, ${acabamento}`
    return `${abertura}, near the ${mundo.geografia[i % mundo.geografia.length]} in ${mundo.clima}: ${relacao?.()}. In view: ${referencia()}. There ${luz?.()}, and ${textura?.()}. ${acabamento}`
  })
}
