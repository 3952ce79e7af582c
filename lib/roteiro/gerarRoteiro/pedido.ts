import { z } from 'zod'
import { SEGUNDOS_POR_IMAGEM } from '@/comum/constantes'
import { ehMotorRoteiro, type MotorRoteiro } from '@/comum/roteiro'

const MAX_CENAS = 120

/** What every request for a script may say of it. A field of the wrong kind takes its default. */
export const CAMPOS_DO_ROTEIRO = {
  segPorImagem: z.literal([2.5, SEGUNDOS_POR_IMAGEM]).catch(SEGUNDOS_POR_IMAGEM),
  modo: z.enum(['2d', '3d', 'foto']).catch('2d'),
  motorRoteiro: z.custom<MotorRoteiro>(ehMotorRoteiro).optional().catch(undefined),
  estiloPrompt: z.enum(['padrao', 'sticks']).catch('padrao'),
  jobId: z.string().min(1).optional().catch(undefined),
}

/** The same for the kinds of script that can also be told as a lesson, or drawn on a whiteboard. */
export const CAMPOS_DO_FORMATO = {
  ...CAMPOS_DO_ROTEIRO,
  estiloRoteiro: z.enum(['educacao', 'viral']).catch('viral'),
  tipoConteudo: z.enum(['documentario', 'whiteboard']).catch('documentario'),
}

/** How many scenes a script is to have, with the format's own default. */
export const numeroDeCenas = (padrao: number) =>
  z
    .number()
    .catch(padrao)
    .transform((cenas) => Math.round(Math.min(cenas, MAX_CENAS)))
