import { comArquivoEnviado } from '@/lib/base/multipart'
import { rota } from '@/lib/base/rota'
import { exigirChannelId } from '@/lib/canais/arquivos-do-canal'
import { salvarMarcaDaguaCanal } from '@/lib/canais/marca-dagua'
import { TAMANHO_MAXIMO_BYTES } from '@/lib/canais/validar-imagem'

export const dynamic = 'force-dynamic'

export const POST = rota<'POST /api/channel-branding/<channelId>/marca-dagua/upload'>(
  async (pedido, { channelId }) => {
    const id = exigirChannelId(channelId)
    return comArquivoEnviado(pedido, TAMANHO_MAXIMO_BYTES, async (arquivo) => ({
      ok: true,
      ...(await salvarMarcaDaguaCanal(id, arquivo)),
    }))
  },
  { dados: { ok: false } },
)
