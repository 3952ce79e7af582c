import path from 'node:path'
import { FPS } from '@/comum/constantes'
import type { GanchoPlanejado, ResultadoPrevia60s } from '@/comum/previa'
import type { EventoTimelineSfx } from '@/comum/referencias'
import { arquivoEfetivoDoEvento, obterOuCriarTimelineSfxReferencia } from '@/lib/bibliotecas/timeline-sfx'
import { retocarFilme } from '@/lib/ffmpeg/retoques'
import type { Etapa, Filme, Obra } from '@/lib/render/etapa'
import { juntarSomDe } from '@/lib/render/etapas/plano-edicao/etapa'
import { misturarSfx, type OpcoesMixagemSfx } from '@/lib/render/etapas/sfx/etapa'
import { carregarGanchosPlanejados } from './planned-hooks'

/** What only previews have: what their own stages did. */
export type SoDaPrevia = Pick<
  ResultadoPrevia60s,
  'ganchosPlanejados' | 'sfxReferenciaEventos' | 'timelineSfxReferenciaId'
>

interface CortePreto {
  gancho: GanchoPlanejado
  atMsFinal: number
  duracaoPretoMs: number
}

/** Lets the picture of a film go black for moments. It loses its sound. */
export async function aplicarCortesPretosGanchos(video: string, saida: string, cortes: CortePreto[]): Promise<void> {
  const pretos = cortes
    .toSorted((a, b) => a.atMsFinal - b.atMsFinal)
    .map(({ atMsFinal, duracaoPretoMs }) => {
      const quadros = Math.round((duracaoPretoMs * FPS) / 1000)
      const de = Math.round((atMsFinal * FPS) / 1000)
      const grafo = `[filme]drawbox=color=black:t=fill:enable='lt(n,${quadros})'[pronto]`
      return { de, ate: de + quadros, entradas: [], grafo }
    })
  const falha = (await retocarFilme(video, pretos, saida)).find((motivo) => motivo !== null)
  if (falha) throw new Error(falha)
}

const cortesPretos = (feito: SoDaPrevia): Etapa => ({
  avisar: (motivo) => `Ganchos planejados (cortes secos) não puderam ser aplicados: ${motivo}`,
  async aplicar(filme, { slug, narracao, pastaExport }) {
    const { fonte, ganchos } = await carregarGanchosPlanejados(slug)
    feito.ganchosPlanejados = { fonte, ganchos, aplicados: [] }
    const cortes = ganchos
      .filter(({ cortePreto, fimEstimadoMs }) => cortePreto && fimEstimadoMs <= narracao.audioDurationMs)
      .map((gancho) => ({
        gancho,
        atMsFinal: gancho.inicioEstimadoMs + filme.inicioMs,
        duracaoPretoMs: gancho.fimEstimadoMs - gancho.inicioEstimadoMs,
      }))
    if (!cortes.length) return {}
    const [mudo, video] = ['cortes_secos_sem_som.mp4', 'cortes_secos.mp4'].map((nome) =>
      path.join(pastaExport, nome),
    ) as [string, string]
    await aplicarCortesPretosGanchos(filme.video, mudo, cortes)
    await juntarSomDe(mudo, filme.video, video)
    feito.ganchosPlanejados.aplicados = cortes.map(({ gancho: { ordem }, ...corte }) => ({ ordem, ...corte }))
    return { filme: { ...filme, video } }
  },
})

/** The film with more effects in it. */
async function comSfx(
  filme: Filme,
  eventos: OpcoesMixagemSfx['eventos'],
  nome: string,
  { opcoes, pastaExport }: Obra,
): Promise<{ filme?: Filme }> {
  if (!eventos.length) return {}
  const [video, som] = [path.join(pastaExport, `${nome}.mp4`), path.join(pastaExport, `${nome}.wav`)]
  const limiterAtivado = opcoes.preMix?.limiterAtivado ?? true
  const sons = { som: filme.som, mixagem: som }
  await misturarSfx(filme.video, video, { eventos, volumePercent: 100, limiterAtivado }, sons)
  return { filme: { ...filme, video, som } }
}

const sonsDosGanchos = (feito: SoDaPrevia): Etapa => ({
  avisar: (motivo) => `SFX dos ganchos planejados não pôde ser mixado: ${motivo}`,
  aplicar(filme, obra) {
    const { ganchos, aplicados } = feito.ganchosPlanejados
    const eventos = aplicados.flatMap(({ ordem, atMsFinal: atMs }) => {
      const gancho = ganchos.find((um) => um.ordem === ordem)
      if (!gancho?.sfx) return []
      const { sfx: caminho, sfxDuracaoRecortadaSeg: cortarEmSeg, intensidade } = gancho
      return [{ atMs, caminho, cortarEmSeg, volumePercent: Math.round(100 * intensidade) }]
    })
    return comSfx(filme, eventos, 'com_ganchos_sfx', obra)
  },
})

function motivoDoEvento({ escolhaManual, regraFixa, candidatos }: EventoTimelineSfx): string {
  if (escolhaManual) return 'Escolhido manualmente (exceção)'
  if (regraFixa) return 'SFX oficial de tela preta/corte (regra fixa do SCRIPT EDIT 1)'
  return `Oficial ausente da biblioteca — fallback por similaridade (~${candidatos[0]?.confianca ?? 0}%)`
}

const sfxDaReferencia = (feito: SoDaPrevia, referencia: string): Etapa => ({
  avisar: (motivo) => `Falha ao identificar/aplicar SFX da referência: ${motivo}`,
  async aplicar(filme, obra) {
    const janelaSeg = obra.narracao.audioDurationSec
    const { eventos } = await obterOuCriarTimelineSfxReferencia(obra.slug, referencia, janelaSeg)
    feito.timelineSfxReferenciaId = referencia
    const tocados = eventos.flatMap((evento) => {
      const { tSegAdaptado, ajusteTimingMs, volumePercent, tipoEvento: tipo } = evento
      const caminho = arquivoEfetivoDoEvento(evento)
      if (!caminho || tSegAdaptado > janelaSeg) return []
      const atMs = Math.round(1000 * tSegAdaptado) + filme.inicioMs + ajusteTimingMs
      return [{ tipo, nome: path.basename(caminho), atMs, caminho, motivo: motivoDoEvento(evento), volumePercent }]
    })
    feito.sfxReferenciaEventos = tocados.map(({ volumePercent: _, ...evento }) => evento)
    return comSfx(filme, tocados, 'com_sfx_referencia', obra)
  },
})

/** The stages that a preview has beside the film's, with what they do written into `feito`. */
export const etapasDaPrevia = (feito: SoDaPrevia, referencia: string | null) => ({
  cortesPretos: cortesPretos(feito),
  sons: [sonsDosGanchos(feito), ...(referencia ? [sfxDaReferencia(feito, referencia)] : [])],
})
