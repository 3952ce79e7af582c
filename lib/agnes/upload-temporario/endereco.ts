import { ehEnderecoDaqui } from '@/lib/base/buscar-hospedado'
import { fetchComTimeout } from '@/lib/base/fetch-com-timeout'
import { ehHostTrocado } from '@/lib/base/servicos'

/** One part of a path or of an object's name, made of any text. */
export const safePathSegment = (texto: string): string =>
  texto
    .normalize('NFKD')
    .replace(/[^A-Za-z0-9._-]+/g, '-')
    .replace(/\.{2,}/g, '-')
    .replace(/^[-.]/, '')
    .replace(/[-.]$/, '')
    .slice(0, 96) || 'item'

const REDE_LOCAL = /^(localhost$|::1$|127\.|10\.|192\.168\.|169\.254\.|172\.(1[6-9]|2\d|3[01])\.|f[cd])|\.localhost$/

/** An address that may be fetched or handed on: over https, and outside this computer and its network. */
export function validateTempUrl(endereco: string): URL {
  if (!URL.canParse(endereco)) throw new Error('URL de upload inválida.')
  const url = new URL(endereco)
  const semTls = url.protocol === 'http:' && process.env.LUMORA_TEST_MODE === '1'
  if (url.protocol !== 'https:' && !semTls) throw new Error('A URL precisa usar HTTPS.')
  const host = url.hostname.replace(/^\[|\]$/g, '')
  if (!ehHostTrocado(url.hostname) && (REDE_LOCAL.test(host) || ehEnderecoDaqui(host))) {
    throw new Error('URL em rede local/privada não é permitida.')
  }
  return url
}

const LIMITE_MS = 15_000
const IMAGEM = /^image\/(jpeg|png|webp)\s*(;|$)/i

/** Reads the first bytes as the service will, which follows no detours. */
export async function verifyReadableUrl(endereco: string): Promise<void> {
  const url = validateTempUrl(endereco)
  const opcoes: RequestInit = { headers: { Range: 'bytes=0-31' }, redirect: 'manual', cache: 'no-store' }
  const resposta = await fetchComTimeout(url.href, opcoes, LIMITE_MS)
  await resposta.body?.cancel()
  if (resposta.status >= 300 && resposta.status < 400) {
    const destino = resposta.headers.get('location')
    if (!destino) throw new Error('Redirecionamento inválido.')
    validateTempUrl(new URL(destino, url).href)
    throw new Error('Redirecionamento não é aceito na validação.')
  }
  if (!resposta.ok || !IMAGEM.test(resposta.headers.get('content-type') ?? '')) {
    throw new Error('A URL temporária não respondeu com uma imagem compatível.')
  }
}

const SEGREDOS: [RegExp, string][] = [
  [/[?&](X-Amz-[\w-]+|Signature|token|key)=[^&\s]*/gi, '[dado temporário oculto]'],
  // In JSON the word stands in quotes, and so may what belongs to it.
  [/(secret|access.?key|authorization)["']?\s*[:=]\s*("[^"]*"|\S+)/gi, '$1=[oculto]'],
]

const MAIOR_MENSAGEM = 300

/** A failure of publishing without anything that gives access. */
export function sanitizeUploadError(erro: unknown): string {
  const mensagem = erro instanceof Error ? erro.message : 'Falha no armazenamento temporário.'
  return SEGREDOS.reduce((limpa, [forma, marca]) => limpa.replace(forma, marca), mensagem).slice(0, MAIOR_MENSAGEM)
}
