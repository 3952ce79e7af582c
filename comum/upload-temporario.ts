export const PROVEDORES_DE_UPLOAD = ['cloudflare-r2', 'generic-http-endpoint', 'none'] as const
export type ProvedorDeUpload = (typeof PROVEDORES_DE_UPLOAD)[number]

/** Where pictures are published for the service that films them: agnes-temp-upload.json. */
export interface TempUploadConfig {
  provider: ProvedorDeUpload
  /** Of the objects' names, with its slash. */
  prefix: string
  /** How long an address can be read. */
  urlLifetimeSeconds: number
  orphanMaxAgeHours: number
  accountId?: string
  bucket?: string
  genericEndpoint?: string
}

/** The settings as the page may see them: of the keys only whether they are there. */
export interface TempUploadPublico extends TempUploadConfig {
  endpoint?: string
  credentials: { accessKeyConfigured: boolean; secretConfigured: boolean; accessKeyPreview?: string }
}
