import { existsSync } from 'node:fs'
import { copyFile, link } from 'node:fs/promises'
import { type MarcaDaguaConfig, SEM_MARCA_DAGUA } from '@/comum/edicao'
import { type LegendaConfig, MENSAGEM_SEM_SRT, SEM_PALAVRAS } from '@/comum/legendas'
import { mensagemDe } from '@/lib/base/erro-app'
import { obterWordTimings } from '@/lib/narracao/word-timings'
import { substituirMaster } from '@/lib/render/versoes'
import { caminhoSRT } from '@/lib/storage/pasta-projeto'
import { desenharNoFilme } from './desenhar-no-filme'
import { aplicarMarcaDagua, type Marca, prepararMarca } from './marca-dagua'
import { lerArquivoSrt, queimarRoteiro, roteiroDasPalavras, roteiroDoSrt, tamanhoDaTela } from './queimar-legendas'

/** The project's subtitles as its settings want them, later by the length of the introduction. */
async function roteiroDoProjeto(slug: string, video: string, config: LegendaConfig, offsetMs: number): Promise<string> {
  if (config.modo === 'speed') {
    const tempos = await obterWordTimings(slug)
    if (tempos.disponivel) return roteiroDasPalavras(tempos, { cor: config.cor, offsetMs }, await tamanhoDaTela(video))
    throw new Error(SEM_PALAVRAS[tempos.motivo])
  }
  const srt = caminhoSRT(slug)
  if (!existsSync(srt)) throw new Error(MENSAGEM_SEM_SRT)
  return roteiroDoSrt(await lerArquivoSrt(srt), { ...config, offsetMs }, await tamanhoDaTela(video))
}

/** Burns the project's subtitles into a film. */
export async function queimarLegendasNoMaster(
  slug: string,
  video: string,
  saida: string,
  config: LegendaConfig,
  offsetMs = 0,
): Promise<void> {
  const roteiro = await roteiroDoProjeto(slug, video, config, offsetMs)
  await substituirMaster(saida, (arquivo) => queimarRoteiro(video, roteiro, arquivo))
}

/** The watermark that the settings ask for, or why there is none: null when none is wanted. */
function marcaPedida(config?: MarcaDaguaConfig): Marca | string | null {
  if (!config?.ativado) return null
  const { ativado: _, arquivo, ...resto } = config
  if (!arquivo) return SEM_MARCA_DAGUA
  if (existsSync(arquivo)) return { ...resto, arquivo }
  return "O arquivo de marca-d'água salvo não existe mais — compilando sem marca-d'água."
}

export interface ResultadoMarcaDaguaNoMaster {
  aplicou: boolean
  aviso: string | null
}

/** Lays the project's watermark over a film. It never fails: the answer tells what was in the way. */
export async function aplicarMarcaDaguaNoMaster(
  video: string,
  saida: string,
  config?: MarcaDaguaConfig,
): Promise<ResultadoMarcaDaguaNoMaster> {
  const marca = marcaPedida(config)
  if (marca === null || typeof marca === 'string') return { aplicou: false, aviso: marca }
  return substituirMaster(saida, (arquivo) => aplicarMarcaDagua(video, arquivo, marca)).then(
    () => ({ aplicou: true, aviso: null }),
    (erro) => ({ aplicou: false, aviso: mensagemDe(erro) }),
  )
}

interface Pedido {
  slug: string
  /** The film as the earlier stages left it. */
  video: string
  legendas?: LegendaConfig
  marcaDagua?: MarcaDaguaConfig
  offsetMs: number
  /** Where the films with subtitles and with the watermark go. */
  comLegendas: string
  comMarcaDagua: string
}

interface ImagemFinal {
  /** The last film that was made; the given one when neither stage made any. */
  video: string
  legendasQueimadas: boolean
  legendaErro: string | null
  marcaDagua: ResultadoMarcaDaguaNoMaster
}

/** Both in one pass: the film with the watermark is the one with subtitles, under a second name. */
async function desenharAmbas(pedido: Pedido): Promise<boolean> {
  const { slug, video, legendas, offsetMs, comLegendas, comMarcaDagua } = pedido
  const marca = marcaPedida(pedido.marcaDagua)
  if (!legendas?.ativado || marca === null || typeof marca === 'string') return false
  try {
    const roteiro = await roteiroDoProjeto(slug, video, legendas, offsetMs)
    const imagem = await prepararMarca(video, marca)
    await substituirMaster(comLegendas, (arquivo) => desenharNoFilme(video, arquivo, { roteiro, imagem }))
    await substituirMaster(comMarcaDagua, (arquivo) =>
      link(comLegendas, arquivo).catch(() => copyFile(comLegendas, arquivo)),
    )
    return true
  } catch (erro) {
    console.warn(`[Acabamento] Legendas e marca-d'água, juntas, falharam: ${mensagemDe(erro)}`)
    return false
  }
}

/**
 * The last two stages of a film's picture. They share one encode; when that fails, each runs by itself, so that the one
 * to blame is told and the other still applies.
 */
export async function finalizarImagem(pedido: Pedido): Promise<ImagemFinal> {
  const { slug, legendas, offsetMs, comLegendas, comMarcaDagua } = pedido
  if (await desenharAmbas(pedido)) {
    const marcaDagua = { aplicou: true, aviso: null }
    return { video: comMarcaDagua, legendasQueimadas: true, legendaErro: null, marcaDagua }
  }
  const legendaErro = legendas?.ativado
    ? await queimarLegendasNoMaster(slug, pedido.video, comLegendas, legendas, offsetMs).then(() => null, mensagemDe)
    : null
  const legendasQueimadas = Boolean(legendas?.ativado) && legendaErro === null
  const video = legendasQueimadas ? comLegendas : pedido.video
  const marcaDagua = await aplicarMarcaDaguaNoMaster(video, comMarcaDagua, pedido.marcaDagua)
  return { video: marcaDagua.aplicou ? comMarcaDagua : video, legendasQueimadas, legendaErro, marcaDagua }
}
