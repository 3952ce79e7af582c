import { lerCorpo, rota } from '@/lib/base/rota'
import { responderAudioCena } from '@/lib/narracao/ln-audio'

export const POST = rota<'POST /api/ln/audio-cena'>(async (pedido) => responderAudioCena(await lerCorpo(pedido)), {
  falha: 500,
})
