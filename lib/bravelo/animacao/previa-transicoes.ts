import path from 'node:path'
import { FPS } from '@/comum/constantes'
import { gerarClipe } from '@/lib/animacao/ken-burns'
import { mapearComLimite } from '@/lib/base/mapear-com-limite'
import { descartar } from '@/lib/base/pastas'
import { criarPasta } from '@/lib/base/pastas-do-pedido'
import { medirDuracaoAudioMs } from '@/lib/ffmpeg/duracao'
import { PEDACOS_DE_UMA_VEZ } from '@/lib/ffmpeg/vaga'
import { muxAudioIntoVisualMaster, renderVisualMasterComTransicoes } from '@/lib/render/visual-master'
import { type ClipeCenaBRV, numeroDaCena } from './clipes'
import { quadrosDasCenas } from './quadros'

export interface OpcoesPreviewTransicoes {
  duracaoTransicaoSeg?: number
  /** Scenes that are entered by a clean cut. */
  impactCutPorCena?: (boolean | undefined)[]
  vinheta?: boolean
}

const TOLERANCIA_MS = 1000 / FPS

/** Joins all scenes under the narration. Each passes softly into the next, exactly where the voice does. */
export async function gerarPreviewComTransicoes(
  clipes: ClipeCenaBRV[],
  audio: string,
  pasta: string,
  { duracaoTransicaoSeg = 0.4, impactCutPorCena = [], vinheta = false }: OpcoesPreviewTransicoes = {},
): Promise<string> {
  if (!clipes.length) throw new Error('[gerarPreviewComTransicoes] Nenhuma cena para gerar preview.')
  const saida = path.join(pasta, 'preview_com_transicoes.mp4')
  const trabalho = path.join(pasta, '_preview_tmp')
  const quadros = quadrosDasCenas(clipes)
  /** The frames that a scene takes to cover the one before. */
  const passagem = (i: number) =>
    i === 0 || i === clipes.length || impactCutPorCena[i] ? 0 : Math.round(duracaoTransicaoSeg * FPS)
  const impactos = clipes.filter((_, i) => i > 0 && impactCutPorCena[i]).length
  if (impactos) {
    const total = clipes.length - 1
    console.log(`[audio-first] ETAPA 7-B — ${impactos} corte(s) de impacto (sem crossfade) de ${total} transições.`)
  }

  await criarPasta(trabalho)
  try {
    const prontos = await mapearComLimite(clipes, PEDACOS_DE_UMA_VEZ, async ({ imagemPath, movimentoKenBurns }, i) => {
      const clipe = path.join(trabalho, `ext_cena_${numeroDaCena(i)}.mp4`)
      const segundos = ((quadros[i] as number) + passagem(i + 1)) / FPS
      await gerarClipe(imagemPath, clipe, movimentoKenBurns, segundos, vinheta)
      return [String(i), clipe] as const
    })
    const shots = quadros.map((durationFrames, i) => ({ shotId: String(i), durationFrames }))
    const totalFrames = quadros.reduce((soma, n) => soma + n, 0)
    const semAudio = path.join(trabalho, 'preview_sem_audio.mp4')
    await renderVisualMasterComTransicoes({ fps: FPS, totalFrames, shots }, new Map(prontos), semAudio, (vistos) =>
      vistos.slice(1).map(({ shotId }) => ({ tipo: 'fade', frames: passagem(Number(shotId)) })),
    )
    await muxAudioIntoVisualMaster(semAudio, audio, saida)
  } finally {
    await descartar(trabalho)
  }

  const [videoMs, audioMs] = await Promise.all([medirDuracaoAudioMs(saida), medirDuracaoAudioMs(audio)])
  const diferenca = Math.abs(videoMs - audioMs)
  const situacao = diferenca <= TOLERANCIA_MS ? 'OK' : 'FORA DA TOLERÂNCIA'
  const medidas = `vídeo ${videoMs}ms, áudio ${audioMs}ms, diferença ${diferenca.toFixed(1)}ms, tolerância ${TOLERANCIA_MS.toFixed(1)}ms`
  console.log(`[audio-first] ETAPA 7-B — preview com transições (${situacao}): ${medidas}.`)
  return saida
}
