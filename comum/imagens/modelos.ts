export interface ImageModel {
  provider: 'together'
  currency: 'USD'
  priceSnapshotDate: string
  supports720p: true
  supports1080p: true
  id: string
  /** The name under which the service knows the model. */
  apiModel: string
  name: string
  priceUsd: number
  priceUnit: 'megapixel' | 'image'
  active: boolean
  deprecated: boolean
  category: 'economic' | 'balanced' | 'professional'
  description: string
  displayOrder: number
}

const COMUM = {
  provider: 'together',
  currency: 'USD',
  priceSnapshotDate: '2026-08-11',
  supports720p: true,
  supports1080p: true,
  active: true,
  deprecated: false,
} as const

export const IMAGE_MODELS: readonly Readonly<ImageModel>[] = [
  {
    ...COMUM,
    id: 'juggernaut-lightning-flux',
    apiModel: 'Rundiffusion/Juggernaut-Lightning-Flux',
    name: 'Juggernaut Lightning Flux',
    priceUsd: 0.0017,
    priceUnit: 'megapixel',
    category: 'economic',
    displayOrder: 1,
    description: 'Mais barato aprovado para produção normal.',
  },
  {
    ...COMUM,
    id: 'sd-xl',
    apiModel: 'stabilityai/stable-diffusion-xl-base-1.0',
    name: 'SD XL',
    priceUsd: 0.0019,
    priceUnit: 'megapixel',
    category: 'economic',
    displayOrder: 2,
    description: 'Modelo econômico de uso geral.',
  },
  {
    ...COMUM,
    id: 'p-image-ideogram',
    apiModel: 'prunaai/p-image-ideogram',
    name: 'P-Image-Ideogram',
    priceUsd: 0.00225,
    priceUnit: 'megapixel',
    category: 'economic',
    displayOrder: 3,
    description: 'Econômico com boa composição visual.',
  },
  {
    ...COMUM,
    id: 'qwen-image',
    apiModel: 'Qwen/Qwen-Image',
    name: 'Qwen Image',
    priceUsd: 0.0058,
    priceUnit: 'megapixel',
    category: 'balanced',
    displayOrder: 4,
    description: 'Equilíbrio entre custo e fidelidade ao prompt.',
  },
  {
    ...COMUM,
    id: 'flux-2-dev',
    apiModel: 'black-forest-labs/FLUX.2-dev',
    name: 'FLUX.2 Dev',
    priceUsd: 0.0154,
    priceUnit: 'image',
    category: 'balanced',
    displayOrder: 5,
    description: 'Intermediário para desenvolvimento e iteração.',
  },
  {
    ...COMUM,
    id: 'flux-2-pro',
    apiModel: 'black-forest-labs/FLUX.2-pro',
    name: 'FLUX.2 Pro',
    priceUsd: 0.03,
    priceUnit: 'image',
    category: 'professional',
    displayOrder: 6,
    description: 'Qualidade profissional e melhor fidelidade.',
  },
  {
    ...COMUM,
    id: 'flux-1-schnell',
    apiModel: 'black-forest-labs/FLUX.1-schnell',
    name: 'FLUX.1 Schnell',
    priceUsd: 0.0027,
    priceUnit: 'megapixel',
    active: false,
    deprecated: true,
    category: 'economic',
    displayOrder: 99,
    description: 'Histórico; removido da seleção ativa.',
  },
]

export const modeloAtivo = ({ active, deprecated }: ImageModel): boolean => active && !deprecated

/** The models that may be chosen, in the order in which they are offered. */
export const listarModelosImagemAtivos = (): ImageModel[] =>
  IMAGE_MODELS.filter(modeloAtivo).sort((a, b) => a.displayOrder - b.displayOrder)

/** The model of a catalogue id; fails for one that may not be chosen. */
export function getImageModel(id: string, inativos = false): ImageModel {
  const modelo = IMAGE_MODELS.find((candidato) => candidato.id === id)
  if (modelo && (inativos || modeloAtivo(modelo))) return modelo
  throw new Error(`Modelo de imagem inativo ou desconhecido: ${id}.`)
}

export const defaultEconomicModel = (): ImageModel =>
  listarModelosImagemAtivos()
    .filter(({ category }) => category === 'economic')
    .reduce((barato, modelo) => (modelo.priceUsd < barato.priceUsd ? modelo : barato))

export const RESOLUCOES_IMAGEM = [
  { id: '720p', width: 1280, height: 720, label: '720p — Econômico' },
  { id: '1080p', width: 1920, height: 1080, label: '1080p — Maior qualidade' },
] as const

export type ImageResolution = (typeof RESOLUCOES_IMAGEM)[number]
export type ResolutionId = ImageResolution['id']

export const resolucaoDe = (id: unknown): ImageResolution | undefined =>
  RESOLUCOES_IMAGEM.find((resolucao) => resolucao.id === id)

export interface EstimativaImagens {
  model: ImageModel
  resolution: ImageResolution
  quantity: number
  megapixels: number
  costPerImageUsd: number
  totalUsd: number
}

/** What images cost, never rounded. The price that the user confirms and the one that is recorded come from here. */
export function estimarCustoImagens(pedido: {
  modelId: string
  resolutionId: string
  quantity: number
}): EstimativaImagens {
  const { modelId, resolutionId, quantity } = pedido
  const model = getImageModel(modelId)
  const resolution = resolucaoDe(resolutionId)
  if (!resolution || !Number.isSafeInteger(quantity) || quantity < 0) {
    throw new Error('Parâmetros de custo inválidos.')
  }
  const megapixels = (resolution.width * resolution.height) / 1_000_000
  const costPerImageUsd = model.priceUnit === 'megapixel' ? megapixels * model.priceUsd : model.priceUsd
  return { model, resolution, quantity, megapixels, costPerImageUsd, totalUsd: costPerImageUsd * quantity }
}
