import type { CampoChave, StatusChaves } from '@/comum/chaves'
import type { SecretStore } from './types'

const TIMEOUT_MS = 5000

function conexao(): { endereco: string; token: string } {
  const endereco = process.env.LUMORA_SECRET_BRIDGE_URL?.trim()
  if (!endereco) {
    throw new Error(
      '[ElectronSecretStore] LUMORA_SECRET_BRIDGE_URL ausente — o aplicativo não entregou o bridge de segredos a este processo. Chave NÃO pode ser lida/salva em texto puro como fallback.',
    )
  }
  const token = process.env.LUMORA_SECRET_BRIDGE_TOKEN?.trim()
  if (!token) {
    throw new Error(
      '[ElectronSecretStore] LUMORA_SECRET_BRIDGE_TOKEN ausente — recusando operar sem autenticação no bridge de segredos.',
    )
  }
  return { endereco, token }
}

function lerObjeto(texto: string): Record<string, unknown> {
  try {
    return JSON.parse(texto) ?? {}
  } catch {
    return {}
  }
}

async function pedir(method: string, caminho: string, corpo?: object): Promise<Record<string, unknown>> {
  const { endereco, token } = conexao()
  const resposta = await fetch(endereco + caminho, {
    method,
    headers: { Authorization: `Bearer ${token}`, 'Content-Type': 'application/json' },
    body: corpo && JSON.stringify(corpo),
    signal: AbortSignal.timeout(TIMEOUT_MS),
  })
  const dados = lerObjeto(await resposta.text())
  if (!resposta.ok) {
    throw new Error(`[ElectronSecretStore] ${dados.erro ?? `bridge de segredos respondeu ${resposta.status}`}`)
  }
  return dados
}

/** Under the desktop shell: every key lies with the shell, encrypted by the system, and comes over its bridge. */
export class ElectronSecretStore implements SecretStore {
  async obter(campo: CampoChave): Promise<string | undefined> {
    const { valor } = await pedir('GET', `/secret?campo=${encodeURIComponent(campo)}`)
    return (valor as string | null) ?? undefined
  }

  async salvar(campo: CampoChave, valor: string): Promise<void> {
    await pedir('POST', '/secret', { campo, valor })
  }

  async remover(campo: CampoChave): Promise<void> {
    await pedir('DELETE', '/secret', { campo })
  }

  async status(): Promise<StatusChaves> {
    return (await pedir('GET', '/status')) as StatusChaves
  }
}
