import path from 'node:path'
import type { ModalidadeDeModelo, ModelCatalog, ProvedorDeModelos } from '@/comum/catalogo-modelos'
import { comoRegistro } from '@/comum/registro'
import { mensagemDe } from '@/lib/base/erro-app'
import { escreverJsonAtomico, lerJsonSeguro } from '@/lib/base/json'
import { diretorioDadosApp } from '@/lib/storage/paths'
import { listarModelos } from './listas-de-modelos'

const VALIDADE_MS = 86_400_000

/** The stored list; null when there is none, or it belongs to another service. */
async function lerGuardado(arquivo: string, provider: ProvedorDeModelos, modality: ModalidadeDeModelo) {
  const lido = comoRegistro(await lerJsonSeguro<unknown>(arquivo, null))
  const serve = lido.provider === provider && lido.modality === modality && Array.isArray(lido.models)
  return serve ? (lido as unknown as ModelCatalog) : null
}

/** A list of tomorrow was stored by a clock that went wrong. */
function estaFresco({ fetchedAt }: ModelCatalog): boolean {
  const idade = Date.now() - Date.parse(fetchedAt)
  return idade >= 0 && idade <= VALIDADE_MS
}

/** A service's models, asked for once a day. When it can't be asked, the last list says so and serves on. */
export async function catalogoDeModelos(
  provider: ProvedorDeModelos,
  modality: ModalidadeDeModelo,
  forcar = false,
): Promise<ModelCatalog> {
  const arquivo = path.join(diretorioDadosApp(), 'model-catalog', `${provider}-${modality}.json`)
  const guardado = await lerGuardado(arquivo, provider, modality)
  if (guardado && !forcar && estaFresco(guardado)) return guardado
  try {
    const models = await listarModelos[provider](modality)
    if (!models.length && guardado?.models.length) throw new Error('o serviço não listou nenhum modelo')
    const catalogo: ModelCatalog = { provider, modality, fetchedAt: new Date().toISOString(), models, stale: false }
    await escreverJsonAtomico(arquivo, catalogo).catch(() => {}) // a full disk takes no list away
    return catalogo
  } catch (erro) {
    if (!guardado) throw erro
    return { ...guardado, stale: true, warning: `Catálogo offline: ${mensagemDe(erro) || 'falha desconhecida'}` }
  }
}
