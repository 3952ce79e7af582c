import { comArquivoEnviado } from '@/lib/base/multipart'
import { rota } from '@/lib/base/rota'
import { exigirChannelId } from '@/lib/canais/arquivos-do-canal'
import { salvarSfxTecladoCanal, TAMANHO_MAXIMO_SFX_TECLADO_BYTES } from '@/lib/canais/sfx-teclado'

export const dynamic = 'force-dynamic'

export const POST = rota<'POST /api/canais-operacionais/<channelId>/sfx-teclado/upload'>(
  async (pedido, { channelId }) => {
    const id = exigirChannelId(channelId)
    return comArquivoEnviado(pedido, TAMANHO_MAXIMO_SFX_TECLADO_BYTES, async (arquivo) => ({
      ok: true,
      perfil: await salvarSfxTecladoCanal(id, arquivo),
    }))
  },
  { dados: { ok: false } },
)
