import { z } from 'zod'
import { VOZ_PADRAO } from '@/comum/vozes'
import { textoExigido } from '@/lib/base/pedido'
import type { Andamento } from '@/lib/storage/com-job'

/** How scenes are to be made. A field of the wrong kind counts as not given. */
export const MODES = {
  jobId: z.string().catch(''),
  whisperModel: z.string().trim().min(1).catch('base'),
  storyboardMode: z.boolean().catch(true),
  qualityMode: z.boolean().catch(true),
  fastMode: z.boolean().catch(false),
  emergencyMode: z.boolean().catch(false),
}

export const PEDIDO_PIPELINE = z.object({
  ...MODES,
  roteiro: textoExigido('Envie o roteiro completo.'),
  titulo: z.string().trim().catch(''),
  slug: z.string().trim().catch(''),
  vozId: z.string().trim().min(1).catch(VOZ_PADRAO),
  reusarAudio: z.boolean().catch(true),
  somenteShotsComErro: z.boolean().catch(false),
})

/** What the one-shot pipeline was asked for, and how it reports. */
export interface PipelineRequest extends z.infer<typeof PEDIDO_PIPELINE> {
  report: Andamento['relatar']
  signal: Andamento['sinal']
  inProject: Andamento['noProjeto']
}
