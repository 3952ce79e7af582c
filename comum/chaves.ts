/** The user's keys in their fixed order, each with the provider id under which its status is reported. */
export const PROVEDOR_POR_CAMPO = {
  togetherApiKey: 'together',
  geminiApiKey: 'gemini',
  doreravizovApiKey: 'doreravizov',
  hfToken: 'hf',
  azureSpeechKey: 'azureSpeech',
  groqApiKey: 'groq',
  openrouterApiKey: 'openrouter',
  agnesApiKey: 'agnes',
  r2AccessKeyId: 'r2AccessKey',
  r2SecretAccessKey: 'r2Secret',
} as const

export type CampoChave = keyof typeof PROVEDOR_POR_CAMPO
export type ProvedorChave = (typeof PROVEDOR_POR_CAMPO)[CampoChave]

export const CAMPOS_CHAVE = Object.keys(PROVEDOR_POR_CAMPO) as CampoChave[]

/** The field that holds a provider's key. */
export const campoChaveDoProvedor = (provedor: ProvedorChave): CampoChave =>
  CAMPOS_CHAVE.find((campo) => PROVEDOR_POR_CAMPO[campo] === provedor) as CampoChave

export const ehCampoChave = (valor: unknown): valor is CampoChave => CAMPOS_CHAVE.includes(valor as CampoChave)

export interface StatusChave {
  definida: boolean
  /** Where the value lies: with the key store, or in an environment variable. */
  origem: 'config' | 'env' | 'nenhuma'
  /** The masked value, of a defined key only. */
  preview?: string
}

export type StatusChaves = Record<ProvedorChave, StatusChave>

/** The status of every key, in the fixed order. */
export const montarStatusChaves = (statusDe: (campo: CampoChave) => StatusChave): StatusChaves =>
  Object.fromEntries(CAMPOS_CHAVE.map((campo) => [PROVEDOR_POR_CAMPO[campo], statusDe(campo)])) as StatusChaves

/** The providers whose key can be tested alone; the two storage keys belong together. */
export const PROVEDORES_TESTAVEIS = [
  'together',
  'gemini',
  'doreravizov',
  'hf',
  'azureSpeech',
  'groq',
  'openrouter',
  'agnes',
] as const satisfies ProvedorChave[]
export type ProvedorTestavel = (typeof PROVEDORES_TESTAVEIS)[number]

/** What the test of a key found; the user reads `mensagem`. */
export interface ResultadoTeste {
  /** "sem_verificacao": there is a key, and no way to test it for free. */
  status: 'ok' | 'falha' | 'sem_verificacao'
  mensagem: string
  detalhesTecnicos?: string
}

/** The keys that the settings list, in this order. Azure's stands with the narration, those of the storage with the uploads. */
export const PROVEDORES_CHAVE_API = [
  { id: 'together', nome: 'Together AI', icone: '🖼️' },
  { id: 'gemini', nome: 'Gemini', icone: '✨' },
  { id: 'doreravizov', nome: 'DoreRavizov', icone: '🎙️' },
  { id: 'hf', nome: 'Hugging Face', icone: '🤗' },
  { id: 'groq', nome: 'Groq', icone: '⚡' },
  { id: 'openrouter', nome: 'OpenRouter', icone: '🧭' },
  { id: 'agnes', nome: 'Agnes AI', icone: '🆓' },
] as const satisfies { id: ProvedorTestavel; nome: string; icone: string }[]

/** Where a key is made, and what it is good for; the page itself stands in the service catalogue. */
export const LINKS_CHAVE_API = {
  groq: { rotulo: 'Criar / gerenciar chave Groq', explicacao: 'Usada para gerar roteiros com os modelos Groq.' },
  openrouter: {
    rotulo: 'Criar / gerenciar chave OpenRouter',
    explicacao: 'Usada para os modelos OpenRouter de roteiro e imagem.',
  },
  gemini: { rotulo: 'Criar chave no Google AI Studio', explicacao: 'Usada para gerar o roteiro.' },
  together: { rotulo: 'Criar conta / Obter chave', explicacao: 'Usada para gerar as imagens.' },
} as const
