import type { Cena, Episodio } from '@/comum/episodio'
import { hashSimples } from '@/comum/hash'
import type { MetadadosNarracao } from '@/comum/narracao'
import { gerarSRT } from '@/comum/srt'
import type { TimelineShot, TimelineVisual } from '@/comum/storyboard'
import { encurtar } from '@/comum/texto'

export const cenaDoShot = (shot: TimelineShot): Cena => ({
  numero: shot.globalIndex,
  narracao: shot.narrationExcerpt,
  tomadas: [
    { prompt: shot.imagePrompt ?? '', descricao: encurtar(shot.narrationExcerpt, 120), durationSec: shot.durationSec },
  ],
  inicioSeg: shot.startSec,
  fimSeg: shot.endSec,
  duracaoSegundos: shot.durationSec,
})

/** The episode of a timeline: one scene with one shot per image, each with its own subtitle. */
export function episodioDaTimeline(titulo: string, { shots }: TimelineVisual, duracaoSeg: number): Episodio {
  const cenas = shots.map(cenaDoShot)
  return {
    titulo,
    estilo: 'quorvel-audio-first',
    personagem: { nome: 'Narrador', descricaoVisual: '' },
    cenas,
    origem: 'ia',
    srt: gerarSRT(cenas),
    duracaoSeg,
    segPorImagem: 0,
    estiloPrompt: 'padrao',
    channelId: 'quorvel',
    audioFirstPipeline: true,
  }
}

interface Narrado {
  roteiro: string
  narracao: MetadadosNarracao
  /** Subtitles of the spoken sentences; those of the shots unless given. */
  legenda?: { srt: string; srtCuesCount: number }
  duracaoSolicitadaSeg?: number
  storyboardMode: boolean
}

/** The same with the voice that speaks it, and the keys by which a change of either shows. */
export function episodioNarrado(titulo: string, timeline: TimelineVisual, narrado: Narrado): Episodio {
  const { roteiro, narracao, legenda, duracaoSolicitadaSeg, storyboardMode } = narrado
  const roteiroHash = hashSimples(roteiro)
  const vozHash = narracao.voiceId ?? ''
  const audioHash = hashSimples(roteiroHash + vozHash)
  return {
    ...episodioDaTimeline(titulo, timeline, narracao.totalDurationSec),
    ...legenda,
    duracaoRealSeg: narracao.totalDurationSec,
    duracaoSolicitadaSeg,
    vozId: narracao.voiceId,
    provedorNarracao: narracao.ttsProvider,
    perfilNarracaoAzure: narracao.perfilNarracaoAzure,
    aprovadoParaImagens: false,
    revisao: { roteiroHash, vozHash, audioHash, srtHash: hashSimples(`${audioHash}${storyboardMode}`) },
  }
}
