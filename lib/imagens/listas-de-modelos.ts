import type { CatalogModel, ModalidadeDeModelo, PrecoDeModelo, ProvedorDeModelos } from '@/comum/catalogo-modelos'
import { IMAGE_MODELS } from '@/comum/imagens/modelos'
import { comoNumero, comoRegistro, comoTexto } from '@/comum/registro'
import { fetchComTimeout } from '@/lib/base/fetch-com-timeout'
import { enderecoDoServico } from '@/lib/base/servicos'
import { obterTogetherApiKey } from '@/lib/secrets/config-usuario'

/** The user waits for the list, and an older one may be there. */
const LIMITE_MS = 15_000

async function pedirLista(nome: string, endereco: string, cabecalhos: Record<string, string> = {}): Promise<unknown[]> {
  const headers = { Accept: 'application/json', ...cabecalhos }
  const resposta = await fetchComTimeout(endereco, { headers, cache: 'no-store' }, LIMITE_MS, LIMITE_MS)
  if (!resposta.ok) throw new Error(`${nome} catálogo: HTTP ${resposta.status}`)
  const corpo: unknown = await resposta.json()
  const lista = Array.isArray(corpo) ? corpo : comoRegistro(corpo).data
  return Array.isArray(lista) ? lista : []
}

/** Prices and lengths come as numbers or as texts. */
function numero(valor: unknown): number | undefined {
  const lido = typeof valor === 'string' && valor.trim() ? Number(valor) : comoNumero(valor)
  return lido !== undefined && Number.isFinite(lido) && lido >= 0 ? lido : undefined
}

/**
 * The price that OpenRouter names. It has many kinds of prices, and for images not always the one that counts: nothing
 * to pay here is only believed when nothing is to be paid anywhere, and of a model for images when its name says so.
 */
function precoOpenRouter(id: string, modality: ModalidadeDeModelo, precos: unknown): PrecoDeModelo | undefined {
  const { image, prompt, completion, ...outros } = comoRegistro(precos)
  const [imagem, entrada, saida] = [image, prompt, completion].map(numero)
  const source = 'OpenRouter API'
  const preco: PrecoDeModelo | undefined =
    modality === 'image' && imagem !== undefined
      ? { unit: 'image', amountUsd: imagem, source }
      : entrada !== undefined
        ? { unit: 'input-token', amountUsd: entrada, ...(saida !== undefined && { outputAmountUsd: saida }), source }
        : undefined
  if (!preco || preco.amountUsd || preco.outputAmountUsd) return preco
  const nadaAPagar = [image, prompt, completion, ...Object.values(outros)].every((valor) => !Number(valor ?? 0))
  return nadaAPagar && (modality === 'text' || id.endsWith(':free')) ? preco : undefined
}

async function listarOpenRouter(modality: ModalidadeDeModelo): Promise<CatalogModel[]> {
  // Without being asked for them, the service leaves out what only draws.
  const caminho = `/api/v1/models${modality === 'image' ? '?output_modalities=image' : ''}`
  const lista = await pedirLista('OpenRouter', enderecoDoServico('OPENROUTER', caminho))
  return lista.map(comoRegistro).flatMap((modelo) => {
    const id = comoTexto(modelo.id)
    const saidas = comoRegistro(modelo.architecture).output_modalities
    const desenha = Array.isArray(saidas) && saidas.includes('image')
    if (!id || desenha !== (modality === 'image')) return []
    const parametros = modelo.supported_parameters
    return {
      provider: 'openrouter',
      id,
      name: comoTexto(modelo.name) || id,
      description: comoTexto(modelo.description) || undefined,
      modality,
      available: true,
      contextLength: numero(modelo.context_length),
      supportedParameters: Array.isArray(parametros) ? parametros.filter((nome) => typeof nome === 'string') : [],
      pricing: precoOpenRouter(id, modality, modelo.pricing),
    }
  })
}

const UNIDADES = ['image', 'megapixel', 'megapixel-step'] as const

/** Today's list names no price of an image: then the one that we know counts. */
function precoTogether(id: string, precos: unknown): PrecoDeModelo | undefined {
  const { amountUsd, unit, defaultSteps } = comoRegistro(precos)
  const unidade = UNIDADES.find((conhecida) => conhecida === unit)
  const valor = comoNumero(amountUsd)
  if (unidade && valor !== undefined && valor >= 0) {
    const passos = comoNumero(defaultSteps)
    return { unit: unidade, amountUsd: valor, ...(passos && { defaultSteps: passos }), source: 'Together' }
  }
  const conhecido = IMAGE_MODELS.find(({ apiModel }) => apiModel === id)
  return conhecido && { unit: conhecido.priceUnit, amountUsd: conhecido.priceUsd, source: 'Together' }
}

async function listarTogether(modality: ModalidadeDeModelo): Promise<CatalogModel[]> {
  if (modality !== 'image') throw new Error('Together só está habilitado para imagem neste catálogo')
  const Authorization = `Bearer ${(await obterTogetherApiKey()) ?? ''}`
  const lista = await pedirLista('Together', enderecoDoServico('TOGETHER', '/v1/models'), { Authorization })
  return lista.map(comoRegistro).flatMap((modelo) => {
    const id = comoTexto(modelo.id)
    if (!id || modelo.type !== 'image') return []
    return {
      provider: 'together',
      id,
      name: comoTexto(modelo.display_name) || id,
      modality,
      available: true,
      supportedParameters: [],
      pricing: precoTogether(id, modelo.pricing),
    }
  })
}

/** Asks a service for its models. */
export const listarModelos: Record<ProvedorDeModelos, (modality: ModalidadeDeModelo) => Promise<CatalogModel[]>> = {
  openrouter: listarOpenRouter,
  together: listarTogether,
}
