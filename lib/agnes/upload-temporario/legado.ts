import { fetchComTimeout } from '@/lib/base/fetch-com-timeout'
import { LIMITE_DO_PEDIDO_MS } from './armazenamento'

const endereco = () => process.env.AGNES_TEMP_UPLOAD_ENDPOINT?.trim() ?? ''

/** Whether the environment names an address for pictures, which serves where nothing else is set up. */
export const uploadTemporarioDisponivel = (): boolean => endereco() !== ''

export async function enviarImagemTemporaria(bytes: Buffer, tipo: string): Promise<string> {
  if (!endereco()) throw new Error('Upload temporário não configurado (AGNES_TEMP_UPLOAD_ENDPOINT ausente).')
  const body = new FormData()
  body.set('file', new Blob([new Uint8Array(bytes)], { type: tipo }), 'imagem')
  const resposta = await fetchComTimeout(endereco(), { method: 'POST', body }, LIMITE_DO_PEDIDO_MS)
  if (!resposta.ok) throw new Error(`Upload temporário respondeu ${resposta.status}.`)
  const url = (await resposta.json().catch(() => null))?.url
  if (typeof url !== 'string' || !url) throw new Error('Upload temporário não retornou { url }.')
  return url
}
