import { type MotorRoteiro, ROTULOS_MOTOR_ROTEIRO } from '@/comum/roteiro'
import { AgnesApiError } from '@/lib/agnes/cliente'
import { mensagemDe } from '@/lib/base/erro-app'
import { emCadeia } from './cadeia'
import { FalhaDoServico } from './falha-do-servico'
import { MOTORES, type Motor } from './motores'

/** The failure of the service that the user chose. */
export class ErroProvedorRoteiro extends Error {
  override name = 'ErroProvedorRoteiro'
  provider: MotorRoteiro
  statusHttp: number | null
  retryAfterSeconds: number | null

  constructor(
    provider: MotorRoteiro,
    statusHttp: number | null,
    mensagem: string,
    retryAfterSeconds: number | null = null,
  ) {
    super(mensagem)
    this.provider = provider
    this.statusHttp = statusHttp
    this.retryAfterSeconds = retryAfterSeconds
  }
}

/** Tried in turn when the user chose none. OpenRouter may cost money and must be chosen. */
const ORDEM_AUTOMATICA: MotorRoteiro[] = ['groq', 'github', 'gemini', 'agnes']

const TOKENS_POR_CENA = 550

/** Room for the answer: it grows with the scenes that are asked for. */
const maxTokensPara = (numCenas?: number | null): number =>
  numCenas ? Math.min(65_536, Math.max(8_192, Math.ceil(TOKENS_POR_CENA * numCenas))) : 16_384

function erroDoProvedor(motor: MotorRoteiro, erro: unknown): ErroProvedorRoteiro {
  const status = erro instanceof FalhaDoServico || erro instanceof AgnesApiError ? erro.statusHttp : null
  const espera = erro instanceof FalhaDoServico ? erro.retryAfterSeconds : null
  return new ErroProvedorRoteiro(motor, status, mensagemDe(erro), espera)
}

async function chamarEscolhido(motor: MotorRoteiro, escrever: (motor: Motor) => Promise<unknown>): Promise<unknown> {
  if (!(await MOTORES[motor].configurado())) {
    throw new ErroProvedorRoteiro(motor, null, `${ROTULOS_MOTOR_ROTEIRO[motor]} não está configurado.`)
  }
  try {
    return await escrever(MOTORES[motor])
  } catch (erro) {
    throw erroDoProvedor(motor, erro)
  }
}

/**
 * The JSON that a text service answers to a prompt which asks for `numCenas` scenes. Only the chosen service is asked;
 * without a choice, the first configured one that answers. Once `sinal` is aborted, none is.
 */
export async function chamarMotorRoteiro(
  prompt: string,
  temperatura = 1,
  motorRoteiro?: MotorRoteiro,
  numCenas?: number | null,
  sinal?: AbortSignal,
): Promise<unknown> {
  const minTokens = numCenas ? TOKENS_POR_CENA * numCenas : undefined
  const escrever = async (motor: Motor) => {
    sinal?.throwIfAborted()
    return motor.escrever(prompt, temperatura, maxTokensPara(numCenas), minTokens, sinal)
  }
  if (motorRoteiro) return chamarEscolhido(motorRoteiro, escrever)

  const pedidos = ORDEM_AUTOMATICA.map((motor) => [motor, () => escrever(MOTORES[motor])] as const)
  return emCadeia(pedidos, {
    segue: (mensagem, motor) => {
      const motivo = mensagem.slice(0, 80)
      console.warn(`[roteiro] ${motor} falhou (${motivo}), tentando próximo (nenhuma escolha explícita foi feita)...`)
      return true
    },
    ninguem: () =>
      'Nenhuma IA disponível. Configure GROQ_API_KEY, GITHUB_TOKEN, GEMINI_API_KEY ou AGNES_API_KEY no .env.local',
  })
}
