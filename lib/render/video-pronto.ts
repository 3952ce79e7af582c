import { existsSync } from 'node:fs'
import { copyFile, mkdtemp } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import path from 'node:path'
import type { PedidoEdicaoVideoPronto, ResultadoEdicaoVideoPronto } from '@/comum/contratos/render'
import type { ConfigEdicaoResolvida } from '@/comum/edicao'
import type { Registro } from '@/comum/registro'
import { aparar, limparChannelId } from '@/comum/texto'
import { ErroApp, mensagemDe } from '@/lib/base/erro-app'
import { descartar, trocarArquivo } from '@/lib/base/pastas'
import { registroGlobal } from '@/lib/base/processo-global'
import { escolherFaixaAutomaticaParaProjeto } from '@/lib/bibliotecas/escolher-musica'
import type { OpcoesCanal } from '@/lib/canais/canal-do-projeto'
import { resolvedEditingConfig } from '@/lib/edicao/resolver'
import { medirDuracaoMidiaSeg } from '@/lib/ffmpeg/duracao'
import { executarFfmpeg, executarFfprobe, limiteDoFilmeMs } from '@/lib/ffmpeg/executar'
import { localizarFfmpeg } from '@/lib/ffmpeg/localizar'
import { ehArquivo, SEM_LISTAS } from '@/lib/ffmpeg/sondas'
import { raizDosProjetos } from '@/lib/storage/pasta-projeto'
import { aplicarMarcaDagua } from './etapas/legendas-e-marca-dagua/marca-dagua'
import { queimarLegendasSRT } from './etapas/legendas-e-marca-dagua/queimar-legendas'
import { manterImagem } from './etapas/mixagem'
import { misturarMusicaDeFundo } from './etapas/musica'

async function motivoDoSrt(arquivo: string): Promise<string | null> {
  if (!(await ehArquivo(arquivo))) return 'Arquivo não encontrado.'
  const extensao = path.extname(arquivo)
  return extensao.toLowerCase() === '.srt' ? null : `Formato "${extensao}" não suportado — use .srt.`
}

const FLUXOS = ['-v', 'error', '-show_entries', 'stream=codec_type', '-of', 'default=noprint_wrappers=1']

/** Refuses what can't be worked with, before anything is made. Tells whether the video has a sound. */
async function conferir({ videoPath, srtPath, narracaoPath }: PedidoEdicaoVideoPronto): Promise<{ temAudio: boolean }> {
  if (!(await ehArquivo(videoPath))) throw new Error('Arquivo não encontrado.')
  const extensao = path.extname(videoPath)
  if (!['.mp4', '.mov'].includes(extensao.toLowerCase())) {
    throw new Error(`Formato "${extensao}" não suportado — use .mp4 ou .mov.`)
  }
  if (!(await localizarFfmpeg()).ok) throw new Error('Componentes de vídeo não encontrados.')
  const fluxos = await executarFfprobe([...SEM_LISTAS, ...FLUXOS, videoPath]).catch((cause) => {
    throw new Error(`Arquivo corrompido ou ilegível: ${mensagemDe(cause)}`, { cause })
  })
  if (!fluxos.includes('codec_type=video')) {
    throw new Error('Arquivo sem stream de vídeo válido (corrompido ou formato incompatível).')
  }
  const motivo = srtPath && (await motivoDoSrt(srtPath))
  if (motivo) throw new Error(`SRT inválido: ${motivo}`)
  if (narracaoPath && !(await ehArquivo(narracaoPath))) throw new Error('Arquivo de narração não encontrado.')
  return { temAudio: fluxos.includes('codec_type=audio') }
}

/** Gives a video the narration as its only sound. It ends with the shorter of the two. */
async function narrar(video: string, narracao: string, saida: string): Promise<void> {
  const segundos = Math.min(await medirDuracaoMidiaSeg(video), await medirDuracaoMidiaSeg(narracao))
  const entradas = ['-i', video, ...SEM_LISTAS, '-i', narracao]
  await executarFfmpeg(
    [
      ...['-y', ...entradas, '-map', '0:v:0', '-map', '1:a:0', ...(await manterImagem(video))],
      ...['-c:a', 'aac', '-b:a', '192k', '-t', segundos.toFixed(3), saida],
    ],
    { limiteMs: limiteDoFilmeMs(segundos) },
  )
}

/** What all steps know. */
interface Obra {
  pedido: PedidoEdicaoVideoPronto
  ajustes: ConfigEdicaoResolvida
  /** The name under which the settings of this video lie, and its channel where it has no project. */
  chave: string
  canal: OpcoesCanal
  temSom: boolean
}

/** Writes the next video into `saida`, or leaves the present one as it is. Gives a sentence where it can't do as asked. */
type Passo = (video: string, saida: string, obra: Obra) => Promise<string | undefined>

const porNarracao: Passo = async (video, saida, { pedido: { narracaoPath }, temSom }) => {
  if (narracaoPath) await narrar(video, narracaoPath, saida)
  else if (!temSom) {
    return 'O vídeo importado não tem trilha de áudio e nenhuma narração foi fornecida — o resultado final sai mudo (nunca inventamos um áudio).'
  }
}

const porMusica: Passo = async (video, saida, { pedido, ajustes: { musica }, chave, canal, temSom }) => {
  const { volume: volumePercent, ignorarSilencioInicial: _, ...opcoes } = musica
  if (!pedido.aplicarMusica || volumePercent <= 0 || !temSom) return
  const { caminho: faixaPath, motivo, aviso } = await escolherFaixaAutomaticaParaProjeto(chave, canal)
  if (!faixaPath) {
    return aviso ?? `Nenhuma faixa de música selecionável (${motivo || 'sem correspondência'}) — etapa pulada.`
  }
  await misturarMusicaDeFundo(video, saida, { ...opcoes, faixaPath, volumePercent })
}

const porLegendas: Passo = async (videoPath, saida, { pedido: { aplicarLegendas, srtPath }, ajustes: { legenda } }) => {
  if (!aplicarLegendas) return
  if (!srtPath) {
    return 'Legendas pedidas, mas nenhum SRT foi importado (e não há alinhamento de palavra real de um projeto vinculado nesta versão) — etapa pulada, nunca inventa timestamps.'
  }
  await queimarLegendasSRT({ videoPath, saida, srtPath, estilo: legenda.estilo })
}

const porMarca: Passo = async (video, saida, { pedido, ajustes: { marcaDagua } }) => {
  const { ativado, arquivo, posicao, tamanho, opacidade } = marcaDagua
  if (!pedido.aplicarMarcaDagua) return
  if (!ativado || !arquivo) {
    return "Marca-d'água/logo: nenhum arquivo configurado para este canal/projeto — etapa pulada (nunca inventa um asset)."
  }
  const fixos = { margem: 4, fadeIn: false, duracaoSeg: null }
  await aplicarMarcaDagua(video, saida, { arquivo, posicao, tamanho, opacidade, ...fixos })
}

const PASSOS: [arquivo: string, passo: Passo][] = [
  ['com_narracao.mp4', porNarracao],
  ['com_musica.mp4', porMusica],
  ['com_legenda.mp4', porLegendas],
  ['com_marca.mp4', porMarca],
]

/** Without a project, settings and the last music belong to the channel, or to all such videos. */
async function lerAjustes({ projetoVinculado, canalId }: PedidoEdicaoVideoPronto) {
  const canal = limparChannelId(canalId ?? '')
  const chave = projetoVinculado || `finalizar-video-${canal || 'geral'}`
  const opcoes: OpcoesCanal = projetoVinculado ? {} : { channelIdOverride: canal || null }
  return { ajustes: await resolvedEditingConfig(chave, opcoes), chave, canal: opcoes }
}

/** The time of a result, by which its name differs from all others, also where two end at once. */
function momentoUnico(): number {
  const ultimo = registroGlobal('__lumoraUltimoVideoPronto', () => ({ ms: 0 }))
  ultimo.ms = Math.max(Date.now(), ultimo.ms + 1)
  return ultimo.ms
}

/** A file for the finished video, which bears the name of the one that it was made from. */
export function lugarDoResultado(video: string): string {
  const nome = path.basename(video, path.extname(video)).slice(0, 100) // no system takes endless names
  const pasta = path.join(raizDosProjetos(), '_finalizar-video', 'editar-video-pronto')
  return path.join(pasta, `${nome}-editado-${momentoUnico()}.mp4`)
}

/**
 * Gives a video from elsewhere the channel's narration, music, subtitles and watermark. What has no file to be made from
 * is left out and told. The given files are only read.
 */
export async function finalizarVideoPronto(pedido: PedidoEdicaoVideoPronto): Promise<ResultadoEdicaoVideoPronto> {
  const avisos: string[] = []
  let pasta: string | undefined
  try {
    const { temAudio } = await conferir(pedido)
    const obra = { pedido, ...(await lerAjustes(pedido)), temSom: temAudio || Boolean(pedido.narracaoPath) }
    pasta = await mkdtemp(path.join(tmpdir(), 'lumora-editar-video-pronto-'))
    let video = pedido.videoPath
    for (const [arquivo, passo] of PASSOS) {
      const saida = path.join(pasta, arquivo)
      const aviso = await passo(video, saida, obra)
      if (aviso) avisos.push(aviso)
      if (existsSync(saida)) video = saida
    }
    const videoPath = lugarDoResultado(pedido.videoPath)
    await trocarArquivo(videoPath, (temporario) => copyFile(video, temporario))
    return { ok: true, videoPath, avisos }
  } catch (erro) {
    return { ok: false, erro: mensagemDe(erro), avisos }
  } finally {
    if (pasta) await descartar(pasta)
  }
}

export function finalizarVideoDoPedido(corpo: Registro): Promise<ResultadoEdicaoVideoPronto> {
  const videoPath = aparar(corpo.videoPath)
  if (!videoPath) throw new ErroApp(400, "Parâmetro 'videoPath' é obrigatório.")
  return finalizarVideoPronto({
    videoPath,
    srtPath: aparar(corpo.srtPath),
    narracaoPath: aparar(corpo.narracaoPath),
    projetoVinculado: aparar(corpo.projetoVinculado),
    canalId: aparar(corpo.canalId),
    aplicarMarcaDagua: corpo.aplicarMarcaDagua === true,
    aplicarMusica: corpo.aplicarMusica === true,
    aplicarLegendas: corpo.aplicarLegendas === true,
  })
}
