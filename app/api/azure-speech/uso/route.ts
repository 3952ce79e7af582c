import { rota } from '@/lib/base/rota'
import { obterEstimativaUsoAzureSpeech } from '@/lib/narracao/azure-speech-config'

export const dynamic = 'force-dynamic'

export const GET = rota<'GET /api/azure-speech/uso'>(async () => ({
  ok: true,
  estimativa: await obterEstimativaUsoAzureSpeech(),
}))
