import path from 'node:path'
import type { ModelPreferences, PreferenciaDeModelo } from '@/comum/contratos/roteiro'
import { comoRegistro } from '@/comum/registro'
import { atualizarJson, lerJsonSeguro } from '@/lib/base/json'
import { diretorioDadosApp } from '@/lib/storage/paths'

const PADRAO: ModelPreferences = {
  openrouterText: 'google/gemini-2.5-flash',
  openrouterImage: 'black-forest-labs/flux-schnell:free',
  togetherImage: 'Rundiffusion/Juggernaut-Lightning-Flux',
}

const arquivo = () => path.join(diretorioDadosApp(), 'model-preferences.json')

const comPadrao = (salvas: unknown): ModelPreferences => ({ ...PADRAO, ...comoRegistro(salvas) })

/** The model of each paid service that is used when nobody names another. */
export const readModelPreferences = async (): Promise<ModelPreferences> =>
  comPadrao(await lerJsonSeguro<unknown>(arquivo(), {}))

const campoDe = (provider: PreferenciaDeModelo['provider'], modality: PreferenciaDeModelo['modality']) => {
  if (provider === 'together') return 'togetherImage'
  return modality === 'text' ? 'openrouterText' : 'openrouterImage'
}

export async function writeModelPreference(
  provider: PreferenciaDeModelo['provider'],
  modality: PreferenciaDeModelo['modality'],
  modelId: string,
): Promise<ModelPreferences> {
  if (!modelId.trim() || modelId.length > 240) throw new Error('Model ID inválido')
  const mudar = (salvas: unknown) => ({ ...comPadrao(salvas), [campoDe(provider, modality)]: modelId.trim() })
  return comPadrao(await atualizarJson<unknown>(arquivo(), {}, mudar))
}

/** Saves the preference that a request names. */
export function salvarPreferenciaDoPedido(pedido: Record<string, unknown>): Promise<ModelPreferences> {
  const { provider, modality, modelId } = pedido
  const deTexto = provider === 'openrouter' && modality === 'text'
  const deImagem = (provider === 'openrouter' || provider === 'together') && modality === 'image'
  if (!(deTexto || deImagem) || typeof modelId !== 'string') throw new Error('Preferência inválida')
  return writeModelPreference(provider, modality, modelId)
}
