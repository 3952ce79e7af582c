import type { OfertaDeModelos } from './contratos/roteiro'

export type ProvedorDeModelos = OfertaDeModelos['provider']
export type ModalidadeDeModelo = OfertaDeModelos['modality']

export interface PrecoDeModelo {
  unit: 'image' | 'megapixel' | 'megapixel-step' | 'input-token'
  amountUsd: number
  /** Of a token that a text model writes. */
  outputAmountUsd?: number
  defaultSteps?: number
  source: 'OpenRouter API' | 'Together'
}

export interface CatalogModel {
  provider: ProvedorDeModelos
  id: string
  name: string
  description?: string
  modality: ModalidadeDeModelo
  available: boolean
  contextLength?: number
  supportedParameters: string[]
  /** Absent where the service does not tell what the model costs. */
  pricing?: PrecoDeModelo
}

/** What a service offers, as it was at `fetchedAt`. */
export interface ModelCatalog {
  provider: ProvedorDeModelos
  modality: ModalidadeDeModelo
  fetchedAt: string
  models: CatalogModel[]
  /** The service could not be asked again: `warning` says why. */
  stale: boolean
  warning?: string
}

/** A card of the model picker. */
export interface SlotModelo {
  position: number
  model: CatalogModel
  available: boolean
  free: boolean
  preferred: boolean
}

export const precoTotalModelo = (preco: PrecoDeModelo | undefined): number | null =>
  preco && Number.isFinite(preco.amountUsd) ? preco.amountUsd + (preco.outputAmountUsd ?? 0) : null

const BARATOS = 3

/** What images cost by the token can't be compared with prices of whole images, and is usually more. */
const incomparavel = ({ modality, pricing }: CatalogModel, total: number) =>
  modality === 'image' && pricing?.unit === 'input-token' && total > 0

/** The cheapest models that there are, and the preferred one. */
export function escolherSlots(models: CatalogModel[], preferido: string): SlotModelo[] {
  const ausente = (id: string, name: string): CatalogModel => {
    const { provider = 'openrouter', modality = 'text' } = models[0] ?? {}
    return { provider, id, name, modality, available: false, supportedParameters: [] }
  }
  const disponiveis = models.filter(({ available }) => available)
  const comPreco = disponiveis
    .flatMap((model) => {
      const total = precoTotalModelo(model.pricing)
      return total === null ? [] : [{ model, total, depois: Number(incomparavel(model, total)) }]
    })
    .sort((a, b) => a.depois - b.depois || a.total - b.total || (a.model.id < b.model.id ? -1 : 1))
    .map(({ model }) => model)
  const semPreco = disponiveis.filter(({ pricing }) => precoTotalModelo(pricing) === null)
  const baratos = [...comPreco, ...semPreco].slice(0, BARATOS)
  while (baratos.length < BARATOS) {
    baratos.push(ausente(`indisponivel-${baratos.length + 1}`, 'Modelo indisponível'))
  }
  const daPreferencia = models.find(({ id }) => id === preferido) ?? ausente(preferido, preferido)
  return [...baratos, daPreferencia].map((model, i) => ({
    position: i + 1,
    model,
    available: model.available,
    free: precoTotalModelo(model.pricing) === 0,
    preferred: i === BARATOS,
  }))
}

const UNIDADES = { image: 'imagem', megapixel: 'MP', 'megapixel-step': 'MP/steps', 'input-token': 'token' }

/** Six decimals, or as many as show two digits of a smaller price: none may look like nothing. */
const casasDe = (valor: number) => (valor < 0.000001 ? 1 - Math.floor(Math.log10(valor)) : 6)

export function rotuloDoPreco(preco: PrecoDeModelo | undefined): string {
  if (!preco) return 'Preço indisponível'
  const valor = preco.amountUsd || preco.outputAmountUsd
  return valor ? `US$ ${valor.toFixed(casasDe(valor))}/${UNIDADES[preco.unit] ?? 'token'}` : 'GRÁTIS'
}
