import { copyFile } from 'node:fs/promises'
import path from 'node:path'
import type { SfxConfig } from '@/comum/edicao'
import { mensagemDe } from '@/lib/base/erro-app'
import { criarPasta } from '@/lib/base/pastas-do-pedido'
import { SEM_LISTAS } from '@/lib/ffmpeg/sondas'
import type { Etapa } from '@/lib/render/etapa'
import { semSilencioInicial } from '@/lib/render/etapas/introducao/sons'
import { FORMATO_DA_MIXAGEM, mixar, type Sons, trocarSom } from '@/lib/render/etapas/mixagem'
import { type PlanoEventosSfx, planejarEventosSfx } from './plano'

interface EventoMixagemSfx {
  /** On the clock of the film. */
  atMs: number
  caminho: string
  /** Only so much of it is played. */
  cortarEmSeg?: number | null
  /** From 0 to 200; else the level of all. */
  volumePercent?: number | null
}

export interface OpcoesMixagemSfx {
  eventos: EventoMixagemSfx[]
  /** From 0 to 100. */
  volumePercent: number
  limiterAtivado?: boolean
}

/** No effect begins or ends with a click, and one that is cut short dies away. */
const FADE_SEG = 0.008
const FADE_DO_CORTE_SEG = 0.08

const naFaixa = (porcento: number, maximo: number) => (Math.min(maximo, Math.max(0, porcento)) / 100).toFixed(4)

/** An effect from its first audible moment on, at its level and at its time. */
function filtrarSfx({ atMs, cortarEmSeg, volumePercent }: EventoMixagemSfx, volumeGeral: string): string {
  const fadeFinalSeg = cortarEmSeg ? Math.min(FADE_DO_CORTE_SEG, cortarEmSeg / 2) : FADE_SEG
  return [
    semSilencioInicial(),
    ...(cortarEmSeg ? [`atrim=duration=${cortarEmSeg.toFixed(4)}`] : []),
    `afade=t=in:d=${FADE_SEG}`,
    // From its end, which lies earlier than the file's by the silence that it has lost.
    `areverse,afade=t=in:d=${fadeFinalSeg.toFixed(4)},areverse`,
    `volume=${volumePercent == null ? volumeGeral : naFaixa(volumePercent, 200)}`,
    `adelay=delays=${Math.max(0, Math.round(atMs))}:all=1`,
    FORMATO_DA_MIXAGEM,
  ].join()
}

/** Lays effects over a sound, which stay in the background of whatever is said meanwhile. */
export async function mixarSfx(
  som: string,
  { eventos, volumePercent, limiterAtivado = true }: OpcoesMixagemSfx,
  mixagem: string,
): Promise<void> {
  const volumeGeral = naFaixa(volumePercent, 100)
  const juntos = `${eventos.map((_, k) => `[sfx${k + 1}]`).join('')}amix=inputs=${eventos.length}:duration=longest`
  const camada = {
    entradas: eventos.flatMap(({ caminho }) => [...SEM_LISTAS, '-i', caminho]),
    filtros: [
      ...eventos.map((evento, k) => `[${k + 1}:a]${filtrarSfx(evento, volumeGeral)}[sfx${k + 1}]`),
      `${juntos}:dropout_transition=0:normalize=0[camada]`,
    ],
    ducking: 'threshold=0.08:ratio=6:attack=5:release=200',
    limiterAtivado,
  }
  await mixar(som, camada, mixagem)
}

/** Gives a film effects. */
export async function misturarSfx(
  video: string,
  saida: string,
  opcoes: OpcoesMixagemSfx,
  sons?: Sons,
): Promise<{ aplicados: number }> {
  const { eventos } = opcoes
  if (!eventos.length) {
    await criarPasta(path.dirname(saida))
    await copyFile(video, saida)
    return { aplicados: 0 }
  }
  await trocarSom(video, saida, (som, mixagem) => mixarSfx(som, opcoes, mixagem), sons).catch((cause) => {
    throw new Error(`Falha ao mixar SFX (FFmpeg): ${mensagemDe(cause)}`, { cause })
  })
  return { aplicados: eventos.length }
}

export interface ResultadoSfxNoMaster extends PlanoEventosSfx {
  aplicouSfx: boolean
}

/** Gives a film the effects that its project's settings ask for. A mix that fails is told. */
export async function aplicarSfxNoMaster(
  slug: string,
  video: string,
  saida: string,
  config: SfxConfig,
  offsetMs = 0,
  limiterAtivado = true,
  sons?: Sons,
): Promise<ResultadoSfxNoMaster> {
  const plano = await planejarEventosSfx(slug, config, offsetMs)
  if (!plano.eventos.length) return { aplicouSfx: false, ...plano }
  const eventos = plano.eventos.map(({ atMs, caminho, duracaoRecortadaSeg }) => ({
    atMs,
    caminho,
    cortarEmSeg: duracaoRecortadaSeg,
  }))
  try {
    await misturarSfx(video, saida, { eventos, volumePercent: config.volume, limiterAtivado }, sons)
    return { aplicouSfx: true, ...plano }
  } catch (erro) {
    return { aplicouSfx: false, eventos: [], descartados: plano.descartados, aviso: mensagemDe(erro) }
  }
}

export const sfx: Etapa = {
  campoDoAviso: 'sfxAviso',
  avisar: (motivo) => `falha ao aplicar SFX: ${motivo}`,
  async aplicar(filme, { slug, opcoes, pastaExport, pastaDeTrabalho, registrar }) {
    const { sfx: config, preMix } = opcoes
    if (!config?.ativado) return {}
    registrar(`Aplicando SFX (intensidade "${config.intensidade}")...`)
    const video = path.join(pastaExport, 'visual_master_with_sfx.mp4')
    const mixagem = path.join(pastaDeTrabalho, 'sfx.wav')
    const { aplicouSfx, eventos, aviso } = await aplicarSfxNoMaster(
      ...([slug, filme.video, video, config, filme.inicioMs, preMix?.limiterAtivado] as const),
      { som: filme.som, mixagem },
    )
    if (!aplicouSfx) {
      registrar(`Aviso: SFX não aplicado: ${aviso}`)
      return { relato: { sfxAviso: aviso } }
    }
    registrar(`visual_master_with_sfx.mp4 gerado (${eventos.length} efeitos).`)
    return {
      filme: { ...filme, video, som: mixagem, mixagens: { ...filme.mixagens, sfx: mixagem } },
      relato: { sfxAplicado: true, sfxEventos: eventos },
    }
  },
}
