import { rota } from '@/lib/base/rota'
import { servirAmostra } from '@/lib/narracao/amostras'

export const dynamic = 'force-dynamic'

export const GET = rota<'GET /api/azure-speech/amostra/audio'>(servirAmostra)
