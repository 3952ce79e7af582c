import { lerOnboarding, registrarOnboarding } from '@/lib/ambiente/onboarding'
import { lerCorpoOuNulo, rota } from '@/lib/base/rota'

export const dynamic = 'force-dynamic'

export const GET = rota<'GET /api/onboarding/estado'>(async () => ({ ok: true, ...(await lerOnboarding()) }))

export const POST = rota<'POST /api/onboarding/estado'>(
  async (pedido) => ({ ok: true, estado: await registrarOnboarding(await lerCorpoOuNulo(pedido)) }),
  { dados: { ok: false } },
)
