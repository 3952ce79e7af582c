import { SEM_LOGO, SEM_MARCA_DAGUA } from '@/comum/edicao'
import { TOLERANCE_MS } from '@/comum/storyboard'
import type { RelatorioVideoFinal } from '@/comum/video-final'

export type Tom = 'ok' | 'info' | 'aviso' | 'erro'

export interface LinhaDoRelatorio {
  texto: string
  tom: Tom
  /** Why, in its own tone. */
  motivo?: { texto: string; tom: Tom }
  itens?: string[]
}

/** In a word, what came of a run for the final video. */
export function vereditoDoVideo(relatorio: RelatorioVideoFinal): { titulo: string; tom: Tom } {
  const { compilacaoPulada, isValid, visualMasterFinal } = relatorio
  if (compilacaoPulada) return { titulo: '✗ NENHUM VÍDEO FOI GERADO', tom: 'erro' }
  if (isValid) return { titulo: '✓ MASTER SINCRONIZADO', tom: 'ok' }
  if (isValid === false) return { titulo: '✗ DIFERENÇA RESIDUAL', tom: 'erro' }
  if (visualMasterFinal) return { titulo: '⏱ Vídeo gerado, sincronização não conferida', tom: 'aviso' }
  return { titulo: '⏱ Timeline redistribuída (sem vídeo)', tom: 'info' }
}

/** Failures that have no field of their own in the report. */
const FALHA_DA_MONTAGEM =
  /^Aviso: (falha na compilação|falha ao exportar (cenas cortadas|SRT separado|stems)|validação falhou|.*motor contextual.*?): /

/** Why there is no film, no check of it, or not all that belongs to it, in the server's words. */
export const falhasDaMontagem = ({ compilacaoPulada, log }: RelatorioVideoFinal): string[] =>
  compilacaoPulada ? [compilacaoPulada] : log.filter((linha) => FALHA_DA_MONTAGEM.test(linha))

const emSegundos = (ms: number, casas: number) => (ms / 1000).toFixed(casas)

/** The figures of the timeline; the last one says how far sound and picture are apart. */
export function medidasDoVideo(relatorio: RelatorioVideoFinal): LinhaDoRelatorio[] {
  const { audioDurationMpBefore, audioDurationMsAfter, differenceMs, differenceFrames } = relatorio
  const { clipsNormalized, clipsSkipped } = relatorio
  const linhas: LinhaDoRelatorio[] = [
    { texto: `Encoder delay removido: ${relatorio.encoderDelayRemovedMs}ms`, tom: 'info' },
    {
      texto: `MP3 container: ${emSegundos(audioDurationMpBefore, 3)}s → WAV decodificado: ${emSegundos(audioDurationMsAfter, 3)}s`,
      tom: 'info',
    },
    // Scenes without a clip are black in the film.
    { texto: `Clips: ${clipsNormalized} normalizados, ${clipsSkipped} ausentes`, tom: clipsSkipped ? 'aviso' : 'info' },
    { texto: `Transições: ${relatorio.transicoesUsadas}`, tom: 'info' },
  ]
  if (differenceMs === null) return linhas
  const texto = `Diferença final: ${differenceMs}ms (${differenceFrames} frames)`
  return [...linhas, { texto, tom: differenceMs <= TOLERANCE_MS ? 'ok' : 'erro' }]
}

const NUNCA_ESCOLHIDAS = new Map([
  [SEM_LOGO, 'Sem logo de abertura: nenhuma foi escolhida.'],
  [SEM_MARCA_DAGUA, "Sem marca-d'água: nenhuma foi escolhida."],
])

/** What each stage of the finishing did, and why one was left out. */
export function desfechosDasEtapas(relatorio: RelatorioVideoFinal): LinhaDoRelatorio[] {
  const { musicaFaixaUsada, musicaMotivo, musicaAproximada, sfxEventos } = relatorio
  const motivo = musicaMotivo
    ? musicaAproximada
      ? { texto: `⚠ ${musicaMotivo}`, tom: 'aviso' as const }
      : { texto: `✓ ${musicaMotivo}`, tom: 'ok' as const }
    : undefined
  const falha = (assunto: string, texto: string | null): LinhaDoRelatorio | null =>
    texto ? { texto: `⚠ ${assunto}: ${texto}`, tom: 'erro' } : null
  /** Only who has a channel, or an image, misses it. */
  const semImagem = (assunto: string, aviso: string | null): LinhaDoRelatorio | null => {
    const texto = relatorio.semCanal && NUNCA_ESCOLHIDAS.get(aviso ?? '')
    return texto ? { texto, tom: 'info' } : falha(assunto, aviso)
  }
  const desfechos: (LinhaDoRelatorio | false | null)[] = [
    falha('Legendas não foram queimadas', relatorio.legendaErro),
    !!musicaFaixaUsada && { texto: `🎵 Faixa usada: ${musicaFaixaUsada}`, tom: 'aviso', motivo },
    falha('Música não aplicada', relatorio.musicaAviso),
    relatorio.aberturaAplicada && {
      texto: `🎬 Abertura profissional aplicada (+${relatorio.aberturaDuracaoSeg}s no início)`,
      tom: 'ok',
    },
    falha('Abertura', relatorio.aberturaAviso),
    semImagem('Assinatura de logo', relatorio.assinaturaAviso),
    !!relatorio.avisoLogoDesatualizadaNoSnapshot && {
      texto: `🔄 ${relatorio.avisoLogoDesatualizadaNoSnapshot}`,
      tom: 'aviso',
    },
    relatorio.sfxAplicado && {
      texto: `🔊 ${sfxEventos.length} SFX aplicados:`,
      tom: 'ok',
      itens: sfxEventos.map(
        ({ atMs, tipo, nome, motivo }) => `• ${emSegundos(atMs, 1)}s — ${tipo} (${nome}) — ${motivo}`,
      ),
    },
    falha('SFX', relatorio.sfxAviso),
    relatorio.marcaDaguaAplicada && { texto: "💧 Marca-d'água aplicada", tom: 'ok' },
    semImagem("Marca-d'água", relatorio.marcaDaguaAviso),
    !!relatorio.stemsExportados && { texto: '📦 Stems exportados em export/stems/', tom: 'info' },
  ]
  return desfechos.filter((desfecho) => !!desfecho)
}

/** All that did not work in a film that was made, for someone who only wants to see it. */
export function problemasDoVideo(relatorio: RelatorioVideoFinal): string[] {
  const { clipsSkipped: semClipe, isValid, differenceMs } = relatorio
  const emPreto =
    semClipe === 1 ? '⚠ 1 cena sem animação aparece em preto.' : `⚠ ${semClipe} cenas sem animação aparecem em preto.`
  return [
    ...falhasDaMontagem(relatorio),
    ...(semClipe ? [emPreto] : []),
    ...(isValid === false ? [`⚠ Imagem e narração terminam com ${differenceMs}ms de diferença.`] : []),
    ...desfechosDasEtapas(relatorio).flatMap(({ texto, tom }) => (tom === 'erro' ? [texto] : [])),
  ]
}
