import { acabou, anotarFim } from '@/lib/base/sucessores'
import { chatEmCascata, type ServicoDeChat } from './chat'
import { FalhaDoServico } from './falha-do-servico'

const GITHUB: ServicoDeChat = { nome: 'GitHub Models', servico: 'GITHUB_MODELS', caminho: '/chat/completions' }

const MODELOS = ['gpt-4o-mini', 'Meta-Llama-3.1-405B-Instruct', 'Meta-Llama-3.1-8B-Instruct']
const MAX_TOKENS = 16_384

const encerrado = () =>
  new FalhaDoServico('O GitHub Models foi encerrado pelo GitHub. Escolha outra IA para escrever.', 410)

/** Whether GitHub has said that this service is closed. */
export const encerrouGitHub = (): boolean => acabou('GITHUB_MODELS')

/** The token comes from the environment alone; the key store has no field for it. */
export const temChaveGitHub = (): boolean => Boolean(process.env.GITHUB_TOKEN)

export async function githubModelsJSON(prompt: string, temperatura = 0.9, maxTokens = MAX_TOKENS): Promise<unknown> {
  const chave = process.env.GITHUB_TOKEN
  if (!chave) throw new Error('GITHUB_TOKEN ausente no .env.local')
  if (encerrouGitHub()) throw encerrado()
  const pedido = { chave, prompt, temperatura, maxTokens }
  return chatEmCascata(GITHUB, pedido, {
    modelos: MODELOS,
    limiteDe: () => MAX_TOKENS,
    rotulo: 'GitHub Models',
    seguirCom: /429|status 5|rate/,
  }).catch((erro) => {
    if (!(erro instanceof FalhaDoServico) || erro.statusHttp !== 410) throw erro
    anotarFim('GITHUB_MODELS')
    throw encerrado()
  })
}
