import { formatoDaImagem } from '@/comum/imagens/formato'
import { buscarHospedado } from '@/lib/base/buscar-hospedado'
import { AGNES_MODELOS, AgnesApiError, agnesFetch, filaCheia, semModelo, semSaldo } from './cliente'
import { enderecoHospedado } from './imagens-origem'

/** An image as an engine delivers it. */
export interface ImagemGerada {
  buffer: Buffer
  /** What the engine says it is. */
  mime: string
  /** Where Agnes hosts it. */
  urlPublica?: string
}

export interface TamanhoImagem {
  largura: number
  altura: number
}

interface Opcoes {
  retries?: number
  /** Gets the hosted address before the download begins, so that the result can be fetched again. */
  aoUrlPublica?: (url: string) => Promise<void>
}

const LIMITE_GERACAO_MS = 150_000
const TAMANHO_PADRAO = { largura: 1792, altura: 1024 }
const COMPOSICAO =
  'Important subject centered, safe margins, cinematic 16:9 composition, no essential content near top or bottom edges.'

function montar(buffer: Buffer, urlPublica?: string): ImagemGerada {
  const mime = formatoDaImagem(buffer)
  if (!mime) throw new AgnesApiError(null, 'A Agnes retornou um arquivo que não é uma imagem válida.')
  return { buffer, mime, ...(urlPublica && { urlPublica }) }
}

/** A plain request: the key stays away from wherever the image is hosted. */
async function baixar(url: string, mensagemDe: (status: number) => string): Promise<ImagemGerada> {
  const resposta = await buscarHospedado(url)
  if (!resposta.ok) throw new AgnesApiError(resposta.status, mensagemDe(resposta.status))
  return montar(Buffer.from(await resposta.arrayBuffer()), url)
}

/** Why there is no image, under the status that says the same everywhere: she puts most reasons under 403 and 503. */
async function recusa(resposta: Response): Promise<AgnesApiError> {
  if (await semSaldo(resposta)) return new AgnesApiError(402, 'A chave é válida, mas a conta da Agnes está sem saldo.')
  if (await filaCheia(resposta)) {
    return new AgnesApiError(429, 'A fila da Agnes está cheia. Tente de novo em alguns minutos.')
  }
  if (await semModelo(resposta)) {
    return new AgnesApiError(410, 'A Agnes não tem mais o modelo de imagens que a Lumora conhece. Escolha outro motor.')
  }
  return new AgnesApiError(resposta.status, `Agnes AI (imagem) respondeu ${resposta.status}.`)
}

/** Asks Agnes for one image. Its service takes neither seed nor negative prompt. */
export async function gerarImagemAgnes(
  prompt: string,
  _seed?: number,
  _negative?: string,
  { largura, altura }: TamanhoImagem = TAMANHO_PADRAO,
  { retries = 0, aoUrlPublica }: Opcoes = {},
): Promise<ImagemGerada> {
  const resposta = await agnesFetch('/images/generations', {
    method: 'POST',
    timeoutMs: LIMITE_GERACAO_MS,
    retries,
    body: JSON.stringify({
      model: AGNES_MODELOS.imagem,
      prompt: `${prompt} ${COMPOSICAO}`,
      n: 1,
      size: `${largura}x${altura}`,
    }),
  })
  if (!resposta.ok) throw await recusa(resposta)
  const { data } = (await resposta.json()) as { data?: { b64_json?: string; url?: string }[] }
  const { b64_json: emBase64, url } = data?.[0] ?? {}
  if (emBase64) return montar(Buffer.from(emBase64, 'base64'), url)
  if (!url) throw new AgnesApiError(null, 'Agnes AI (imagem) não retornou b64_json nem url.')
  await aoUrlPublica?.(url)
  return baixar(url, (status) => `Falha ao baixar imagem da Agnes AI: ${status}`)
}

/** Fetches an image that Agnes has already made; it costs nothing. */
export async function baixarImagemAgnesPorUrl(url: string): Promise<ImagemGerada> {
  const endereco = enderecoHospedado(url)
  if (!endereco) throw new AgnesApiError(null, 'URL de resultado Agnes inválida.')
  return baixar(endereco, (status) => `Não foi possível recuperar a imagem já gerada pela Agnes (${status}).`)
}
