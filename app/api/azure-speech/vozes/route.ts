import { rota } from '@/lib/base/rota'
import { atualizarVozesAzure } from '@/lib/narracao/atualizar-vozes-azure'
import { carregarVozesCacheAzure } from '@/lib/narracao/azure-speech-config'

export const dynamic = 'force-dynamic'

export const GET = rota<'GET /api/azure-speech/vozes'>(async () => {
  const { vozes, atualizadoEm, regiao } = (await carregarVozesCacheAzure()) ?? {}
  return { ok: true, vozes: vozes ?? [], atualizadoEm: atualizadoEm ?? null, regiao: regiao ?? null }
})

export const POST = rota<'POST /api/azure-speech/vozes'>(async () => ({ ok: true, ...(await atualizarVozesAzure()) }))
