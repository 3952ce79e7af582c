import type { ModoMotorImagem } from './plano-motor'

export interface MotorImagem {
  icone: string
  rotulo: string
  pago: boolean
  /** US dollars an image; 0 also where it depends on the model. */
  preco: number
}

const MOTORES = {
  together: { icone: '⚡', rotulo: 'Together.ai', pago: true, preco: 0.003 },
  openrouter: { icone: '🧭', rotulo: 'OpenRouter', pago: true, preco: 0 },
  pollinations: { icone: '🌸', rotulo: 'Pollinations', pago: false, preco: 0 },
  hf: { icone: '🤗', rotulo: 'HuggingFace', pago: false, preco: 0 },
  nano: { icone: '✨', rotulo: 'Gemini Img', pago: true, preco: 0.02 },
  cloudflare: { icone: '🔶', rotulo: 'Cloudflare', pago: false, preco: 0 },
  leonardo: { icone: '🎨', rotulo: 'Leonardo.ai', pago: false, preco: 0 },
  agnes: { icone: '🆓', rotulo: 'Agnes AI', pago: false, preco: 0 },
} satisfies Record<string, MotorImagem>

/** What there is to know of an engine of images, by the name that settings and plans give it. */
export const MOTORES_IMAGEM: Readonly<Record<string, MotorImagem>> & typeof MOTORES = MOTORES

export const ehPago = (motor: string): boolean => MOTORES_IMAGEM[motor]?.pago === true

/** The ways to spread a project's images over the engines, in the order in which they are offered. */
export const MODOS_MOTOR_IMAGEM: readonly { id: ModoMotorImagem; icone: string; titulo: string; texto: string }[] = [
  { id: 'agnes', icone: '🆓', titulo: 'Agnes', texto: 'Gerar todas as imagens com a Agnes.' },
  { id: 'together', icone: '⚡', titulo: 'Together', texto: 'Gerar todas as imagens com o Together.' },
  { id: 'openrouter', icone: '🧭', titulo: 'OpenRouter', texto: 'Gerar com o modelo OpenRouter escolhido.' },
  { id: 'hibrido', icone: '🔀', titulo: 'Híbrido', texto: 'Dividir as imagens entre Agnes e Together.' },
]

/** Agnes' share of a hybrid plan. */
export const PRESETS_HIBRIDO_IMAGEM = [
  { rotulo: 'Mais Agnes', percentual: 75 },
  { rotulo: 'Equilibrado', percentual: 50 },
  { rotulo: 'Mais Together', percentual: 25 },
] as const
