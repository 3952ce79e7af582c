import path from 'node:path'
import { ASSINATURA_LOGO_CONFIG_PADRAO } from '@/lib/ajustes/stores'
import { darNome, descartar, trocarArquivo } from '@/lib/base/pastas'
import { criarPasta } from '@/lib/base/pastas-do-pedido'
import type { Etapa } from '@/lib/render/etapa'
import { construirAudioComIntro } from './audio-com-intro'
import { construirIntroEPrependar, type IntroMontada } from './montar'

const comoSegundos = (duracaoSeg: number | null | undefined, semEla: string) =>
  duracaoSeg == null ? semEla : `${duracaoSeg.toFixed(2)}s`

const resumir = ({ coldOpen, aberturaRender, assinaturaInfo, offsetMs }: IntroMontada) =>
  `Introdução aplicada — cold-open: ${comoSegundos(coldOpen?.duracaoSeg, 'não configurado')}, ` +
  `abertura: ${aberturaRender.duracaoSeg}s, assinatura: ${comoSegundos(assinaturaInfo.duracaoSeg, 'não aplicada')} ` +
  `— timestamps deslocados em ${offsetMs}ms.`

/** Cold open, title card and logo in front of picture and narration: from here on all of the film comes later. */
export const introducao: Etapa = {
  campoDoAviso: 'aberturaAviso',
  avisar: (motivo) => `falha ao gerar introdução completa: ${motivo} — seguindo sem introdução.`,
  async aplicar(filme, { slug, opcoes, pastaExport, pastaDeTrabalho, registrar }) {
    const { abertura, assinatura = ASSINATURA_LOGO_CONFIG_PADRAO, arquivoTecladoCanal, sfx } = opcoes
    if (!abertura?.ativada) return {}
    registrar(`Renderizando introdução completa (cold-open + abertura ${abertura.duracaoSeg}s + assinatura)...`)
    const pastaTrabalho = path.join(pastaDeTrabalho, 'introducao')
    await criarPasta(pastaTrabalho)
    const liberarDisco = async (erro: unknown) => {
      await descartar(pastaTrabalho)
      throw erro
    }
    const intro = await construirIntroEPrependar({
      ...{ slug, abertura, assinatura, arquivoLogo: assinatura.arquivo, videoPrincipal: filme.video, pastaTrabalho },
      ...{ arquivoTeclado: arquivoTecladoCanal, comTeclado: sfx?.ativado ?? true },
    }).catch(liberarDisco)
    const { motivo, aplicada } = intro.assinaturaInfo
    const semLogo = assinatura.ativada && assinatura.arquivo && !aplicada ? [motivo] : []
    for (const aviso of [...intro.avisos, ...semLogo]) registrar(`Aviso (introdução): ${aviso}`)

    const [video, som] = ['visual_master_com_intro.mp4', 'audio_master_com_intro.wav'].map((nome) =>
      path.join(pastaExport, nome),
    ) as [string, string]
    await construirAudioComIntro(filme.som, intro.segmentosAudioIntro, som).catch(liberarDisco)
    await trocarArquivo(video, (temporario) => darNome(intro.videoPath, temporario))
    registrar(resumir(intro))
    const { coldOpen, aberturaRender, assinaturaInfo, offsetMs } = intro
    return {
      filme: { ...filme, video, som, inicioMs: filme.inicioMs + offsetMs, introducao: intro },
      relato: {
        aberturaAplicada: true,
        aberturaDuracaoSeg: aberturaRender.duracaoSeg,
        aberturaAviso: intro.avisos.join(' ') || null,
        assinaturaAplicada: assinaturaInfo.aplicada,
        assinaturaDuracaoSeg: assinaturaInfo.duracaoSeg,
        assinaturaAviso: assinatura.ativada ? assinaturaInfo.motivo : null,
        ganchosColdOpen: coldOpen && { duracaoSeg: coldOpen.duracaoSeg, ganchosCount: coldOpen.ganchos.length },
        offsetMsIntro: offsetMs,
      },
    }
  },
}
