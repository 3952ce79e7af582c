import { existsSync } from 'node:fs'
import path from 'node:path'
import { MENSAGEM_SEM_SRT } from '@/comum/legendas'
import type { Etapa } from '@/lib/render/etapa'
import { caminhoSRT } from '@/lib/storage/pasta-projeto'
import { finalizarImagem } from './no-master'
import { exportarSRTSeparado } from './queimar-legendas'

/** The subtitles as a file beside the film, for players and platforms that show their own. */
export const srtSeparado: Etapa = {
  avisar: (motivo) => `falha ao exportar SRT separado: ${motivo}`,
  async aplicar({ inicioMs }, { slug, opcoes, pastaExport, registrar }) {
    if (!opcoes.legendas?.exportarSrtSeparado) return {}
    const srt = caminhoSRT(slug)
    if (!existsSync(srt)) throw new Error(MENSAGEM_SEM_SRT)
    const srtExportadoPath = await exportarSRTSeparado(srt, pastaExport, inicioMs)
    registrar(`legenda.srt exportado separadamente em ${srtExportadoPath}.`)
    return { relato: { srtExportadoPath } }
  },
}

/** What is drawn over the whole picture. Each of the two tells its own failure. */
export const legendasEMarcaDagua: Etapa = {
  avisar: (motivo) => `falha ao finalizar a imagem: ${motivo}`,
  async aplicar(filme, { slug, opcoes, pastaExport, registrar }) {
    const { legendas, marcaDagua } = opcoes
    if (!legendas?.ativado && !marcaDagua?.ativado) return {}
    if (legendas?.ativado) {
      const { modo, estilo, cor } = legendas
      registrar(`Queimando legendas (modo "${modo}", estilo "${estilo}", cor "${cor}") no master...`)
    }
    if (marcaDagua?.ativado) registrar(`Aplicando marca-d'água (posição "${marcaDagua.posicao}")...`)

    const [comLegendas, comMarcaDagua] = ['subtitles', 'watermark'].map((nome) =>
      path.join(pastaExport, `visual_master_with_${nome}.mp4`),
    ) as [string, string]
    const feito = await finalizarImagem({
      ...{ slug, video: filme.video, offsetMs: filme.inicioMs, legendas, marcaDagua },
      ...{ comLegendas, comMarcaDagua },
    })
    const { video, legendasQueimadas, legendaErro } = feito
    const { aplicou, aviso } = feito.marcaDagua
    if (legendasQueimadas) registrar('visual_master_with_subtitles.mp4 gerado.')
    if (legendaErro) registrar(`Aviso: falha ao queimar legendas: ${legendaErro}`)
    if (aplicou) registrar('visual_master_with_watermark.mp4 gerado.')
    if (aviso) registrar(`Aviso: marca-d'água não aplicada: ${aviso}`)
    return {
      filme: { ...filme, video },
      relato: {
        visualMasterWithSubtitlesPath: legendasQueimadas ? comLegendas : null,
        legendaErro,
        marcaDaguaAplicada: aplicou,
        marcaDaguaAviso: aviso,
      },
    }
  },
}
