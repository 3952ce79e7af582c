/*
 * Answers a request for an episode: it validates the body, runs the generation as a job and, where
 * a project is named, continues from the stored checkpoint. The page's signal and a time limit are
 * combined, so either can end the work. A checkpoint is used only if it belongs to the same
 * script, and it is removed only once nothing is left to do. Failures pass through one function,
 * which decides whether the caller hears of a pause, a timeout or an error.
 */
import { z } from 'zod'
import type { RespostaGerarQuorvel } from '@/comum/contratos/storyboard'
import { contarPalavras } from '@/comum/texto'
import { ateCancelar } from '@/lib/base/com-limite'
import { ErroApp, ehErroApp, mensagemDe } from '@/lib/base/erro-app'
import { ultimoComponente } from '@/lib/base/pastas'
import { lerPedido, textoExigido } from '@/lib/base/pedido'
import { comJob } from '@/lib/storage/com-job'
import { atualizarJob } from '@/lib/storage/jobs'
import { exigirSlug } from '@/lib/storage/pasta-projeto'
import { createDocumentaryContext } from '@/lib/storyboard/context/documentary-context'
import { type CheckpointGeracao, carregarCheckpoint, ehDoRoteiro, limparCheckpoint } from './checkpoint'
import { gerarEpisodioQuorvelBatched } from './quorvel-batched'
import { TITULO_QUORVEL } from './quorvel-episode'
import { obterDiagnostico } from './quorvel-log'

const LIMITE_MS = 270_000
const PALAVRAS_POR_CENA = 30

/**
 * Except for the script, a field of the wrong kind falls back to a default instead of rejecting
 * the request: a negative `totalSeg` becomes undefined, and a blank title becomes the standard
 * one.
 */
const PEDIDO = z.object({
  roteiro: textoExigido('Envie o roteiro completo do Quorvel.'),
  totalSeg: z.number().positive().optional().catch(undefined),
  jobId: z.string().catch(''),
  slug: z.string().trim().catch(''),
  retomar: z.boolean().catch(false),
  somenteCenasComErro: z.boolean().catch(false),
  somenteCenas: z.boolean().catch(false),
  titulo: z.string().trim().min(1).catch(TITULO_QUORVEL),
})

type Pedido = z.infer<typeof PEDIDO>

/**
 * One scene for every 30 words, but at least five: 300 words give 10, and 60 words give 5 rather
 * than 2.
 */
const cenasAlvo = (roteiro: string): number => Math.max(5, Math.round(contarPalavras(roteiro) / PALAVRAS_POR_CENA))

/** Where an earlier run for this script stood; a job that follows begins there. */
async function retomarDe({ slug, roteiro, jobId }: Pedido): Promise<CheckpointGeracao | null> {
  const checkpoint = await carregarCheckpoint(slug)
  // A project may hold a record of another script, whose scenes must not enter this episode.
  if (!checkpoint || !ehDoRoteiro(checkpoint, roteiro)) return null
  const { cemasProcessadas = 0, totalCenas } = checkpoint
  if (jobId && cemasProcessadas > 0) {
    const total = totalCenas ?? cenasAlvo(roteiro)
    // Progress resumes from 20 and is capped at 90: 5 of 10 scenes give 56, while 10 of 10 would
    // give 92. The inner maximum avoids dividing by a total of zero.
    const percentual = Math.min(90, Math.round(20 + (cemasProcessadas / Math.max(total, 1)) * 72))
    atualizarJob(jobId, { percentual, mensagem: `Retomando: ${cemasProcessadas} de ${total} cenas processadas` })
  }
  return checkpoint
}

async function gerar(pedido: Pedido, retomar: boolean, sinal: AbortSignal) {
  const { roteiro, titulo, slug, jobId, totalSeg, somenteCenas, somenteCenasComErro } = pedido
  // Without a slug there is no project to load from, so a wish to resume has no effect.
  const checkpoint = slug && retomar ? await retomarDe(pedido) : null
  const lerRoteiro = () => createDocumentaryContext(roteiro, titulo, sinal)
  // The context is created only if the checkpoint holds none, and not at all when scenes alone are
  // wanted.
  const visualBible = checkpoint?.visualBible ?? (somenteCenas ? undefined : await lerRoteiro())
  const episodio = await gerarEpisodioQuorvelBatched({
    ...{ roteiro, totalSeg, jobId, slug: slug || undefined, checkpoint, visualBible },
    ...{ somenteCenas, somenteCenasComErro, cancelSignal: sinal },
  })
  // Nobody hears of what was finished after the end: it stays for whoever asks again.
  sinal.throwIfAborted()
  // The record stays while prompts are still to be asked for or some scenes have failed, since a
  // later request needs it to go on.
  if (slug && !episodio.scenesReady && !episodio.cenasComErro?.length) await limparCheckpoint(slug)
  return episodio
}

function contarFalha(erro: unknown, { slug }: Pedido, saiu: boolean, demorou: boolean): ErroApp {
  // An error named AbortError counts as a pause even if neither flag is set, and a pause takes
  // precedence over a timeout in the message.
  const pausado = saiu || (erro as Error | null)?.name === 'AbortError'
  console.log('[QV-Route]', pausado ? 'Cancelado pelo cliente' : 'Erro:', mensagemDe(erro).slice(0, 100))
  // Such an error already carries its own answer and is passed on unchanged, without the data for
  // resuming.
  if (ehErroApp(erro)) return erro
  const mensagem = pausado
    ? "Geração pausada — use 'Continuar geração' para retomar."
    : demorou
      ? 'Geração excedeu 270s — use "Continuar geração" para retomar.'
      : mensagemDe(erro)
  const dados = { podeRetomar: slug !== '', pausado, diagnostico: obterDiagnostico() }
  // A pause is answered with 200 because it is an expected end, not a failure.
  return new ErroApp(pausado ? 200 : 500, mensagem, { dados, cause: erro })
}

/** Makes a script's episode scene by scene, or goes on with one that was interrupted. */
export async function gerarQuorvel(corpo: unknown, pagina: AbortSignal): Promise<RespostaGerarQuorvel> {
  const pedido = lerPedido(PEDIDO, corpo)
  const { roteiro, slug, jobId, totalSeg, titulo, somenteCenas } = pedido
  if (slug) exigirSlug(ultimoComponente(slug))
  // The clock starts here, before the job does, so time spent waiting inside `comJob` counts too.
  const limite = AbortSignal.timeout(LIMITE_MS)
  return comJob(
    {
      jobId,
      cenasAlvo: cenasAlvo(roteiro),
      // The prompts of scenes alone are asked for next, under the same job.
      contarCenas: ({ episodio, scenesReady }: RespostaGerarQuorvel) =>
        scenesReady ? undefined : episodio.cenas.length,
      pagina: AbortSignal.any([pagina, limite]),
      inicio: [3, 'Iniciando pipeline Quorvel...'],
    },
    async ({ sinal, noProjeto }) => {
      const continua = pedido.retomar || pedido.somenteCenasComErro
      // Work resumes if the request asked for it, if only failed scenes are to be redone, or if
      // `noProjeto` passes true.
      const trabalhar = (retomada: boolean) => gerar(pedido, continua || retomada, sinal)
      // Whichever way it was asked for, a run for this script ends in the same episode.
      const identidade = ['por cena', roteiro, totalSeg, titulo, somenteCenas]
      try {
        // The scene in hand is still finished and stored after an end that is answered at once.
        const episodio = await ateCancelar(slug ? noProjeto(slug, identidade, trabalhar) : trabalhar(false), sinal)
        const { cenasComErro = [], scenesReady = false } = episodio
        const completadoComErros = cenasComErro.length > 0
        return { episodio, cenasComErro, completadoComErros, scenesReady, diagnostico: obterDiagnostico() }
      } catch (erro) {
        // Leaving counts as such only while the limit has not run out; after that the end is told
        // as a timeout.
        throw contarFalha(erro, pedido, sinal.aborted && !limite.aborted, limite.aborted)
      }
    },
  )
}
