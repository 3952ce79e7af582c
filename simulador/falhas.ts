import { z } from 'zod'
import { SERVICOS } from './servicos'

const TIPOS = [
  'status', // `status`, with a Retry-After of `esperarSeg` and the body `resposta`
  'cortar', // the service does the work, but the connection ends before its answer
  'demorar', // the answer comes after `ms`
  'segurar', // the service begins its work only when `soltar` is called
  'silencio', // the connection stays open and nothing ever comes
  'bytes-errados', // the right status and type around bytes that are no picture, sound or JSON
  'bytes-cortados', // the first half of the right answer
  'html', // status 200 with an error page
  'texto-cortado', // the model's answer ends in the middle
  'texto-em-prosa', // the model talks around its JSON
  'texto-vazio',
  'roteiro-curto', // a third of the words that were asked for
  'roteiro-longo', // twice the words that were asked for
  'resposta', // the model answers exactly `resposta`
] as const

export const formatoFalha = z.object({
  tipo: z.enum(TIPOS),
  /** Only requests to this service. */
  servico: z.enum(SERVICOS.map(({ nome }) => nome)).optional(),
  /** Only requests whose address or body holds this text. */
  contendo: z.string().optional(),
  /** How many requests meet it. */
  vezes: z.union([z.int().positive(), z.literal('sempre')]).default(1),
  status: z.int().min(200).max(599).default(503),
  esperarSeg: z.number().nonnegative().optional(),
  ms: z.number().nonnegative().default(5000),
  resposta: z.unknown().optional(),
})

export type Falha = z.infer<typeof formatoFalha>
export type OrdemDeFalha = z.input<typeof formatoFalha>

const restam = (falha: Falha) => falha.vezes === 'sempre' || falha.vezes > 0

/** The first order that concerns a request; it counts as met. */
export function tomarFalha(falhas: Falha[], servico: string, texto: string): Falha | undefined {
  const achada = falhas.find(
    (falha) =>
      restam(falha) &&
      (!falha.servico || falha.servico === servico) &&
      (!falha.contendo || texto.includes(falha.contendo)),
  )
  if (achada && achada.vezes !== 'sempre') achada.vezes -= 1
  return achada
}
