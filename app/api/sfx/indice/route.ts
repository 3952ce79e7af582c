import { rota } from '@/lib/base/rota'
import { classificarBiblioteca, listarBibliotecaClassificada } from '@/lib/bibliotecas/sfx-indice'

export const dynamic = 'force-dynamic'
export const maxDuration = 300

export const GET = rota<'GET /api/sfx/indice'>(async () => ({ itens: await listarBibliotecaClassificada() }))

export const POST = rota<'POST /api/sfx/indice'>(async () => ({ ok: true, itens: await classificarBiblioteca() }), {
  falha: 500,
})
