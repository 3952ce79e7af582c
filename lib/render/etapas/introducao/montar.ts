import { mkdtemp } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import path from 'node:path'
import { FPS } from '@/comum/constantes'
import { type AberturaConfig, type AssinaturaLogoConfig, SEM_LOGO } from '@/comum/edicao'
import { mensagemDe } from '@/lib/base/erro-app'
import { contarFramesVideo } from '@/lib/ffmpeg/clipe'
import { codificarTrecho, juntarPedacos, type Pedaco, prepararTrecho } from '@/lib/ffmpeg/pedacos'
import { renderizarAssinaturaLogo } from './assinatura'
import type { SegmentoAudioIntro } from './audio-com-intro'
import type { Cartao } from './cartao-preto'
import { type AberturaRenderizada, renderizarAbertura } from './cartao-titulo'
import { type ColdOpenRenderizado, coldOpenDoProjeto } from './cold-open'
import { acharBoom, acharSomDaLogo, acharTeclado } from './sons'

export interface InfoAssinatura {
  aplicada: boolean
  duracaoSeg: number | null
  /** Why there is none. */
  motivo: string | null
}

export interface IntroMontada {
  /** The film behind its introduction, without sound. */
  videoPath: string
  /** By so much everything of the film comes later. */
  offsetMs: number
  segmentosAudioIntro: SegmentoAudioIntro[]
  aberturaRender: AberturaRenderizada
  assinaturaRender: Cartao | null
  assinaturaInfo: InfoAssinatura
  /** Null when the project has none, or it failed: then `avisos` tell why. */
  coldOpen: ColdOpenRenderizado | null
  avisos: string[]
}

interface Pedido {
  slug: string
  abertura: AberturaConfig
  assinatura: AssinaturaLogoConfig
  arquivoLogo: string | null
  videoPrincipal: string
  /** For all that is written; the caller removes it. */
  pastaTrabalho: string
  /** The channel's own sound of typing. */
  arquivoTeclado?: string | null
  comTeclado?: boolean
}

/** A new folder for the files of an introduction. */
export const criarDirTempAbertura = (): Promise<string> =>
  mkdtemp(path.join(tmpdir(), `abertura-profissional-${process.pid}-`))

const FADE_CURTO_SEG = 0.12
const FADE_SEG = 0.5

/**
 * Videos one after the other, each whole: the last picture of one is held while the next fades in. Only the fades, and
 * what follows them up to a key frame, are encoded.
 */
async function emendar(videos: { clipe: string; fadeSeg: number }[], saida: string, pasta: string): Promise<void> {
  const pedacos: Pedaco[] = []
  let anterior: { clipe: string; quadros: number } | null = null
  for (const [i, { clipe, fadeSeg }] of videos.entries()) {
    const quadros = await contarFramesVideo(clipe)
    if (!quadros) throw new Error(`Os quadros de "${path.basename(clipe)}" não puderam ser contados.`)
    const prefixo = path.join(pasta, `emenda-${i}`)
    let fade = 0
    if (anterior) {
      fade = Math.min(Math.round(fadeSeg * FPS), Math.max(1, anterior.quadros - 1), quadros)
      const parado = { clipe: anterior.clipe, de: anterior.quadros, ate: anterior.quadros + fade }
      const passagem = { tipo: 'fade', anterior: parado }
      pedacos.push(await codificarTrecho({ clipe, de: 0, ate: fade }, `${prefixo}-passagem.mp4`, passagem))
    }
    if (fade < quadros) pedacos.push(...(await prepararTrecho({ clipe, de: fade, ate: quadros }, prefixo)))
    anterior = { clipe, quadros }
  }
  await juntarPedacos(pedacos, saida)
}

function explicarAssinatura(
  { ativada }: AssinaturaLogoConfig,
  arquivoLogo: string | null,
  cartao: Cartao | null,
  falha: string,
): InfoAssinatura {
  if (cartao) return { aplicada: true, duracaoSeg: cartao.duracaoSeg, motivo: null }
  const falhou = `Falha ao renderizar (ver logs) — assinatura pulada sem falhar. ${falha}`
  const motivo = ativada ? (arquivoLogo ? falhou : SEM_LOGO) : 'Assinatura desativada.'
  return { aplicada: false, duracaoSeg: null, motivo }
}

/** Puts cold open, title card and logo in front of a film. */
export async function construirIntroEPrependar(pedido: Pedido): Promise<IntroMontada> {
  const { abertura, assinatura, arquivoLogo, videoPrincipal, pastaTrabalho, comTeclado = true } = pedido
  const avisos: string[] = []
  const coldOpen = await coldOpenDoProjeto(pedido.slug).catch((erro) => {
    avisos.push(`Cold-open dos 3 ganchos planejados não pôde ser gerado: ${mensagemDe(erro)}`)
    return null
  })
  const aberturaRender = await renderizarAbertura(abertura, pastaTrabalho, {
    teclado: comTeclado ? await acharTeclado(pedido.arquivoTeclado) : null,
    boom: await acharBoom(),
  })
  const somDaLogo = assinatura.ativada && arquivoLogo ? await acharSomDaLogo() : null
  let falhaDaLogo = ''
  const logo = renderizarAssinaturaLogo(assinatura, arquivoLogo, pastaTrabalho, somDaLogo)
  const assinaturaRender = await logo.catch((erro) => {
    falhaDaLogo = mensagemDe(erro)
    return null
  })

  const cartoes: Cartao[] = [coldOpen, aberturaRender, assinaturaRender].filter((cartao) => cartao !== null)
  const videoPath = path.join(pastaTrabalho, 'intro_completa.mp4')
  const videos = [
    ...cartoes.map((cartao) => ({ clipe: cartao.videoPath, fadeSeg: FADE_CURTO_SEG })),
    { clipe: videoPrincipal, fadeSeg: assinaturaRender ? FADE_CURTO_SEG : FADE_SEG },
  ]
  await emendar(videos, videoPath, pastaTrabalho)
  return {
    videoPath,
    offsetMs: Math.round(1000 * cartoes.reduce((soma, { duracaoSeg }) => soma + duracaoSeg, 0)),
    segmentosAudioIntro: cartoes.map(({ audioPath, duracaoSeg }) => ({ audioPath, duracaoSeg })),
    aberturaRender,
    assinaturaRender,
    assinaturaInfo: explicarAssinatura(assinatura, arquivoLogo, assinaturaRender, falhaDaLogo),
    coldOpen,
    avisos,
  }
}
