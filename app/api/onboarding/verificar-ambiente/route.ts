import { verificarAmbienteCompleto } from '@/lib/ambiente/verificar-ambiente'
import { rota } from '@/lib/base/rota'
import { diretorioProjetos } from '@/lib/storage/paths'

export const dynamic = 'force-dynamic'

export const GET = rota<'GET /api/onboarding/verificar-ambiente'>(async (pedido) => {
  const forcarNovaChecagemFfmpeg = new URL(pedido.url).searchParams.get('forcar') === '1'
  return { ok: true, itens: await verificarAmbienteCompleto(diretorioProjetos(), { forcarNovaChecagemFfmpeg }) }
})
