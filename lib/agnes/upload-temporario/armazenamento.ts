/** Where an upload belongs. */
export interface TempUploadContext {
  projectSlug: string
  batchId: string
  itemId: string
}

/** What is known of a published picture. */
export interface TempUploadState extends TempUploadContext {
  provider: 'cloudflare-r2' | 'generic-http-endpoint'
  bucket?: string
  objectKey: string
  checksum: string
  inputUrl?: string
  expiresAt?: string
  uploadedAt: string
  uploadStatus: 'uploaded' | 'url_ready' | 'cleaned'
  cleanup?: {
    estado: 'cleanup_not_ready' | 'cleanup_pending' | 'cleanup_processing' | 'cleanup_completed' | 'cleanup_failed'
    tentativas: number
    ultimoErro?: string
    ultimaTentativaEm?: string
    removidoEm?: string
  }
}

/** A picture as it is to be published. */
export interface ImagemAPublicar {
  nome: string
  bytes: Buffer
  checksum: string
}

/** A place that keeps pictures for a while. */
export interface TempUploader {
  testConnection: () => Promise<void>
  /** Gives `anterior` where that still holds this very picture. */
  uploadImage: (
    imagem: ImagemAPublicar,
    contexto: TempUploadContext,
    anterior?: TempUploadState,
  ) => Promise<TempUploadState>
  /** The state with an address that was read from outside. */
  createReadableUrl: (estado: TempUploadState) => Promise<TempUploadState>
  deleteTemporaryObject: (estado: TempUploadState) => Promise<void>
}

export const LIMITE_DO_PEDIDO_MS = 20_000
