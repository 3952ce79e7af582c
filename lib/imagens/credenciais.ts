import type { CredenciaisMotorImagem } from '@/comum/contratos/imagens'
import { obterAgnesApiKey, obterOpenRouterApiKey, obterTogetherApiKey } from '@/lib/secrets/config-usuario'

/** Which engines of the plan have a key. */
export async function validarCredenciaisMotorImagem(): Promise<CredenciaisMotorImagem> {
  const [agnes, together, openrouter] = await Promise.all([
    obterAgnesApiKey(),
    obterTogetherApiKey(),
    obterOpenRouterApiKey(),
  ])
  return {
    agnesConfigurada: Boolean(agnes),
    togetherConfigurada: Boolean(together),
    openrouterConfigurada: Boolean(openrouter),
  }
}
