import { z } from 'zod'
import type { RespostaCenas } from '@/comum/contratos/storyboard'
import type { MetadadosNarracao } from '@/comum/narracao'
import { origemDasCenas } from '@/comum/situacao'
import { gerarSRTDoAlinhamento } from '@/comum/srt'
import { ErroApp } from '@/lib/base/erro-app'
import { lerPedido, textoExigido } from '@/lib/base/pedido'
import { emFila } from '@/lib/base/processo-global'
import { alinharNarracaoQV } from '@/lib/narracao/alinhamento'
import { lerMetadataExistente } from '@/lib/narracao/qv-audio-pipeline'
import { comJob } from '@/lib/storage/com-job'
import { slugDoPedido } from '@/lib/storage/pasta-projeto'
import { sanitizeNarrationText } from '@/lib/storyboard/prompts/prompt-hygiene'
import { episodioNarrado } from './episode'
import { MODES } from './pipeline-request'
import { contextOf, keepScript, type ScenesRun } from './scenes-run'
import { blocksOfReset, makeStoryboard } from './scenes-storyboard'
import { makeTimeline } from './scenes-timeline'
import { beginScenes, switchScenes } from './switch-scenes'

const PEDIDO = z.object({
  ...MODES,
  slug: textoExigido("Parâmetro 'slug' obrigatório — gere o áudio primeiro.").trim(),
  roteiro: textoExigido("Parâmetro 'roteiro' obrigatório para alinhamento."),
  titulo: z.string().trim().min(1).catch('Episódio'),
  recriar: z.boolean().catch(false),
  duracaoSolicitadaSeg: z.number().positive().optional().catch(undefined),
})

async function makeScenes(run: ScenesRun, narracao: MetadadosNarracao, duracaoSolicitadaSeg: number | undefined) {
  const { slug, titulo, roteiro, storyboardMode, report, signal } = run
  const { totalDurationSec, audioAbsPath, audioPath } = narracao
  if (!run.inWork) await keepScript(run)
  signal.throwIfAborted()

  report(10, 'Alinhando texto ao áudio...')
  const log = (mensagem: string) => report(20, mensagem)
  const alignment = await alinharNarracaoQV(roteiro, audioAbsPath, totalDurationSec, slug, run.whisperModel, log)
  report(35, `Alinhamento ${alignment.method}: ${alignment.sentences.length} frases`)
  const srt = gerarSRTDoAlinhamento(alignment.sentences)
  const srtCuesCount = srt.split(/\r?\n\r?\n/).filter((cue) => cue.trim()).length
  report(36, `Legenda: ${srtCuesCount} cues (independente do nº de cenas visuais)`)
  signal.throwIfAborted()

  report(38, 'Criando perfil visual global...')
  const context = await contextOf(run)
  report(42, `Perfil: ${context.dominantBiome} | ${context.primarySubject}`)
  const directed = storyboardMode || (await blocksOfReset(run)) !== null
  const { timeline, createdAt, ...counts } = await (directed ? makeStoryboard : makeTimeline)(run, alignment, context)

  const legenda = { srt, srtCuesCount }
  const narrado = { roteiro, narracao, legenda, duracaoSolicitadaSeg, storyboardMode }
  const feitoDe = origemDasCenas(run.narratedAt, createdAt)
  const episodio = await switchScenes(run, { ...episodioNarrado(titulo, timeline, narrado), feitoDe })
  if (run.inWork) await keepScript(run)
  return {
    episodio,
    slug,
    totalDurationSec,
    totalShots: timeline.totalShots,
    ...counts,
    alignmentMethod: alignment.method,
    audioPath,
    storyboardMode,
  }
}

/** Turns a narrated script into its pictures' prompts, and answers the episode made of them. */
export async function gerarCenas(corpo: Record<string, unknown>, pagina: AbortSignal): Promise<RespostaCenas> {
  const { jobId, duracaoSolicitadaSeg, ...pedido } = lerPedido(PEDIDO, corpo)
  const slug = slugDoPedido(pedido.slug)
  return comJob(
    {
      jobId,
      cenasAlvo: 10,
      contarCenas: ({ totalShots }: RespostaCenas) => totalShots,
      pagina,
      inicio: [2, 'Lendo áudio gerado...'],
      log: '[cenas]',
    },
    async ({ relatar: report, sinal: signal, noProjeto }) => {
      const narracao = await lerMetadataExistente(slug)
      if (!narracao?.totalDurationSec)
        throw new ErroApp(400, 'Áudio não encontrado. Execute /api/roteiro-pipeline/dublar primeiro.')
      report(5, `Áudio encontrado: ${narracao.totalDurationSec.toFixed(1)}s`)
      const narratedAt = narracao.generatedAt ?? ''
      const roteiro = sanitizeNarrationText(pedido.roteiro)
      const begin = async () => {
        signal.throwIfAborted()
        const place = await beginScenes(slug, pedido.recriar, narratedAt)
        const run = { ...pedido, ...place, slug, roteiro, narratedAt, cutAt: 44, report, signal }
        return makeScenes(run, narracao, duracaoSolicitadaSeg)
      }
      // A prompt that is being written anew is waited for, and then found.
      return noProjeto(slug, [pedido, duracaoSolicitadaSeg], () => emFila(`diretor:${slug}`, begin)).catch((falha) => {
        throw signal.aborted ? new Error('Segmentação cancelada pelo usuário.', { cause: falha }) : falha
      })
    },
  )
}
