import { type MotorRoteiro, ROTULOS_MOTOR_ROTEIRO } from '@/comum/roteiro'
import { obterAgnesApiKey } from '@/lib/secrets/config-usuario'
import { agnesJSON } from './agnes'
import { trocaDeModelo } from './aprendido'
import { geminiJSON, temChaveGemini } from './gemini'
import { encerrouGitHub, githubModelsJSON, temChaveGitHub } from './github-models'
import { groqJSON, temChaveGroq } from './groq'
import { openrouterJSON, temChaveOpenRouterSegura } from './openrouter'

/** A service that writes scripts. */
export interface Motor {
  configurado: () => boolean | Promise<boolean>
  /** It no longer exists: only whoever chooses it is told so. */
  encerrado?: () => boolean
  escrever: (
    prompt: string,
    temperatura: number,
    maxTokens: number,
    minTokens?: number,
    ouvinte?: AbortSignal,
  ) => Promise<unknown>
}

export const MOTORES: Record<MotorRoteiro, Motor> = {
  groq: { configurado: temChaveGroq, escrever: groqJSON },
  github: { configurado: temChaveGitHub, encerrado: encerrouGitHub, escrever: githubModelsJSON },
  gemini: {
    configurado: temChaveGemini,
    escrever: (prompt, temperatura, maxTokens, _, ouvinte) =>
      geminiJSON(prompt, temperatura, maxTokens, undefined, ouvinte),
  },
  agnes: { configurado: async () => Boolean(await obterAgnesApiKey()), escrever: agnesJSON },
  openrouter: { configurado: temChaveOpenRouterSegura, escrever: openrouterJSON },
}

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
