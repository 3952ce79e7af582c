import { readFile } from 'node:fs/promises'
import path from 'node:path'
import { ALTURA, FPS, LARGURA } from '@/comum/constantes'
import type { AssinaturaLogoConfig } from '@/comum/edicao'
import { mensagemDe } from '@/lib/base/erro-app'
import { criarPasta } from '@/lib/base/pastas-do-pedido'
import { executarFfmpeg } from '@/lib/ffmpeg/executar'
import { PARA_SOBREPOR } from '@/lib/ffmpeg/filtros'
import { SEM_LISTAS } from '@/lib/ffmpeg/sondas'
import { type Cartao, desenharNoPreto } from './cartao-preto'
import { acompanharSom, expressaoLinearPorPartes, extrairEnvelopeAmplitude } from './envelope'
import { aparar, type SomMedido } from './sons'

/** The logo comes and goes with the loudness of its sound, from gray to its full colours. */
async function florescer({ arquivo }: SomMedido, inicio: number, fim: number): Promise<string> {
  const quadros = acompanharSom(await extrairEnvelopeAmplitude(arquivo), inicio, fim)
  const alfa = `a='alpha(X,Y)*(${expressaoLinearPorPartes(quadros, 'T')})'`
  return `hue=s='${expressaoLinearPorPartes(quadros, 't')}',geq=lum='lum(X,Y)':cb='cb(X,Y)':cr='cr(X,Y)':${alfa}`
}

function surgirESumir(inicio: number, fim: number): string {
  const entrada = Math.max(0.02, Math.min(0.06, (fim - inicio) / 4))
  const saida = inicio + entrada
  const fade = (tipo: string, de: number, duracao: number) =>
    `fade=t=${tipo}:st=${de.toFixed(3)}:d=${duracao.toFixed(3)}:alpha=1`
  return [fade('in', inicio, entrada), fade('out', saida, Math.max(0.05, fim - saida))].join()
}

/** The channel's logo between two black moments, as long as its sound. Null when none is wanted. */
export async function renderizarAssinaturaLogo(
  config: AssinaturaLogoConfig,
  arquivoLogo: string | null,
  pasta: string,
  somDaLogo: string | null,
): Promise<Cartao | null> {
  if (!config.ativada || !arquivoLogo) return null
  const nome = path.basename(arquivoLogo)
  const imagem = await readFile(arquivoLogo).catch((cause) => {
    throw new Error(`A imagem "${nome}" não pôde ser lida.`, { cause })
  })
  await criarPasta(pasta)
  const som = await aparar(somDaLogo, path.join(pasta, 'assinatura_cue_trim.wav'), 0.02)
  const inicio = config.duracaoPretoAntesMs / 1000
  const fim = inicio + (som?.duracaoSeg ?? config.duracaoLogoMs / 1000)
  const quadros = Math.round((fim + config.duracaoPretoDepoisMs / 1000) * FPS)
  const duracaoSeg = quadros / FPS

  const florescendo = som && config.sincronizadoComSfx ? await florescer(som, inicio, fim).catch(() => null) : null
  const altura = Math.max(8, Math.round((ALTURA * config.tamanho) / 100))
  const logo = [
    // A very wide logo would lose both its ends.
    `scale=${LARGURA}:${altura}:force_original_aspect_ratio=decrease:force_divisible_by=2`,
    `format=rgba,${PARA_SOBREPOR},loop=loop=-1:size=1,settb=1/${FPS},setpts=N`,
    florescendo ?? surgirESumir(inicio, fim),
  ]
  const lugar = `x=(W-w)/2:y=(H-h)/2:enable='between(t,${inicio.toFixed(3)},${fim.toFixed(3)})'`
  const grafo = `[1:v]${logo.join()}[logo];[0:v][logo]overlay=${lugar}[pronto]`
  const videoPath = path.join(pasta, 'assinatura_video.mp4')
  await desenharNoPreto({ quadros, grafo, saida: videoPath, pasta, imagem }).catch((erro) => {
    if (!/invalid data/i.test(mensagemDe(erro))) throw erro
    throw new Error(`A imagem "${nome}" está danificada. Escolha outra.`, { cause: erro })
  })
  if (!som) return { videoPath, audioPath: null, duracaoSeg }

  const audioPath = path.join(pasta, 'assinatura_audio.wav')
  const filtros = `adelay=delays=${Math.round(1000 * inicio)}:all=1,apad=whole_dur=${duracaoSeg.toFixed(3)}`
  const args = ['-y', ...SEM_LISTAS, '-i', som.arquivo, '-af', filtros, '-t', duracaoSeg.toFixed(3), audioPath]
  const feito = await executarFfmpeg(args, { limiteMs: 60_000 }).catch(() => null)
  return { videoPath, audioPath: feito && audioPath, duracaoSeg }
}
