/*
 * Turns an episode's script into spoken audio for the page and stores what later steps need to
 * know about it. responderNarracaoBRV reads the script, joins or starts the project task and
 * reports progress; narrarEpisodio does the work inside it. After the synthesis come
 * audio_meta.json, the project's voice settings and the duration of the step, in that order. A
 * synthesis that throws reaches none of these writes, so they describe the last narration that
 * succeeded.
 */
import path from 'node:path'
import { type AudioMetaBRV, escopoDoEpisodio, origemNoRoteiro, type RoteiroBRV, textoNarracao } from '@/comum/bravelo'
import { ESCOPO_VOZ_PADRAO_GERAL } from '@/comum/config-narracao'
import type { RespostaDe } from '@/comum/contratos/rotas'
import { comoTexto, type Registro } from '@/comum/registro'
import { escreverJsonAtomico } from '@/lib/base/json'
import { mudarConfigDoProjeto } from '@/lib/narracao/config-projeto'
import { comJob, executarComProgresso } from '@/lib/storage/com-job'
import { comFlushDeCusto, criarColetorCusto } from '@/lib/storage/custo'
import { atualizarJob } from '@/lib/storage/jobs'
import { tarefaDoProjeto } from '@/lib/storage/tarefas'
import { registrarDuracaoEtapa } from '@/lib/storage/telemetria'
import { exigirRegistro } from '../arquivos'
import { episodioPedido } from '../episodio-pedido'
import { gerarNarracaoBRV, type NarracaoGeradaBRV } from './gerar-narracao'

/** Narrates an episode's script, and writes down what speaks it. */
async function narrarEpisodio(
  slug: string,
  pasta: string,
  roteiro: RoteiroBRV,
  forcarFallback: boolean,
  onStatus: (mensagem: string) => void,
): Promise<NarracaoGeradaBRV> {
  const inicio = Date.now()
  // The voice settings are kept under this scope, not under the slug; the synthesis reads and the
  // update below writes under the same one.
  const escopo = escopoDoEpisodio(slug)
  const roteiroCompleto = textoNarracao(roteiro)
  const coletorCusto = criarColetorCusto()
  // The same collector goes to the wrapper and to the synthesis: one adds the cost events, the
  // other writes them to the episode's folder.
  const narracao = await comFlushDeCusto(pasta, coletorCusto, () =>
    gerarNarracaoBRV({
      slug: escopo,
      channel: ESCOPO_VOZ_PADRAO_GERAL,
      narrador: roteiro.genero,
      roteiroCompleto,
      pastaDestino: pasta,
      onStatus,
      coletorCusto,
      forcarFallback,
    }),
  )
  const { generatedAudioDurationMs, generatedAudioProvider, generatedAudioVoiceId, generatedAudioVoiceName } = narracao
  // Holds the exact text that was spoken and, in feitoDe, a mark derived from the script, so that
  // the audio can be matched with the script it was made from.
  const audio: AudioMetaBRV = {
    audioPath: narracao.audioPath,
    durationMs: generatedAudioDurationMs,
    roteiroCompleto,
    provider: generatedAudioProvider,
    voiceId: generatedAudioVoiceId,
    voiceName: generatedAudioVoiceName,
    feitoDe: origemNoRoteiro(roteiro),
  }
  await escreverJsonAtomico(path.join(pasta, 'audio_meta.json'), audio)
  await mudarConfigDoProjeto(escopo, {
    generatedAudioVoiceId,
    generatedAudioHash: narracao.generatedAudioHash,
    generatedAudioProvider,
    generatedAudioVoiceName,
    generatedAudioModel: narracao.generatedAudioModel,
    generatedAudioDurationMs,
    generatedAudioCreatedAt: narracao.generatedAudioCreatedAt,
    generatedAudioSource: narracao.generatedAudioSource,
  })
  // Covers everything since the start of the function, and is recorded for a cached narration too.
  await registrarDuracaoEtapa(pasta, 'audio', Date.now() - inicio)
  return narracao
}

type Resposta = RespostaDe<'POST /api/bravelo/gerar-audio-video'>

/** Narrates an episode for the page. Whoever asks for the same meanwhile, as a reloaded page does, gets it too. */
export async function responderNarracaoBRV(campos: Registro): Promise<Resposta> {
  const { slug, pasta } = episodioPedido(campos.slug)
  // An empty id becomes undefined, which is what the check before atualizarJob relies on.
  const jobId = comoTexto(campos.jobId) || undefined
  // Only the boolean true agrees to another voice; the string "true" does not.
  const forcarFallback = campos.forcarFallback === true
  // Read before the task starts, because the spoken text is part of the task's identity.
  const roteiro = await exigirRegistro<RoteiroBRV>(pasta, 'script.json')
  // A request counts as the same only with equal text and equal consent to the fallback. After an
  // edit of the script, or once the user agrees to another voice, it is different work.
  const identidade = [textoNarracao(roteiro), forcarFallback]
  return tarefaDoProjeto<Resposta>({ pasta }, { tipo: 'narracao', jobId }, identidade, async ({ responder }) => {
    const inicio: [number, string] = [3, 'Preparando a narração...']
    const job = { jobId, cenasAlvo: 1, contarCenas: () => 1, inicio, log: '[BRV-video][audio]' }
    // The job is opened inside the task, so its progress belongs to the request whose callback
    // runs. The bar goes from 3, where inicio left it, towards 60.
    const narracao = await comJob(job, () =>
      executarComProgresso(jobId, 3, 60, () =>
        narrarEpisodio(slug, pasta, roteiro, forcarFallback, (mensagem) => {
          console.log(`${job.log} ${mensagem}`)
          if (jobId) atualizarJob(jobId, { mensagem })
        }),
      ),
    )
    // Reached only once the job has ended well; an error in the narration leaves through the task
    // instead.
    responder({
      ok: true,
      slug,
      audioPath: narracao.audioPath,
      audioDurationMs: narracao.generatedAudioDurationMs,
      provider: narracao.generatedAudioProvider,
      voiceName: narracao.generatedAudioVoiceName,
      cache: narracao.cache,
    })
  })
}
