import { lerCampos, rota } from '@/lib/base/rota'
import { carregarAzureSpeechConfig, lerMudancaAzure, salvarAzureSpeechConfig } from '@/lib/narracao/azure-speech-config'

export const dynamic = 'force-dynamic'

export const GET = rota<'GET /api/azure-speech/config'>(async () => ({
  ok: true,
  config: await carregarAzureSpeechConfig(),
}))

export const POST = rota<'POST /api/azure-speech/config'>(async (pedido) => ({
  ok: true,
  config: await salvarAzureSpeechConfig(lerMudancaAzure(await lerCampos(pedido))),
}))
