/*
 * Answers a request for an episode's scenes with their number and the way the words were timed,
 * not with the scenes themselves. The material is read and checked before the task starts; inside
 * it, scenes already in the folder are preferred, and new ones are made only where those can't be
 * used. Progress goes to the log and, if the request names a job, to that job as well.
 */
import type { AudioMetaBRV, RoteiroBRV } from '@/comum/bravelo'
import type { RespostaDe } from '@/comum/contratos/rotas'
import { comoTexto, type Registro } from '@/comum/registro'
import { ErroApp } from '@/lib/base/erro-app'
import { comJob, executarComProgresso } from '@/lib/storage/com-job'
import { atualizarJob } from '@/lib/storage/jobs'
import { tarefaDoProjeto } from '@/lib/storage/tarefas'
import { acharArquivo, exigirRegistro } from '../arquivos'
import { lerEscrita } from '../episodio-guardado'
import { episodioPedido } from '../episodio-pedido'
import { duraComoDito } from '../narracao/narracao-guardada'
import { lerCenasProduzidas, type MaterialDasCenas, produzirCenas } from './etapa-cenas'

async function lerMaterial(pasta: string): Promise<MaterialDasCenas> {
  const roteiro = await exigirRegistro<RoteiroBRV>(pasta, 'script.json')
  const audio = await exigirRegistro<AudioMetaBRV>(pasta, 'audio_meta.json')
  // Stops before any transcription when the sound does not last as long as its record says, since
  // scenes are later measured against that recorded length.
  if (!(await duraComoDito(acharArquivo(audio.audioPath, pasta), audio.durationMs))) {
    throw new ErroApp(
      409,
      'A narração deste episódio não está completa. Gere o áudio de novo: o que já está pago é aproveitado.',
    )
  }
  const { tom, pesquisa } = await lerEscrita(pasta, roteiro)
  return { pasta, roteiro, audio, pesquisa, tom }
}

type Resposta = RespostaDe<'POST /api/bravelo/gerar-cenas-video'>

/** Cuts an episode into scenes for the page. Whoever asks for the same meanwhile, as a reloaded page does, gets them too. */
export async function responderCenasBRV(campos: Registro): Promise<Resposta> {
  const { slug, pasta } = episodioPedido(campos.slug)
  // Empty text becomes undefined, which relatar reads as having no job to update.
  const jobId = comoTexto(campos.jobId) || undefined
  const material = await lerMaterial(pasta)
  // The audio record and the tone stand for the work when requests are compared.
  const identidade = [material.audio, material.tom]
  return tarefaDoProjeto<Resposta>({ pasta }, { tipo: 'cenas', jobId }, identidade, async ({ responder }) => {
    const inicio: [number, string] = [3, 'Transcrevendo áudio...']
    const log = '[BRV-video][cenas]'
    const contarCenas = ({ cenas }: Awaited<ReturnType<typeof produzirCenas>>) => cenas.length
    const relatar = (mensagem: string) => {
      console.log(`${log} ${mensagem}`)
      if (jobId) atualizarJob(jobId, { mensagem })
    }
    const { cenas, method } = await comJob({ jobId, cenasAlvo: 1, contarCenas, inicio, log }, () =>
      executarComProgresso(
        jobId,
        3,
        60,
        async () => (await lerCenasProduzidas(material)) ?? produzirCenas(material, relatar),
      ),
    )
    responder({ ok: true, slug, totalCenas: cenas.length, metodoTranscricao: method })
  })
}
