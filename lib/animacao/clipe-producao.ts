import { ALTURA, FPS, LARGURA } from '@/comum/constantes'
import { mensagemDe } from '@/lib/base/erro-app'
import { trocarArquivo } from '@/lib/base/pastas'
import { probarClipeAnimacao, type SondagemClipe } from '@/lib/ffmpeg/clipe'
import { executarFfmpeg } from '@/lib/ffmpeg/executar'
import { argsClipe, manterCores } from '@/lib/ffmpeg/filtros'

export class ErroNormalizacaoClipe extends Error {
  override name = 'ErroNormalizacaoClipe'
}

/** Filling cuts off what stands over; preserving shows the whole picture before a blurred copy of itself. */
type ModoNormalizacao = 'preencher' | 'preservar'

const QUADRO = `${LARGURA}:${ALTURA}`

function filtroDe(modo: ModoNormalizacao, cores: string): string {
  const encher = `scale=${QUADRO}:force_original_aspect_ratio=increase:${cores},crop=${QUADRO}`
  if (modo !== 'preservar') return `[0:v]${encher},setsar=1[v]`
  return [
    '[0:v]split=2[bg][fg]',
    `[bg]${encher},gblur=sigma=24[bgblur]`,
    `[fg]scale=${QUADRO}:force_original_aspect_ratio=decrease:${cores}[fgscaled]`,
    '[bgblur][fgscaled]overlay=(W-w)/2:(H-h)/2:format=auto,setsar=1[v]',
  ].join(';')
}

async function converter(origem: string, destino: string, modo: ModoNormalizacao, fps: number): Promise<void> {
  const sondagem = await probarClipeAnimacao(origem)
  const grafo = filtroDe(modo, sondagem ? manterCores(sondagem) : 'out_color_matrix=bt709')
  const codificar = ['-an', ...argsClipe(), '-crf', '18', ...(fps ? ['-r', `${fps}`] : [])]
  const args = ['-y', '-i', origem, '-filter_complex', grafo, '-map', '[v]', ...codificar, destino]
  await executarFfmpeg(args, { limiteMs: 300_000 }).catch((erro) => {
    throw new ErroNormalizacaoClipe(`Falha ao normalizar clipe Agnes pra 16:9: ${mensagemDe(erro)}`, { cause: erro })
  })
}

/** Brings a clip of any size to the production format; the target is replaced only by a clip that proved good. */
export const normalizarClipeParaProducao = (
  origem: string,
  destino: string,
  modo: ModoNormalizacao = 'preencher',
  fps = FPS,
): Promise<SondagemClipe> =>
  trocarArquivo(destino, async (temporario) => {
    await converter(origem, temporario, modo, fps)
    const sondagem = await probarClipeAnimacao(temporario)
    if (!sondagem) {
      throw new ErroNormalizacaoClipe(
        'Clipe normalizado não passou na validação (ffprobe) — arquivo temporário descartado, nada foi sobrescrito.',
      )
    }
    if (sondagem.temAudio) {
      throw new ErroNormalizacaoClipe(
        'Clipe normalizado ainda contém uma faixa de áudio — descartado (nunca deveria acontecer com -an).',
      )
    }
    return sondagem
  })
