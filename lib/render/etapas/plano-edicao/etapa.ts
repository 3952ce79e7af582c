import path from 'node:path'
import type { EventoOverlaySemantico, EventoTransicaoIdentidade } from '@/comum/video-final'
import { mensagemDe } from '@/lib/base/erro-app'
import { trocarArquivo } from '@/lib/base/pastas'
import { probarClipeAnimacao } from '@/lib/ffmpeg/clipe'
import { executarFfmpeg, limiteDoFilmeMs } from '@/lib/ffmpeg/executar'
import type { Etapa } from '@/lib/render/etapa'
import { aplicarEventosMotorSemantico } from './motor-semantico'
import { type EditingPlan, type EventoEditingPlan, gerarEditingPlan } from './plano'
import { aplicarTransicoesIdentidade } from './transicoes-identidade'

type EventoVisualDoPlano = Exclude<EventoEditingPlan, { tipoEvento: 'sfx-transicao' }>

/** What a planned event is for those who draw it on a film whose narration begins `introMs` later. */
const noFilme = ({ inicioMs, fimMs, caminho, razao, tecnicaComposicao }: EventoVisualDoPlano, introMs: number) => ({
  atMs: inicioMs + introMs,
  duracaoSeg: (fimMs - inicioMs) / 1000,
  caminho,
  tecnica: tecnicaComposicao,
  motivo: razao,
})

/** What a plan draws on a film, on the film's clock. */
const eventosDoPlano = ({ eventos }: Pick<EditingPlan, 'eventos'>, introMs: number) => ({
  transicoes: eventos
    .filter((evento) => evento.tipoEvento === 'transicao-identidade')
    .map(
      (evento): EventoTransicaoIdentidade => ({
        ...noFilme(evento, introMs),
        categoria: evento.categoriaTransicaoIdentidade,
        reposicionadoMs: null,
      }),
    ),
  overlays: eventos
    .filter((evento) => evento.tipoEvento === 'overlay-visual')
    .map(
      (evento): EventoOverlaySemantico => ({
        ...noFilme(evento, introMs),
        ...{ padrao: 'mudancaBloco', categoria: '' },
        opacidade: evento.opacidade,
        confianca: evento.confianca ?? 0,
      }),
    ),
})

/** The picture of one film with the sound of another, both as they are. */
export const juntarSomDe = (imagem: string, filme: string, saida: string): Promise<unknown> =>
  trocarArquivo(saida, async (temporario) => {
    const { duracaoSeg = 0 } = (await probarClipeAnimacao(filme)) ?? {}
    const juntar = ['-map', '0:v', '-map', '1:a', '-c', 'copy', '-movflags', '+faststart', temporario]
    await executarFfmpeg(['-y', '-i', imagem, '-i', filme, ...juntar], { limiteMs: limiteDoFilmeMs(duracaoSeg) })
  })

/** Lays over the film what the plan has for it from the editing library: transitions first, then overlays. */
export const planoDeEdicao: Etapa = {
  campoDoAviso: 'editingPlanAviso',
  avisar: (motivo) => `motor contextual da Biblioteca de Edição não pôde ser aplicado: ${motivo}`,
  async aplicar(filme, { slug, narracao, pastaExport, registrar }) {
    const plano = await gerarEditingPlan(slug)
    // A preview ends earlier than its plan.
    const eventos = plano.eventos.filter(({ inicioMs }) => inicioMs <= narracao.audioDurationMs)
    const { transicoes, overlays } = eventosDoPlano({ eventos }, filme.inicioMs)
    if (!transicoes.length && !overlays.length) return {}

    const em = (nome: string) => path.join(pastaExport, `${nome}.mp4`)
    const comTransicoes = transicoes.length
      ? await aplicarTransicoesIdentidade(filme.video, em('visual_master_com_transicoes_identidade'), transicoes)
      : { videoPath: filme.video, aplicadas: [], falhas: [] }
    if (transicoes.length) {
      const { aplicadas, falhas } = comTransicoes
      registrar(`Transições de identidade aplicadas: ${aplicadas.length} (${falhas.length} falha(s)).`)
    }
    const comOverlays = overlays.length
      ? await aplicarEventosMotorSemantico(comTransicoes.videoPath, em('visual_master_com_motor_semantico'), overlays)
      : { ...comTransicoes, aplicados: [], falhas: [] }
    if (overlays.length) {
      const { aplicados, falhas } = comOverlays
      registrar(
        `Motor semântico visual (${plano.fonteVisual}): ${aplicados.length} aplicado(s), ${falhas.length} falha(s).`,
      )
    }
    const motivos = [...comTransicoes.falhas, ...comOverlays.falhas].map(({ erro }) => erro)
    const relato = {
      transicoesIdentidadeAplicadas: comTransicoes.aplicadas,
      motorSemanticoAplicados: comOverlays.aplicados,
      editingPlanAviso: [...new Set(motivos)].join(' ') || null,
    }
    if (relato.editingPlanAviso) {
      registrar(`Aviso: o motor contextual da Biblioteca de Edição não aplicou tudo: ${relato.editingPlanAviso}`)
    }
    const camadas = { transicoes: comTransicoes, overlays: comOverlays }
    if (!comTransicoes.aplicadas.length && !comOverlays.aplicados.length)
      return { filme: { ...filme, camadas }, relato }

    const video = em('visual_master_motor_semantico_com_audio')
    try {
      await juntarSomDe(comOverlays.videoPath, filme.video, video)
    } catch (erro) {
      const editingPlanAviso = `falha ao re-anexar áudio depois do motor contextual: ${mensagemDe(erro)}`
      registrar(`Aviso: ${editingPlanAviso} — seguindo com o áudio anterior.`)
      const nada = <Evento>(eventos: Evento[]) => ({
        aplicadas: [],
        aplicados: [],
        falhas: eventos.map((evento) => ({ evento, erro: editingPlanAviso })),
      })
      const semCamadas = { transicoes: nada(transicoes), overlays: nada(overlays) }
      return { filme: { ...filme, camadas: semCamadas }, relato: { editingPlanAviso } }
    }
    registrar('Áudio re-anexado depois do motor contextual (transições de identidade/overlay são só vídeo).')
    return { filme: { ...filme, video, camadas }, relato }
  },
}
