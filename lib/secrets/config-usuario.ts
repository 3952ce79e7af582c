import { CAMPOS_CHAVE, type CampoChave, ehCampoChave, type StatusChaves } from '@/comum/chaves'
import { aparar } from '@/comum/texto'
import { ErroApp } from '@/lib/base/erro-app'
import { registroGlobal } from '@/lib/base/processo-global'
import { rodandoDentroDoElectron } from '@/lib/storage/paths'
import { DevelopmentSecretStore } from './development-secret-store'
import { ElectronSecretStore } from './electron-secret-store'
import type { SecretStore } from './types'

/** The one key store of this process. Half an environment of the shell is an error, never a reason for plain text. */
async function obterSecretStore(): Promise<SecretStore> {
  const noShell = rodandoDentroDoElectron()
  if (!noShell && process.env.LUMORA_SECRET_BRIDGE_URL?.trim()) {
    throw new Error(
      '[config-usuario] Estado inconsistente: LUMORA_SECRET_BRIDGE_URL está definida, mas LUMORA_ELECTRON não é "1". O aplicativo deveria ter entregue o bridge de segredos; recusando cair para DevelopmentSecretStore (texto puro), pois o ambiente não foi repassado corretamente a este processo.',
    )
  }
  return registroGlobal('__lumoraSecretStore', () =>
    noShell ? new ElectronSecretStore() : new DevelopmentSecretStore(),
  )
}

const obter = (campo: CampoChave) => async () => (await obterSecretStore()).obter(campo)

// Callers take an empty or missing answer as no key.
export const obterTogetherApiKey = obter('togetherApiKey')
export const obterGeminiApiKey = obter('geminiApiKey')
export const obterDoreravizovApiKey = obter('doreravizovApiKey')
export const obterHfToken = obter('hfToken')
export const obterAzureSpeechKey = obter('azureSpeechKey')
export const obterGroqApiKey = obter('groqApiKey')
export const obterOpenRouterApiKey = obter('openrouterApiKey')
export const obterAgnesApiKey = obter('agnesApiKey')
export const obterR2AccessKeyId = obter('r2AccessKeyId')
export const obterR2SecretAccessKey = obter('r2SecretAccessKey')

export const statusChaves = async (): Promise<StatusChaves> => (await obterSecretStore()).status()

/** Every key that can be read, for whoever must recognise them in a text. */
export async function chavesGuardadas(): Promise<string[]> {
  const store = await obterSecretStore()
  const lidas = await Promise.all(CAMPOS_CHAVE.map((campo) => store.obter(campo).catch(() => undefined)))
  return lidas.filter((chave) => chave !== undefined)
}

/** Saves one key after the other; the first failure leaves the later ones unsaved. */
export async function salvarConfigChaves(chaves: Partial<Record<CampoChave, unknown>>): Promise<void> {
  const store = await obterSecretStore()
  for (const campo of CAMPOS_CHAVE) {
    const valor = chaves[campo]
    if (typeof valor === 'string') await store.salvar(campo, valor)
  }
}

export const removerChaveConfig = async (campo: CampoChave): Promise<void> => (await obterSecretStore()).remover(campo)

const ESPERADOS = CAMPOS_CHAVE.join(', ')

/** Saves the keys that a request names; blank ones are left out and remove nothing. */
export async function salvarChavesDoPedido(corpo: unknown): Promise<StatusChaves> {
  if (!corpo || typeof corpo !== 'object') {
    throw new ErroApp(400, 'Corpo inválido — envie um objeto com as chaves a salvar.')
  }
  const enviadas = corpo as Partial<Record<CampoChave, unknown>>
  const chaves: Partial<Record<CampoChave, string>> = {}
  for (const campo of CAMPOS_CHAVE) {
    const valor = aparar(enviadas[campo])
    if (valor) chaves[campo] = valor
  }
  if (!Object.keys(chaves).length) throw new ErroApp(400, `Nenhuma chave válida no corpo (esperado: ${ESPERADOS}).`)
  await salvarConfigChaves(chaves)
  return statusChaves()
}

export async function removerChaveDoPedido(campo: unknown): Promise<StatusChaves> {
  if (!ehCampoChave(campo)) throw new ErroApp(400, `Campo inválido — esperado: ${ESPERADOS}.`)
  await removerChaveConfig(campo)
  return statusChaves()
}
