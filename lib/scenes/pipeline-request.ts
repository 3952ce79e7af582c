import { z } from 'zod'
import { VOZ_PADRAO } from '@/comum/vozes'
import type { Andamento } from '@/lib/storage/com-job'

/** A field of the wrong kind counts as not given. */
export const PEDIDO_PIPELINE = z.object({
  roteiro: z.string().catch(''),
  titulo: z.string().trim().catch(''),
  slug: z.string().trim().catch(''),
  jobId: z.string().catch(''),
  vozId: z.string().trim().min(1).catch(VOZ_PADRAO),
  whisperModel: z.string().trim().min(1).catch('base'),
  reusarAudio: z.boolean().catch(true),
  somenteShotsComErro: z.boolean().catch(false),
  qualityMode: z.boolean().catch(true),
  fastMode: z.boolean().catch(false),
  emergencyMode: z.boolean().catch(false),
  storyboardMode: z.boolean().catch(true),
})

/** What the one-shot pipeline was asked for, and how it reports. */
export interface PipelineRequest extends z.infer<typeof PEDIDO_PIPELINE> {
  report: Andamento['relatar']
  signal: Andamento['sinal']
  inProject: Andamento['noProjeto']
}
