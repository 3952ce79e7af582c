import type { Cena, Episodio, Tomada } from '@/comum/episodio'
import {
  NEGATIVE_DOCUMENTARIO,
  NEGATIVE_HUMAN,
  promptFinal,
  seedTomada,
  temPromptsCompletos,
} from '@/comum/imagens/prompt-final'

/**
 * A picture to be made, with all that its prompt depends on. It belongs to the project that was open when it was asked
 * for, whatever is open when it arrives.
 */
export interface PedidoDeImagem {
  slug: string
  chave: string
  /** The user wants another picture in the place of a good one. */
  nova: boolean
  /** What was agreed for it together with others; without it, its own click agrees. */
  oferta?: string
  /** The user has agreed to another request although the last one may still bring the picture. */
  mesmoEmDuvida?: boolean
  episodio: Episodio
  cena: Cena
  indiceTomada: number
  tomada: Tomada
  /** Typed at the picture. */
  promptEditado?: string
  /** How often the picture was asked for again. */
  tentativas: number
  /** The video's theme, where its script came from one. */
  tema?: string
}

/** What came of asking for a picture. "espera": an earlier request for it waits for the user's decision. */
export interface DesfechoDaImagem {
  estado: 'feita' | 'falhou' | 'espera'
  motivo?: string
}

const QUALIDADE_DO_TEMA =
  'rich in detail, atmospheric lighting, photorealistic, nature documentary style, ultra realistic, 16:9'
const SEM_FANTASIA =
  'realistic documentary photography, no fantasy creatures, no reptiles, no monsters, no CGI beasts, no text, no watermark'

/** A picture of the theme as a whole, for a shot whose own prompt brought none. */
function promptDoTema({ cenas }: Episodio, tema: string): string {
  const trecho = cenas[Math.floor((cenas.length - 1) * 0.7)]?.narracao.trim().slice(0, 200)
  return [
    `Cinematic documentary photography, ${tema}`,
    trecho && `inspired by: ${trecho}`,
    QUALIDADE_DO_TEMA,
    SEM_FANTASIA,
  ]
    .filter(Boolean)
    .join(', ')
}

export function promptDaImagem({ episodio, tomada, promptEditado, tentativas, tema }: PedidoDeImagem): string {
  if (promptEditado !== undefined) return promptFinal(episodio, { ...tomada, prompt: promptEditado })
  return tentativas > 0 && tema?.trim() ? promptDoTema(episodio, tema.trim()) : promptFinal(episodio, tomada)
}

const NEGATIVE_DESENHO =
  'photo,photography,photorealistic,realistic,3d render,CGI,cinematic lighting,depth of field,lens flare,hyperrealistic,bokeh,HDR,real sky,real ocean, '

export function negativoDaImagem({ episodio, tomada }: PedidoDeImagem): string {
  if (temPromptsCompletos(episodio)) return tomada.negative_prompt || NEGATIVE_DOCUMENTARIO
  return (episodio.estilo ?? '').includes('illuminated manuscript') ? NEGATIVE_DESENHO + NEGATIVE_HUMAN : NEGATIVE_HUMAN
}

/** Every new try has another seed. */
export const seedDaImagem = ({ cena, indiceTomada, tentativas }: PedidoDeImagem): number =>
  seedTomada(cena.numero, indiceTomada) + 7 * tentativas
