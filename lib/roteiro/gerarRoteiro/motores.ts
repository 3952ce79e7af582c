import { type MotorRoteiro, ROTULOS_MOTOR_ROTEIRO } from '@/comum/roteiro'
import { AgnesApiError } from '@/lib/agnes/cliente'
import { agnesJSON } from '@/lib/agnes/texto'
import { mensagemDe } from '@/lib/base/erro-app'
import { trocaDeModelo } from '@/lib/ia-texto/aprendido'
import { FalhaDoServico } from '@/lib/ia-texto/falha-do-servico'
import { geminiJSON, temChaveGemini } from '@/lib/ia-texto/gemini'
import { githubModelsJSON, temChaveGitHub } from '@/lib/ia-texto/github-models'
import { groqJSON, temChaveGroq } from '@/lib/ia-texto/groq'
import { openrouterJSON, temChaveOpenRouterSegura } from '@/lib/ia-texto/openrouter'
import { obterAgnesApiKey } from '@/lib/secrets/config-usuario'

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

interface Motor {
  configurado: () => boolean | Promise<boolean>
  escrever: (prompt: string, temperatura: number, maxTokens: number, minTokens?: number) => Promise<unknown>
}

const MOTORES: Record<MotorRoteiro, Motor> = {
  groq: { configurado: temChaveGroq, escrever: groqJSON },
  github: { configurado: temChaveGitHub, escrever: githubModelsJSON },
  gemini: {
    configurado: temChaveGemini,
    escrever: (prompt, temperatura, maxTokens) => geminiJSON(prompt, temperatura, maxTokens),
  },
  agnes: { configurado: async () => Boolean(await obterAgnesApiKey()), escrever: agnesJSON },
  openrouter: { configurado: temChaveOpenRouterSegura, escrever: openrouterJSON },
}

/** Tried in turn when the user chose none. OpenRouter may cost money and must be chosen. */
const ORDEM_AUTOMATICA: MotorRoteiro[] = ['groq', 'github', 'gemini', 'agnes']

/** Which services have a key, in their fixed order. */
export async function motoresConfigurados(): Promise<Record<MotorRoteiro, boolean>> {
  const configurados = {} as Record<MotorRoteiro, boolean>
  for (const motor of Object.keys(ROTULOS_MOTOR_ROTEIRO) as MotorRoteiro[]) {
    configurados[motor] = await MOTORES[motor].configurado()
  }
  return configurados
}

/** Refuses to begin without any key. A GitHub token alone does not suffice. */
export async function exigirMotorRoteiroConfigurado(): Promise<void> {
  for (const motor of ['groq', 'gemini', 'agnes', 'openrouter'] as const) {
    if (await MOTORES[motor].configurado()) return
  }
  throw new Error('Configure GROQ_API_KEY, GEMINI_API_KEY ou AGNES_API_KEY no .env.local para gerar roteiros.')
}

/** Tells that another model than the user's own has written, because that one is gone. */
export function avisoDeTroca(motor: MotorRoteiro | undefined): string | undefined {
  const troca = motor && trocaDeModelo(ROTULOS_MOTOR_ROTEIRO[motor])
  return (
    troca &&
    `O modelo ${troca.pedido} não existe mais no ${ROTULOS_MOTOR_ROTEIRO[motor]}; ${troca.usado} escreveu em seu lugar.`
  )
}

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
 * without a choice, the first configured one that answers.
 */
export async function chamarMotorRoteiro(
  prompt: string,
  temperatura = 1,
  motorRoteiro?: MotorRoteiro,
  numCenas?: number | null,
): Promise<unknown> {
  const minTokens = numCenas ? TOKENS_POR_CENA * numCenas : undefined
  const escrever = (motor: Motor) => motor.escrever(prompt, temperatura, maxTokensPara(numCenas), minTokens)
  if (motorRoteiro) return chamarEscolhido(motorRoteiro, escrever)

  for (const motor of ORDEM_AUTOMATICA) {
    try {
      if (await MOTORES[motor].configurado()) return await escrever(MOTORES[motor])
    } catch (erro) {
      const motivo = mensagemDe(erro).slice(0, 80)
      console.warn(`[roteiro] ${motor} falhou (${motivo}), tentando próximo (nenhuma escolha explícita foi feita)...`)
    }
  }
  throw new Error(
    'Nenhuma IA disponível. Configure GROQ_API_KEY, GITHUB_TOKEN, GEMINI_API_KEY ou AGNES_API_KEY no .env.local',
  )
}
