import type { MarcaDaguaConfig, PosicaoMarcaDagua } from '@/comum/edicao'
import { mensagemDe } from '@/lib/base/erro-app'
import { PARA_SOBREPOR } from '@/lib/ffmpeg/filtros'
import { lerResolucaoVideo, validarArquivoMarcaDagua } from '@/lib/ffmpeg/sondas'
import { desenharNoFilme, type ImagemPorCima } from './desenhar-no-filme'

export type Marca = Omit<MarcaDaguaConfig, 'ativado' | 'arquivo'> & { arquivo: string }

const lugarDe = (posicao: PosicaoMarcaDagua, mx: number, my: number): string => {
  const x = posicao.endsWith('esquerda') ? mx : `W-w-${mx}`
  const y = posicao.startsWith('superior') ? my : `H-h-${my}`
  return `x=${x}:y=${y}`
}

/** Lets the image come out of nothing in the first second. It then stays as its last frame shows it. */
const SURGIR = ['loop=loop=31:size=1', 'settb=1/30', 'setpts=N', 'fade=t=in:st=0:d=1:alpha=1']

/** The watermark as it lies on a film: its proportions kept in a box that grows with the picture. */
export async function prepararMarca(video: string, marca: Marca): Promise<ImagemPorCima> {
  const validacao = await validarArquivoMarcaDagua(marca.arquivo)
  if (!validacao.valido) throw new Error(validacao.erro)
  const { largura, altura } = await lerResolucaoVideo(video)
  const porcento = (total: number, parte: number) => Math.round((total * parte) / 100)
  const lado = (total: number, parte: number) => Math.max(4, porcento(total, parte))
  const caixa = `${lado(largura, marca.tamanho)}:${lado(altura, marca.tamanho * 2)}`
  const alfa = (Math.min(100, Math.max(0, marca.opacidade)) / 100).toFixed(3)
  return {
    arquivo: marca.arquivo,
    filtros: [
      `scale=${caixa}:force_original_aspect_ratio=decrease`,
      'format=rgba',
      `colorchannelmixer=aa=${alfa}`,
      ...(marca.fadeIn ? SURGIR : []),
      PARA_SOBREPOR,
    ].join(),
    lugar:
      lugarDe(marca.posicao, porcento(largura, marca.margem), porcento(altura, marca.margem)) +
      (marca.duracaoSeg === null ? '' : `:enable='between(t,0,${marca.duracaoSeg.toFixed(3)})'`),
  }
}

/** Lays a watermark over a video. */
export async function aplicarMarcaDagua(video: string, saida: string, marca: Marca): Promise<void> {
  const imagem = await prepararMarca(video, marca)
  await desenharNoFilme(video, saida, { imagem }).catch((cause) => {
    throw new Error(`Falha ao aplicar marca-d'água (FFmpeg): ${mensagemDe(cause)}`, { cause })
  })
}
