import path from 'node:path'
import type { TempUploadConfig } from '@/comum/upload-temporario'
import { fetchComTimeout } from '@/lib/base/fetch-com-timeout'
import { origemDoServico } from '@/lib/base/servicos'
import { LIMITE_DO_PEDIDO_MS, type TempUploadContext, type TempUploader, type TempUploadState } from './armazenamento'
import { type ChavesS3, cabecalhosAssinados, codificarS3, enderecoAssinado } from './assinatura-s3'
import { safePathSegment, verifyReadableUrl } from './endereco'

const TIPOS: Record<string, [tipo: string, extensao: string]> = {
  '.png': ['image/png', 'png'],
  '.webp': ['image/webp', 'webp'],
  '.jpg': ['image/jpeg', 'jpg'],
  '.jpeg': ['image/jpeg', 'jpg'],
}

const passou = ({ ok, status }: Response): boolean => ok || status === 404

/** A private bucket of the user's: whoever has the signed address can read an object for a while. */
export function r2TempUploader(config: TempUploadConfig, chaves: ChavesS3): TempUploader {
  const { accountId = '', bucket = '', prefix, urlLifetimeSeconds } = config
  const pasta = prefix.replace(/^\/+|\/+$/g, '')
  const enderecoDe = (objeto: string) =>
    new URL(
      `/${[bucket, ...objeto.split('/')].map(codificarS3).join('/')}`,
      origemDoServico('R2', { conta: accountId }),
    )

  function perguntar(metodo: string, objeto: string, corpo?: Buffer, tipo?: string): Promise<Response> {
    const url = enderecoDe(objeto)
    const headers = cabecalhosAssinados(chaves, metodo, url, { corpo, tipo })
    const body = corpo && new Uint8Array(corpo)
    return fetchComTimeout(url.href, { method: metodo, headers, body, redirect: 'manual' }, LIMITE_DO_PEDIDO_MS)
  }

  async function pedir(...pedido: Parameters<typeof perguntar>): Promise<Response> {
    const resposta = await perguntar(...pedido)
    await resposta.body?.cancel()
    return resposta
  }

  const nomear = ({ projectSlug, batchId, itemId }: TempUploadContext, arquivo: string) =>
    [pasta, ...[projectSlug, batchId, itemId].map(safePathSegment), arquivo].join('/')

  return {
    async testConnection() {
      const objeto = `${pasta}/connection-test`
      const resposta = await pedir('HEAD', objeto)
      // Only an answer with a body tells a missing object from a missing bucket.
      if (resposta.status === 404 && /NoSuchBucket/.test(await (await perguntar('GET', objeto)).text())) {
        throw new Error(`O bucket "${bucket}" não existe nesta conta do R2. Confira o nome ou crie o bucket.`)
      }
      if (passou(resposta)) return
      throw new Error(`R2 respondeu ${resposta.status}. Verifique credencial, permissão e relógio do sistema.`)
    },

    async uploadImage({ nome, bytes, checksum }, contexto, anterior) {
      const [tipo, extensao] = TIPOS[path.extname(nome).toLowerCase()] ?? []
      if (!tipo) throw new Error('Formato de imagem não permitido.')
      const objectKey = nomear(contexto, `${checksum}.${extensao}`)
      if (anterior?.objectKey === objectKey && anterior.uploadStatus !== 'cleaned') return anterior
      if ((await pedir('HEAD', objectKey)).status !== 200) {
        const { ok, status } = await pedir('PUT', objectKey, bytes, tipo)
        if (!ok) throw new Error(`Upload R2 não confirmado (${status}).`)
      }
      const uploadedAt = new Date().toISOString()
      return {
        ...contexto,
        provider: 'cloudflare-r2',
        bucket,
        objectKey,
        checksum,
        uploadedAt,
        uploadStatus: 'uploaded',
      }
    },

    async createReadableUrl(estado: TempUploadState) {
      const expiresAt = new Date(Date.now() + urlLifetimeSeconds * 1000).toISOString()
      const inputUrl = enderecoAssinado(chaves, enderecoDe(estado.objectKey), urlLifetimeSeconds)
      await verifyReadableUrl(inputUrl)
      return { ...estado, inputUrl, expiresAt, uploadStatus: 'url_ready' }
    },

    async deleteTemporaryObject({ objectKey }) {
      const resposta = await pedir('DELETE', objectKey)
      if (!passou(resposta)) throw new Error(`Limpeza R2 pendente (${resposta.status}).`)
    },
  }
}
