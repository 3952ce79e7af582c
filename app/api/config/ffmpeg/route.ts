import { ErroApp } from '@/lib/base/erro-app'
import { rota } from '@/lib/base/rota'
import { escolherFfmpeg, lerFfmpegEmUso } from '@/lib/ffmpeg/diagnostico'

export const dynamic = 'force-dynamic'

export const GET = rota<'GET /api/config/ffmpeg'>((pedido) =>
  lerFfmpegEmUso(new URL(pedido.url).searchParams.get('forcar') === '1'),
)

export const POST = rota<'POST /api/config/ffmpeg'>(
  async (pedido) => {
    const corpo = await pedido.json().catch((erro) => {
      throw new ErroApp(400, 'Corpo da requisição inválido.', { cause: erro })
    })
    return escolherFfmpeg(corpo)
  },
  { dados: { ok: false } },
)
