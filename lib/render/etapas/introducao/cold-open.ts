import { existsSync } from 'node:fs'
import { mkdtemp } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import path from 'node:path'
import { escreverJsonAtomico, lerJsonSeguro } from '@/lib/base/json'
import { caminhoNaPasta, descartar } from '@/lib/base/pastas'
import { criarPasta } from '@/lib/base/pastas-do-pedido'
import { emFila } from '@/lib/base/processo-global'
import { contarFramesVideo } from '@/lib/ffmpeg/clipe'
import { juntarPedacos, type Pedaco } from '@/lib/ffmpeg/pedacos'
import { muxAudioIntoVisualMaster } from '@/lib/render/visual-master'
import { pastaProjeto } from '@/lib/storage/pasta-projeto'
import { juntarSons } from './audio-com-intro'
import type { Cartao } from './cartao-preto'
import { renderizarTransicaoGancho } from './cartao-transicao'
import { type Gancho, renderizarGancho, type VozDosGanchos } from './gancho'
import { acharBoom } from './sons'

/** What the user wants to be heard before the title: ganchos-coldopen-conteudo.json of the project. */
interface ConteudoColdOpen extends VozDosGanchos {
  ativado: boolean
  /** Each with the names of clips in the project's "animacoes". */
  ganchos: { texto: string; clipesVisual: string[] }[]
  /** What the card after each hook shows; null for nothing. */
  textosTransicao: (string | null)[]
}

export interface ColdOpenRenderizado {
  videoPath: string
  audioPath: string
  duracaoSeg: number
  ganchos: { ordem: number; texto: string; duracaoSeg: number; clipesUsados: string[] }[]
  transicoes: { posicao: string; texto: string | null; duracaoSeg: number; sfx: string | null }[]
  geradoEm: string
}

interface Pedido extends VozDosGanchos {
  ganchos: Gancho[]
  textosTransicao: (string | null)[]
}

type Destino = Pick<ColdOpenRenderizado, 'videoPath' | 'audioPath'>

/** Each hook and its card, one after the other. */
async function construirGanchosColdOpen(
  { ganchos, textosTransicao, ...voz }: Pedido,
  pasta: string,
  pastaDaCache: string,
  { videoPath, audioPath }: Destino,
): Promise<ColdOpenRenderizado> {
  if (ganchos.length !== textosTransicao.length) {
    throw new Error(
      'construirGanchosColdOpen: precisa de exatamente 1 texto de transição por gancho (a última pode ser null).',
    )
  }
  const cartoes: Cartao[] = []
  const relatorio: Pick<ColdOpenRenderizado, 'ganchos' | 'transicoes'> = { ganchos: [], transicoes: [] }
  for (const [i, gancho] of ganchos.entries()) {
    const ordem = i + 1
    const { texto, clipes: clipesUsados } = gancho
    const falado = await renderizarGancho(gancho, voz, ordem, pasta, pastaDaCache)
    relatorio.ganchos.push({ ordem, texto, duracaoSeg: falado.duracaoSeg, clipesUsados })

    const boom = await acharBoom()
    const escrito = textosTransicao[i] ?? null
    const cartao = await renderizarTransicaoGancho(escrito, ordem, pasta, boom)
    const sfx = cartao.audioPath && boom
    relatorio.transicoes.push({ posicao: `após gancho ${ordem}`, texto: escrito, duracaoSeg: cartao.duracaoSeg, sfx })
    cartoes.push(falado, cartao)
  }
  const pedacos: Pedaco[] = []
  for (const { videoPath: arquivo } of cartoes) pedacos.push({ arquivo, de: 0, ate: await contarFramesVideo(arquivo) })
  const mudo = path.join(pasta, 'ganchos_coldopen.mp4')
  await juntarPedacos(pedacos, mudo)
  await juntarSons(cartoes, audioPath)
  await muxAudioIntoVisualMaster(mudo, audioPath, videoPath)
  const duracaoSeg = cartoes.reduce((soma, cartao) => soma + cartao.duracaoSeg, 0)
  return { videoPath, audioPath, duracaoSeg, ...relatorio, geradoEm: new Date().toISOString() }
}

/** The project's cold open, which is made once: removing one of its three files has it made anew. */
export const obterColdOpenEmCache = (slug: string, pedido: Pedido): Promise<ColdOpenRenderizado> =>
  emFila(`coldopen:${slug}`, async () => {
    const cache = path.join(pastaProjeto(slug), 'coldopen')
    const relatorio = path.join(cache, 'relatorio.json')
    const destino = {
      videoPath: path.join(cache, 'ganchos_coldopen.mp4'),
      audioPath: path.join(cache, 'ganchos_coldopen_audio.wav'),
    }
    const pronto = await lerJsonSeguro<ColdOpenRenderizado | null>(relatorio, null)
    // The project may have moved since.
    if (pronto && existsSync(destino.videoPath) && existsSync(destino.audioPath)) return { ...pronto, ...destino }

    await criarPasta(cache)
    const pasta = await mkdtemp(path.join(tmpdir(), 'ganchos-coldopen-'))
    try {
      const feito = await construirGanchosColdOpen(pedido, pasta, cache, destino)
      await escreverJsonAtomico(relatorio, feito)
      return feito
    } finally {
      await descartar(pasta)
    }
  })

/** The cold open that the project asks for; null when it wants none. */
export async function coldOpenDoProjeto(slug: string): Promise<ColdOpenRenderizado | null> {
  const pasta = pastaProjeto(slug)
  const arquivo = path.join(pasta, 'ganchos-coldopen-conteudo.json')
  const conteudo = await lerJsonSeguro<ConteudoColdOpen | null>(arquivo, null)
  if (!conteudo?.ativado) return null
  const { ativado: _, ganchos, ...resto } = conteudo
  return obterColdOpenEmCache(slug, {
    ...resto,
    ganchos: ganchos.map(({ texto, clipesVisual }) => ({
      texto,
      clipes: clipesVisual.map((nome) => caminhoNaPasta(path.join(pasta, 'animacoes'), nome)),
    })),
  })
}
