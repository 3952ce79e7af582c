import { gerarRelatorioSuporte } from '@/lib/ambiente/relatorio-suporte'
import { rota } from '@/lib/base/rota'
import { TAMANHO } from '@/lib/base/tamanho-da-resposta'

export const dynamic = 'force-dynamic'

export const GET = rota<'GET /api/relatorio-suporte'>(
  async () => {
    const { nome, zip } = await gerarRelatorioSuporte()
    const headers = {
      'Content-Type': 'application/zip',
      'Content-Disposition': `attachment; filename="${nome}"`,
      [TAMANHO]: String(zip.length),
    }
    return new Response(zip, { headers })
  },
  { falha: 500 },
)
