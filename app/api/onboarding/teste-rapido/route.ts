import { executarTesteRapido } from '@/lib/ambiente/teste-rapido'
import { rota } from '@/lib/base/rota'

export const dynamic = 'force-dynamic'

export const POST = rota<'POST /api/onboarding/teste-rapido'>(async () => {
  const resultado = await executarTesteRapido()
  return Response.json(resultado, { status: resultado.ok ? 200 : 500 })
})
