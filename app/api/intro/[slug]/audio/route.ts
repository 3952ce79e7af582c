import { rota } from '@/lib/base/rota'
import {
  excluirAudioDaIntro,
  localizarAudioDaIntro,
  narrarIntro,
  servirAudioDaIntro,
} from '@/lib/roteiro/intro-narracao'

export const dynamic = 'force-dynamic'

export const HEAD = rota<'GET /api/intro/<slug>/audio'>((_, { slug }) => localizarAudioDaIntro(slug), { falha: 500 })

export const GET = rota<'GET /api/intro/<slug>/audio'>((pedido, { slug }) => servirAudioDaIntro(pedido, slug), {
  falha: 500,
})

export const POST = rota<'POST /api/intro/<slug>/audio'>((_, { slug }) => narrarIntro(slug), { falha: 500 })

export const DELETE = rota<'DELETE /api/intro/<slug>/audio'>((_, { slug }) => excluirAudioDaIntro(slug), {
  falha: 500,
})
