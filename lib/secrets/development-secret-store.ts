import path from 'node:path'
import { type CampoChave, montarStatusChaves, type StatusChaves } from '@/comum/chaves'
import { mascarar } from '@/comum/mascarar'
import { comoRegistro, type Registro } from '@/comum/registro'
import { aparar } from '@/comum/texto'
import { atualizarJson, lerJsonSeguro } from '@/lib/base/json'
import { diretorioDadosApp } from '@/lib/storage/paths'
import { ENV_VAR_POR_CAMPO, type SecretStore } from './types'

function arquivoDeChaves(): string {
  if (process.env.LUMORA_TEST_MODE === '1' && !process.env.LUMORA_APP_DATA_DIR?.trim()) {
    throw new Error(
      'ISOLAMENTO DE TESTE VIOLADO: LUMORA_TEST_MODE=1 mas LUMORA_APP_DATA_DIR não está definido — a operação alcançaria o arquivo de chaves real, sem isolamento.',
    )
  }
  return path.join(diretorioDadosApp(), 'config-chaves.json')
}

const ler = async () => comoRegistro(await lerJsonSeguro<unknown>(arquivoDeChaves(), {}))

const mudar = async (fn: (atual: Registro) => Registro) => {
  const comData = (atual: unknown) => ({ ...fn(comoRegistro(atual)), atualizadoEm: new Date().toISOString() })
  await atualizarJson<unknown>(arquivoDeChaves(), {}, comData, { mode: 0o600 })
}

/** For a server without the desktop shell: a plain file that only the user can read, and environment variables behind it. */
export class DevelopmentSecretStore implements SecretStore {
  async obter(campo: CampoChave): Promise<string | undefined> {
    return aparar((await ler())[campo]) || process.env[ENV_VAR_POR_CAMPO[campo]]
  }

  async salvar(campo: CampoChave, valor: string): Promise<void> {
    await mudar((atual) => ({ ...atual, [campo]: valor }))
  }

  async remover(campo: CampoChave): Promise<void> {
    await mudar(({ [campo]: _, ...resto }) => resto)
  }

  async status(): Promise<StatusChaves> {
    const arquivo = await ler()
    return montarStatusChaves((campo) => {
      const salva = aparar(arquivo[campo])
      const valor = salva || aparar(process.env[ENV_VAR_POR_CAMPO[campo]])
      if (!valor) return { definida: false, origem: 'nenhuma' }
      return { definida: true, origem: salva ? 'config' : 'env', preview: mascarar(valor) }
    })
  }
}
