import { rota } from '@/lib/base/rota'

export const POST = rota<'POST /api/investigacao/pipeline'>(() => {
  console.log('[INVEST] POST /api/investigacao/pipeline — rota stub (Etapa 2, sem lógica ainda).')
  const mensagem = '[INVEST] Pipeline do perfil Investigação ainda não implementado (esqueleto Etapa 2).'
  return Response.json({ mensagem }, { status: 501 })
})
