/*
 * Runs the simple edit of an episode: scenes become clips, the clips go under their lasting names
 * into `export`, and on request one film is made of them. Clips that still fit are looked up
 * before anything is animated, so a run that was cut off goes on with what it had. The order
 * matters: the temporary folder is discarded only once the export has returned, and the film comes
 * last because it is written beside the exported files.
 */
import path from 'node:path'
import type { EdicaoLegada, PedidoAnimacaoBRV } from '@/comum/bravelo-animacao'
import { carregarEstadoProducao } from '@/lib/animacao/estado-producao'
import { descartar } from '@/lib/base/pastas'
import { finalizarPremium } from './acabamento-premium'
import type { Relatar } from './animar'
import { animarCenas, cenaAgnes } from './clipes'
import { acharClipesProntos, pastaDosClipes } from './clipes-prontos'
import { registrarConsumoAgnesBRV } from './consumo-agnes'
import { exportarClipesETimeline } from './exportar-clipes'
import type { MaterialDaAnimacao } from './preparar-animacao'

/** A scene that Agnes is to film, or has filmed until now, is none of those that are animated here. */
async function acharProntos({ slug, pasta, cenas, motores }: MaterialDaAnimacao) {
  const { motorPorCena } = await carregarEstadoProducao(slug, pasta)
  return acharClipesProntos(pasta, cenas, (i) => motores[i] !== 'agnes' && motorPorCena[cenaAgnes(i)] !== 'agnes')
}

/** The edit of simple moves: clips for an editing program and, if wanted, the film that they make. */
export async function animarLegado(
  material: MaterialDaAnimacao,
  { gerarPreviewComTransicoes, legendas }: PedidoAnimacaoBRV,
  relatar: Relatar,
): Promise<EdicaoLegada> {
  const { slug, pasta, roteiro, audio, cenas, motores, comAgnes } = material
  relatar(10, comAgnes ? 'Animando cenas (Agnes + Ken Burns)...' : 'Animando cenas (Ken Burns)...')
  const temporarios = pastaDosClipes(pasta)
  let comecadas = 0
  // Counts scenes as they start, so the figure stays below the 80 of the export: with four scenes
  // it goes 10, 27, 45, 62.
  const contar = (mensagem: string) => relatar(10 + Math.floor((70 * comecadas++) / cenas.length), mensagem)
  const opcoes = {
    cameraMovePorCena: cenas.map(({ cameraMove }) => cameraMove),
    vinheta: true,
    clipesExistentes: await acharProntos(material),
    ...(comAgnes && { motorPorCena: motores, slug, baseDir: pasta }),
  }
  // The seconds are counted after a failure too, because scenes that Agnes completed before it
  // have already used up part of her day.
  const clipes = await animarCenas(cenas, temporarios, contar, opcoes).finally(
    () => comAgnes && registrarConsumoAgnesBRV(material),
  )

  relatar(80, 'Exportando clipes + timeline...')
  const exportados = await exportarClipesETimeline(clipes, audio.audioPath, path.join(pasta, 'export'))
  await descartar(temporarios)
  // Null means that no film was asked for; `previewComTransicoesPath` and `mixagemAplicada` are
  // then null as well.
  const filme = gerarPreviewComTransicoes
    ? await finalizarPremium({
        ...{ pasta, roteiro, clipes, audio: audio.audioPath, legendas, relatar },
        semLegendas: (motivo) =>
          console.warn(
            motivo === null
              ? '[BRV-video][animar] AVISO: palavras.json vazio — vídeo final sem legendas queimadas.'
              : `[BRV-video][animar] AVISO: legendas queimadas puladas (${motivo}) — vídeo final segue sem legendas, render não é bloqueado.`,
          ),
      })
    : null
  const { pastaClipes, timelinePath, srtPath, audioExportado } = exportados
  return {
    ...{ totalCenas: clipes.length, pastaClipes, timelinePath, srtPath, audioExportado },
    totalClipesExportados: exportados.clipes.length,
    previewComTransicoesPath: filme?.video ?? null,
    mixagemAplicada: filme && {
      trilha: filme.mixagem.aplicouTrilha,
      whoosh: filme.mixagem.aplicouSfxWhoosh,
      impact: filme.mixagem.aplicouSfxImpact,
    },
    motorEdicao: 'legado',
  }
}
