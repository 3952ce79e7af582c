import { ErroApp } from '@/lib/base/erro-app'
import { listarVozesAzure } from './azure-speech'
import { credenciaisAzure, salvarVozesCacheAzure } from './azure-speech-config'

/** Asks Azure for the region's voices and keeps them for later. */
export async function atualizarVozesAzure() {
  const credenciais = await credenciaisAzure()
  if (!credenciais) throw new ErroApp(400, 'Configure a chave e a região do Azure Speech antes de atualizar as vozes.')
  const { chave, regiao } = credenciais
  const lista = await listarVozesAzure(chave, regiao)
  if (!lista.ok) throw new ErroApp(502, lista.mensagemErro || 'Falha ao atualizar as vozes.')
  await salvarVozesCacheAzure(regiao, lista.vozes).catch(() => {}) // the list itself has come
  return { vozes: lista.vozes, total: lista.vozes.length, regiao }
}
