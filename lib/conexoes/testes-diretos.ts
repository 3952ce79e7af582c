import type { ProvedorTestavel } from '@/comum/chaves'
import { comoRegistro } from '@/comum/registro'
import type { Servico } from '@/lib/base/servicos'
import {
  obterGeminiApiKey,
  obterGroqApiKey,
  obterHfToken,
  obterOpenRouterApiKey,
  obterTogetherApiKey,
} from '@/lib/secrets/config-usuario'

/** A provider whose key one free request proves. */
export interface TesteDireto {
  nome: string
  obterChave: () => Promise<string | undefined>
  servico: Servico
  caminho: string
  /** Of the service's address. */
  partes?: Record<string, string>
  /** The key stands in the address too, and in a header of its own. */
  naConsulta?: true
  semChave: string
  valida: string
  recusas: number[]
  recusada: string
  /** What 429 means where it proves that the key is valid. */
  noLimite?: string
  /** What an answer tells of a good key that can't be used. */
  impedimento?: (corpo: unknown) => string | undefined
}

/** A key may have a limit of its own. */
const limiteDaChave = (corpo: unknown): string | undefined => {
  const { limit_remaining: resta } = comoRegistro(comoRegistro(corpo).data)
  return typeof resta === 'number' && resta <= 0
    ? 'Chave OpenRouter válida, mas o limite de gastos dela acabou. Aumente o limite no site do OpenRouter.'
    : undefined
}

export const TESTES_DIRETOS = {
  together: {
    nome: 'Together',
    obterChave: obterTogetherApiKey,
    servico: 'TOGETHER',
    caminho: '/v1/models',
    semChave: 'Nenhuma chave Together configurada.',
    valida: 'Chave Together válida — conexão OK.',
    recusas: [401, 403],
    recusada: 'Chave Together rejeitada (não autorizada).',
  },
  gemini: {
    nome: 'Gemini',
    obterChave: obterGeminiApiKey,
    servico: 'GEMINI',
    caminho: '/v1beta/models',
    naConsulta: true,
    semChave: 'Nenhuma chave Gemini configurada.',
    valida: 'Chave Gemini válida — conexão OK.',
    recusas: [400, 401, 403],
    recusada: 'Chave Gemini rejeitada (não autorizada).',
  },
  hf: {
    nome: 'Hugging Face',
    obterChave: obterHfToken,
    servico: 'HUGGINGFACE',
    caminho: '/api/whoami-v2',
    partes: { subdominio: '' },
    semChave: 'Nenhum token Hugging Face configurado.',
    valida: 'Token Hugging Face válido — conexão OK.',
    recusas: [401, 403],
    recusada: 'Token Hugging Face rejeitado (não autorizado).',
  },
  groq: {
    nome: 'Groq',
    obterChave: obterGroqApiKey,
    servico: 'GROQ',
    caminho: '/openai/v1/models',
    semChave: 'Nenhuma chave Groq configurada.',
    valida: 'Chave Groq válida — conexão OK.',
    recusas: [401, 403],
    recusada: 'Chave Groq rejeitada (não autorizada) — revise a chave.',
    noLimite:
      'A chave Groq é válida, mas o limite gratuito de uso foi atingido no momento — aguarde a renovação da cota.',
  },
  openrouter: {
    nome: 'OpenRouter',
    obterChave: obterOpenRouterApiKey,
    servico: 'OPENROUTER',
    caminho: '/api/v1/key', // the list of models is open to everyone
    impedimento: limiteDaChave,
    semChave: 'Nenhuma chave OpenRouter configurada.',
    valida: 'Chave OpenRouter válida — conexão OK.',
    recusas: [401, 403],
    recusada: 'Chave OpenRouter rejeitada (não autorizada).',
    noLimite: 'Chave OpenRouter válida, mas o limite de consultas foi atingido.',
  },
} satisfies Partial<Record<ProvedorTestavel, TesteDireto>>
