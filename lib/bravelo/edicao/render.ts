import { copyFile } from 'node:fs/promises'
import path from 'node:path'
import { FPS } from '@/comum/constantes'
import { calcularTransicoesDaTimeline } from '@/comum/transicoes'
import { descartar, trocarArquivo } from '@/lib/base/pastas'
import { criarPasta } from '@/lib/base/pastas-do-pedido'
import { renderVisualMasterComTransicoes } from '@/lib/render/visual-master'
import { quadrosDasCenas } from '../animacao/quadros'
import { comoAmbiente } from './ambientes'
import { oQueImpedeAEdicao, prepararClipes } from './clipes'
import { filtroDasCores } from './cores'
import { desenhar, exigirMarca, seraDesenhado } from './desenhos'
import type { PlanoEdicaoProfissional } from './plano'
import type { ProjetoCanonico } from './projeto'
import { porSom } from './som'

export interface OpcoesDaEdicao {
  /** The finished film. */
  destino: string
  /** For this run alone; it goes at the end. */
  dirTemp: string
  onStatus?: ((status: string) => void) | undefined
  /** The film is whole and about to take its place. */
  antesDeTrocar?: () => Promise<void>
}

export interface ResultadoEdicaoProfissional {
  ok: boolean
  videoPath?: string
  /** What the film lacks, and why. */
  avisos: string[]
  etapasAplicadas: string[]
  /** Why the episode cannot be edited. */
  mensagemErro?: string
}

/** What all steps know, and what they tell. */
export interface Obra extends Pick<ResultadoEdicaoProfissional, 'avisos' | 'etapasAplicadas'> {
  projeto: ProjetoCanonico
  plano: PlanoEdicaoProfissional
  pasta: string
  dizer: (status: string) => void
}

/** The picture of the film: its scenes, coloured and joined. */
async function montarImagem({ projeto, plano, pasta, etapasAplicadas, dizer }: Obra) {
  const { scenes, editingSettings, assets } = projeto
  const { transicoesModo: modo, atmosferaAmbiente } = editingSettings
  const ambiente = comoAmbiente(atmosferaAmbiente)
  const cores = filtroDasCores(ambiente)
  const quadros = quadrosDasCenas(scenes.map(({ durationMs }) => ({ duracao: durationMs / 1000 })))
  const rascunho = seraDesenhado(projeto)
  const totalFrames = quadros.reduce((soma, n) => soma + n, 0)

  dizer('Preparando os clipes das cenas...')
  const clipes = await prepararClipes(projeto, plano, { pasta, quadros, cores, rascunho })
  const movidas = scenes.length - assets.totalClips
  const mistos = `clipes-mistos:${assets.totalClips}-pre-produzidos+${movidas}-ken-burns-protegido`
  etapasAplicadas.push(assets.totalClips ? mistos : `ken-burns-protegido:${movidas}`)

  dizer('Montando o vídeo final...')
  const shots = scenes.map(({ sceneId }, i) => ({ shotId: sceneId, durationFrames: quadros[i] ?? 0 }))
  const video = path.join(pasta, 'imagem.mp4')
  await renderVisualMasterComTransicoes({ fps: FPS, totalFrames, shots }, clipes, video, (visiveis) =>
    calcularTransicoesDaTimeline(visiveis, modo),
  )
  etapasAplicadas.push(`transicoes:${modo}`, ...(cores ? [`color-grading:${ambiente}`] : []))
  return { video, segundos: totalFrames / FPS }
}

/**
 * Makes the film of an episode: its scenes in motion, joined and coloured, with narration, music, captions and watermark.
 * An episode that cannot be edited is refused before anything is written; what fails later reaches the caller.
 */
export async function renderizarEdicaoProfissional(
  projeto: ProjetoCanonico,
  plano: PlanoEdicaoProfissional,
  { destino, dirTemp: pasta, onStatus: dizer = () => {}, antesDeTrocar }: OpcoesDaEdicao,
): Promise<ResultadoEdicaoProfissional> {
  const avisos = [...plano.avisos]
  const etapasAplicadas: string[] = []
  const mensagemErro = await oQueImpedeAEdicao(projeto)
  if (mensagemErro) return { ok: false, avisos, etapasAplicadas, mensagemErro }

  await exigirMarca(projeto)
  const obra: Obra = { projeto, plano, pasta, avisos, etapasAplicadas, dizer }
  try {
    await criarPasta(pasta)
    const comSom = await porSom(obra, await montarImagem(obra))
    avisos.push(
      'SFX: nenhum catálogo de assets de SFX foi conectado a este render — etapa pulada (nunca inventa efeito sonoro).',
    )
    const pronto = await desenhar(obra, comSom)
    await trocarArquivo(destino, async (temporario) => {
      await copyFile(pronto, temporario)
      await antesDeTrocar?.()
    })
    dizer('Vídeo pronto.')
    return { ok: true, videoPath: destino, avisos, etapasAplicadas }
  } finally {
    await descartar(pasta)
  }
}
