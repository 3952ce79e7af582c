import type { ServicoSimulado } from './servico'
import { agnes } from './servicos/agnes'
import { azureSpeech } from './servicos/azure-speech'
import { cloudflare } from './servicos/cloudflare'
import { doreravizov } from './servicos/doreravizov'
import { gemini } from './servicos/gemini'
import { githubModels } from './servicos/github-models'
import { groq } from './servicos/groq'
import { huggingface } from './servicos/huggingface'
import { internet } from './servicos/internet'
import { leonardo } from './servicos/leonardo'
import { noticias } from './servicos/noticias'
import { openrouter } from './servicos/openrouter'
import { pollinations } from './servicos/pollinations'
import { r2 } from './servicos/r2'
import { together } from './servicos/together'

/** Every outside service that the simulator plays. A request goes to the first route that fits it. */
export const SERVICOS: ServicoSimulado[] = [
  agnes,
  azureSpeech,
  cloudflare,
  doreravizov,
  gemini,
  githubModels,
  groq,
  huggingface,
  internet,
  leonardo,
  noticias,
  openrouter,
  pollinations,
  r2,
  together,
]
