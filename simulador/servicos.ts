import type { ServicoSimulado } from './servico'
import { azureSpeech } from './servicos/azure-speech'
import { cloudflare } from './servicos/cloudflare'
import { gemini } from './servicos/gemini'
import { githubModels } from './servicos/github-models'
import { groq } from './servicos/groq'
import { internet } from './servicos/internet'
import { openrouter } from './servicos/openrouter'

/** Every outside service that the simulator plays. */
export const SERVICOS: ServicoSimulado[] = [gemini, groq, githubModels, openrouter, cloudflare, azureSpeech, internet]
