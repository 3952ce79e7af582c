import path from 'node:path'
import { comoTexto } from '@/comum/registro'
import {
  PROVEDORES_DE_UPLOAD,
  type ProvedorDeUpload,
  type TempUploadConfig,
  type TempUploadPublico,
} from '@/comum/upload-temporario'
import { escreverJsonAtomico, lerJsonSeguro } from '@/lib/base/json'
import { origemDoServico } from '@/lib/base/servicos'
import { diretorioDadosApp } from '@/lib/storage/paths'
import { safePathSegment, validateTempUrl } from './endereco'

const PADRAO: TempUploadConfig = {
  provider: 'none',
  prefix: 'lumora-agnes-temp/',
  urlLifetimeSeconds: 5400,
  orphanMaxAgeHours: 24,
}

const FAIXAS = {
  urlLifetimeSeconds: { minimo: 900, maximo: 7200 },
  orphanMaxAgeHours: { minimo: 24, maximo: 168 },
}

const arquivo = () => path.join(diretorioDadosApp(), 'agnes-temp-upload.json')

export const loadTempUploadConfig = async (): Promise<TempUploadConfig> => ({
  ...PADRAO,
  ...(await lerJsonSeguro<Partial<TempUploadConfig>>(arquivo(), {})),
})

function naFaixa(campo: keyof typeof FAIXAS, valor: unknown): number {
  const { minimo, maximo } = FAIXAS[campo]
  return Math.min(maximo, Math.max(minimo, Math.round(Number(valor)) || PADRAO[campo]))
}

/** What the chosen way of publishing needs; fails where it does not fit. */
function lerDestino(provider: ProvedorDeUpload, campos: Record<string, unknown>): Partial<TempUploadConfig> {
  const accountId = comoTexto(campos.accountId).trim()
  const bucket = comoTexto(campos.bucket).trim()
  const genericEndpoint = comoTexto(campos.genericEndpoint).trim()
  if (provider === 'cloudflare-r2') {
    if (!/^[0-9a-f]{32}$/i.test(accountId)) throw new Error('Account ID do R2 inválido.')
    if (!/^[a-z0-9][a-z0-9.-]{1,61}[a-z0-9]$/.test(bucket)) throw new Error('Bucket R2 inválido.')
  }
  if (provider === 'generic-http-endpoint') validateTempUrl(genericEndpoint)
  return {
    ...(accountId && { accountId }),
    ...(bucket && { bucket }),
    ...(genericEndpoint && { genericEndpoint }),
  }
}

export async function saveTempUploadConfig(campos: Record<string, unknown>): Promise<TempUploadConfig> {
  const provider = campos.provider as ProvedorDeUpload
  if (!PROVEDORES_DE_UPLOAD.includes(provider)) throw new Error('Provedor de upload inválido.')
  const prefixo = safePathSegment(comoTexto(campos.prefix) || PADRAO.prefix).replaceAll('_', '-')
  const config: TempUploadConfig = {
    provider,
    prefix: `${prefixo}/`,
    urlLifetimeSeconds: naFaixa('urlLifetimeSeconds', campos.urlLifetimeSeconds),
    orphanMaxAgeHours: naFaixa('orphanMaxAgeHours', campos.orphanMaxAgeHours),
    ...lerDestino(provider, campos),
  }
  await escreverJsonAtomico(arquivo(), config)
  return config
}

export const removeTempUploadConfig = (): Promise<void> => escreverJsonAtomico(arquivo(), PADRAO)

export function publicConfig(
  config: TempUploadConfig,
  accessKeyId?: string | null,
  secretAccessKey?: string | null,
): TempUploadPublico {
  const { accountId } = config
  return {
    ...config,
    ...(accountId && { endpoint: origemDoServico('R2', { conta: accountId }) }),
    credentials: {
      accessKeyConfigured: Boolean(accessKeyId),
      secretConfigured: Boolean(secretAccessKey),
      ...(accessKeyId && { accessKeyPreview: `****${accessKeyId.slice(-4)}` }),
    },
  }
}
