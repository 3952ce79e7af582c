import type { CampoChave, ProvedorTestavel } from './chaves'
import type { TipoPaginaProvedor } from './objeto-lumora'

/** The outside services for which the user brings a key, in the order of their cards. */
export const SERVICE_IDS = [
  'openrouter',
  'together',
  'gemini',
  'azureSpeech',
  'huggingface',
  'groq',
  'doreravizov',
] as const
export type ServiceId = (typeof SERVICE_IDS)[number]
export type ServiceRequirement = 'obrigatorio' | 'recomendado' | 'opcional'
export type CostCategory = 'gratuito' | 'gratuito-com-limite' | 'pago-por-uso' | 'assinatura'

interface CampoServico {
  /** A key of the key store, or the region that is kept with the narration settings. */
  id: CampoChave | 'azureSpeechRegiao'
  label: string
  tipo: 'chave' | 'texto'
}

export interface ServiceCatalogEntry {
  id: ServiceId
  displayName: string
  description: string
  requirement: ServiceRequirement
  costCategory: CostCategory
  /** Says who charges: the provider, never this program. */
  costNote: string
  /** The provider's own pages. An empty or missing one has no confirmed address, and nothing shows a button for it. */
  officialHomepage: string
  accountCreationUrl: string
  apiKeyPageUrl: string
  documentationUrl?: string
  pricingUrl?: string
  statusUrl?: string
  requiredFields: readonly CampoServico[]
  setupGuideId: string
  capabilities: readonly string[]
  lastVerifiedAt: string
}

/** The service publishes no address. Once it has one, it belongs here. */
const PAGINA_DORERAVIZOV = ''

const SERVICOS: Record<ServiceId, Omit<ServiceCatalogEntry, 'id' | 'setupGuideId'>> = {
  openrouter: {
    displayName: 'OpenRouter',
    description: 'Disponibiliza modelos de roteiro e imagem escolhidos pelo usuário.',
    requirement: 'opcional',
    costCategory: 'pago-por-uso',
    costNote: 'O OpenRouter cobra conforme o modelo; opções gratuitas podem ter limites de uso.',
    officialHomepage: 'https://openrouter.ai/',
    accountCreationUrl: 'https://openrouter.ai/',
    apiKeyPageUrl: 'https://openrouter.ai/settings/keys',
    documentationUrl: 'https://openrouter.ai/docs',
    pricingUrl: 'https://openrouter.ai/models',
    requiredFields: [{ id: 'openrouterApiKey', label: 'Chave do OpenRouter', tipo: 'chave' }],
    capabilities: ['roteiro', 'geracao-imagem'],
    lastVerifiedAt: '2026-08-14',
  },
  together: {
    displayName: 'Together AI',
    description: 'Cria as imagens do vídeo.',
    requirement: 'obrigatorio',
    costCategory: 'pago-por-uso',
    costNote: 'Cobrança da Together AI por imagem gerada — a Lumora nunca cobra nada além disso.',
    officialHomepage: 'https://www.together.ai/',
    accountCreationUrl: 'https://api.together.ai/signup',
    apiKeyPageUrl: 'https://api.together.ai/settings/api-keys',
    documentationUrl: 'https://docs.together.ai/',
    pricingUrl: 'https://www.together.ai/pricing',
    requiredFields: [{ id: 'togetherApiKey', label: 'Chave da Together AI', tipo: 'chave' }],
    capabilities: ['geracao-imagem'],
    lastVerifiedAt: '2026-07-22',
  },
  gemini: {
    displayName: 'Gemini',
    description: 'Ajuda a escrever e analisar roteiros.',
    requirement: 'recomendado',
    costCategory: 'gratuito-com-limite',
    costNote: 'O Google oferece uma cota gratuita generosa; uso além dela é cobrado pelo Google.',
    officialHomepage: 'https://ai.google.dev/',
    accountCreationUrl: 'https://aistudio.google.com/',
    apiKeyPageUrl: 'https://aistudio.google.com/apikey',
    documentationUrl: 'https://ai.google.dev/gemini-api/docs',
    pricingUrl: 'https://ai.google.dev/gemini-api/docs/pricing',
    requiredFields: [{ id: 'geminiApiKey', label: 'Chave do Gemini', tipo: 'chave' }],
    capabilities: ['roteiro', 'analise-texto'],
    lastVerifiedAt: '2026-07-22',
  },
  azureSpeech: {
    displayName: 'Microsoft Azure Speech',
    description: 'Cria a voz da narração.',
    requirement: 'recomendado',
    costCategory: 'gratuito-com-limite',
    costNote: 'A Microsoft oferece uma cota mensal gratuita; narração além dela é cobrada pela Microsoft.',
    officialHomepage: 'https://azure.microsoft.com/products/ai-services/ai-speech',
    accountCreationUrl: 'https://azure.microsoft.com/free/',
    apiKeyPageUrl: 'https://portal.azure.com/',
    documentationUrl: 'https://learn.microsoft.com/azure/ai-services/speech-service/overview',
    pricingUrl: 'https://azure.microsoft.com/pricing/details/cognitive-services/speech-services/',
    requiredFields: [
      { id: 'azureSpeechKey', label: 'Chave do Azure Speech', tipo: 'chave' },
      { id: 'azureSpeechRegiao', label: 'Região do recurso (ex.: eastus, brazilsouth)', tipo: 'texto' },
    ],
    capabilities: ['narracao'],
    lastVerifiedAt: '2026-07-22',
  },
  huggingface: {
    displayName: 'Hugging Face',
    description: 'Disponibiliza recursos auxiliares de inteligência artificial.',
    requirement: 'opcional',
    costCategory: 'gratuito-com-limite',
    costNote: 'Uso básico é gratuito; modelos maiores podem ter custo cobrado pela própria Hugging Face.',
    officialHomepage: 'https://huggingface.co/',
    accountCreationUrl: 'https://huggingface.co/join',
    apiKeyPageUrl: 'https://huggingface.co/settings/tokens',
    documentationUrl: 'https://huggingface.co/docs',
    pricingUrl: 'https://huggingface.co/pricing',
    requiredFields: [{ id: 'hfToken', label: 'Token da Hugging Face', tipo: 'chave' }],
    capabilities: ['geracao-imagem-alternativa'],
    lastVerifiedAt: '2026-07-22',
  },
  groq: {
    displayName: 'Groq',
    description: 'Ajuda a escrever roteiros — rápido, com cota gratuita generosa.',
    requirement: 'recomendado',
    costCategory: 'gratuito-com-limite',
    costNote:
      'Cota gratuita generosa por chave; ao atingir o limite, é preciso aguardar a renovação (não há cobrança automática).',
    officialHomepage: 'https://groq.com/',
    accountCreationUrl: 'https://console.groq.com/',
    apiKeyPageUrl: 'https://console.groq.com/keys',
    documentationUrl: 'https://console.groq.com/docs/overview',
    pricingUrl: 'https://groq.com/pricing',
    requiredFields: [{ id: 'groqApiKey', label: 'Chave da Groq', tipo: 'chave' }],
    capabilities: ['roteiro'],
    lastVerifiedAt: '2026-07-22',
  },
  doreravizov: {
    displayName: 'DoreRavizov',
    description: 'Serviço premium de narração, quando sua assinatura estiver ativa.',
    requirement: 'opcional',
    costCategory: 'assinatura',
    costNote:
      'Assinatura mensal cobrada diretamente pelo DoreRavizov — a Lumora só usa a narração quando sua assinatura está ativa.',
    officialHomepage: PAGINA_DORERAVIZOV,
    accountCreationUrl: PAGINA_DORERAVIZOV,
    apiKeyPageUrl: PAGINA_DORERAVIZOV,
    requiredFields: [{ id: 'doreravizovApiKey', label: 'Chave do DoreRavizov', tipo: 'chave' }],
    capabilities: ['narracao-premium'],
    lastVerifiedAt: '2026-07-22',
  },
}

export const LISTA_SERVICOS: readonly ServiceCatalogEntry[] = SERVICE_IDS.map((id) => ({
  id,
  setupGuideId: id,
  ...SERVICOS[id],
}))

export const obterServico = (id: string): ServiceCatalogEntry | undefined =>
  LISTA_SERVICOS.find((servico) => servico.id === id)

/** The name under which the keys' routes know a service. */
export const provedorChaveDoServico = (id: ServiceId): ProvedorTestavel => (id === 'huggingface' ? 'hf' : id)

/** The pages that a user may open, each with its field of the catalogue. */
export const CAMPO_DA_PAGINA = {
  homepage: 'officialHomepage',
  'criar-conta': 'accountCreationUrl',
  'chave-api': 'apiKeyPageUrl',
  documentacao: 'documentationUrl',
  precos: 'pricingUrl',
} as const satisfies Record<TipoPaginaProvedor, keyof ServiceCatalogEntry>

const lerEndereco = (texto: string | undefined) => (texto && URL.canParse(texto) ? new URL(texto) : null)

/** The hosts whose pages may be opened, each once. */
export function dominiosOficiaisDoCatalogo(): readonly string[] {
  const enderecos = LISTA_SERVICOS.flatMap((servico) => [
    ...Object.values(CAMPO_DA_PAGINA).map((campo) => servico[campo]),
    servico.statusUrl,
  ])
  return [...new Set(enderecos.flatMap((endereco) => lerEndereco(endereco)?.hostname ?? []))]
}

/** Whether an address lies on a provider's own host, over https. A host above or below an official one is another host. */
export function urlEhDominioOficial(texto: string): boolean {
  const endereco = lerEndereco(texto)
  return endereco?.protocol === 'https:' && dominiosOficiaisDoCatalogo().includes(endereco.hostname)
}

/** A page of a service, or null when the service has none: then nothing offers to open it. */
export function resolverUrlProvedor(id: ServiceId, tipo: TipoPaginaProvedor): string | null {
  const endereco = obterServico(id)?.[CAMPO_DA_PAGINA[tipo]]
  return endereco && urlEhDominioOficial(endereco) ? endereco : null
}
