import { type MotorRoteiro, ROTULOS_MOTOR_ROTEIRO } from '@/comum/roteiro'
import { esperar } from '@/lib/base/com-limite'
import { atualizarJob, obterJob, sinalDoJob } from '@/lib/storage/jobs'
import { chamarMotorRoteiro, ErroProvedorRoteiro } from './chamar-motor'

/** Free plans count by the minute. */
const ESPERA_MAXIMA_SEG = 65

/** Waits, and says so in the job. */
async function aguardarServico(motor: MotorRoteiro, segundos: number, jobId = '', sinal?: AbortSignal): Promise<void> {
  const mensagem = obterJob(jobId)?.mensagem
  const quando = `Continuando em ${Math.ceil(segundos)} s...`
  atualizarJob(jobId, { mensagem: `${ROTULOS_MOTOR_ROTEIRO[motor]} atingiu o limite por minuto. ${quando}` })
  await esperar(segundos * 1_000, sinal)
  atualizarJob(jobId, { mensagem })
}

interface PedidoDeCenas {
  prompt: string
  temperatura: number
  numCenas: number
  motorRoteiro?: MotorRoteiro
  jobId?: string
  /** Aborted with the job: nothing more is ordered. */
  sinal?: AbortSignal
  /** Surrounds each call, but not the wait between them. */
  chamar?: (pedir: () => Promise<unknown>) => Promise<unknown>
}

/**
 * A model's whole answer to a prompt that asks for scenes. On a free plan, every long script meets the limit of the chosen
 * service after its first scenes: when that service says that it is free again soon, it is waited for once.
 */
export async function pedirCenas(pedido: PedidoDeCenas): Promise<unknown> {
  const { prompt, temperatura, numCenas, motorRoteiro, jobId } = pedido
  const { sinal = sinalDoJob(jobId ?? ''), chamar = (pedir) => pedir() } = pedido
  const pedir = () => chamar(() => chamarMotorRoteiro(prompt, temperatura, motorRoteiro, numCenas, sinal))
  try {
    return await pedir()
  } catch (erro) {
    if (!(erro instanceof ErroProvedorRoteiro)) throw erro
    const { provider, retryAfterSeconds: segundos } = erro
    if (segundos === null || segundos > ESPERA_MAXIMA_SEG) throw erro
    await aguardarServico(provider, segundos, jobId, sinal)
    return pedir()
  }
}

/** Whether the chosen service is at a limit that no waiting ends: its plan has no room for so long an answer. */
export const semEspaco = (erro: unknown): boolean =>
  erro instanceof ErroProvedorRoteiro && erro.statusHttp === 429 && erro.retryAfterSeconds === null

/** Asks for scenes, and for half as many as long as the chosen service has no room for them. */
export async function comMenosCenas<T>(numCenas: number, pedir: (numCenas: number) => Promise<T>): Promise<T> {
  try {
    return await pedir(numCenas)
  } catch (erro) {
    if (!semEspaco(erro) || numCenas < 2) throw erro
    return comMenosCenas(Math.ceil(numCenas / 2), pedir)
  }
}
