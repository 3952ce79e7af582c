import { aparar } from '@/comum/texto'
import type { TempUploadPublico } from '@/comum/upload-temporario'
import { ErroApp } from '@/lib/base/erro-app'
import {
  obterR2AccessKeyId,
  obterR2SecretAccessKey,
  removerChaveConfig,
  salvarConfigChaves,
} from '@/lib/secrets/config-usuario'
import { loadTempUploadConfig, publicConfig, removeTempUploadConfig, saveTempUploadConfig } from './config'
import { sanitizeUploadError } from './endereco'
import { createConfiguredUploader } from './publicar'

/** The settings of publishing, as the page shows them. */
export async function lerUpload(): Promise<TempUploadPublico> {
  const chaves = await Promise.all([obterR2AccessKeyId(), obterR2SecretAccessKey()])
  return publicConfig(await loadTempUploadConfig(), ...chaves)
}

async function testar() {
  const uploader = await createConfiguredUploader()
  if (!uploader) throw new Error('Armazenamento temporário não configurado.')
  await uploader.testConnection()
  return { ok: true as const, mensagem: 'Conexão com o armazenamento confirmada.' }
}

async function salvar(campos: Record<string, unknown>) {
  await saveTempUploadConfig(campos)
  const r2AccessKeyId = aparar(campos.accessKeyId)
  const r2SecretAccessKey = aparar(campos.secretAccessKey)
  await salvarConfigChaves({ ...(r2AccessKeyId && { r2AccessKeyId }), ...(r2SecretAccessKey && { r2SecretAccessKey }) })
  return { ok: true as const, config: await lerUpload() }
}

/** Saves the settings, or tries the stored ones. */
export const mudarUpload = (campos: Record<string, unknown>) =>
  (campos.action === 'test' ? testar() : salvar(campos)).catch((erro) => {
    throw new ErroApp(400, sanitizeUploadError(erro), { cause: erro })
  })

export async function removerUpload(): Promise<void> {
  await removeTempUploadConfig()
  await removerChaveConfig('r2AccessKeyId')
  await removerChaveConfig('r2SecretAccessKey')
}
