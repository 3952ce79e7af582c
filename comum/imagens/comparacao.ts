import { comoModelo, comoRegistro } from '../registro'
import type { ResolutionId } from './modelos'

/** The one pack of ready pictures that the page shows. */
export const PACK_COMPARACAO = 'paralisia-do-sono-v1'

export const MODELOS_COMPARACAO = [
  'juggernaut-lightning-flux',
  'sd-xl',
  'p-image-ideogram',
  'qwen-image',
  'flux-2-dev',
  'flux-2-pro',
] as const

export const CENAS_COMPARACAO = [
  { id: 'cena-1-hook', titulo: 'Cena 1 — Hook' },
  { id: 'cena-2-ciencia', titulo: 'Cena 2 — Ciência' },
  { id: 'cena-3-conceitual', titulo: 'Cena 3 — Conceitual' },
] as const

/** A picture that a model made of a scene. */
export interface ImagemComparada {
  key: string
  promptId: string
  modelId: string
  resolutionId: ResolutionId
  /** Inside the pack's folder, with forward slashes. */
  relativePath: string
  estimatedCostUsd: number
  generatedAt: string
  prompt: string
}

export interface ComparisonPackManifest {
  items: ImagemComparada[]
}

const SEM_DADOS: ImagemComparada = {
  key: '',
  promptId: '',
  modelId: '',
  resolutionId: '720p',
  relativePath: '',
  estimatedCostUsd: Number.NaN,
  generatedAt: '',
  prompt: '',
}

/** The pictures of a manifest, which anyone may have written. */
export function imagensDoPack(manifesto: unknown): ImagemComparada[] {
  const { items } = comoRegistro(manifesto)
  return Array.isArray(items) ? items.map((item) => comoModelo(SEM_DADOS, item)) : []
}

/** What the same scene became with each model, at the same size. */
export const mesmaCena = (imagens: ImagemComparada[], { promptId, resolutionId }: ImagemComparada) =>
  imagens.filter((imagem) => imagem.promptId === promptId && imagem.resolutionId === resolutionId)

/** The next of a list, or the one before; beyond its end it begins anew. */
export function vizinha(imagens: ImagemComparada[], { key }: ImagemComparada, passo: 1 | -1) {
  const lugar = imagens.findIndex((imagem) => imagem.key === key)
  return imagens.at((lugar + passo) % imagens.length)
}
