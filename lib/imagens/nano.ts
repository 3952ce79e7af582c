import { CHAVE_RECUSADA } from '@/comum/erro-amigavel'
import type { ImagemGerada } from '@/lib/agnes/imagem'
import { fetchComTimeout } from '@/lib/base/fetch-com-timeout'
import { enderecoDoServico } from '@/lib/base/servicos'
import { pedirAoQueResta } from '@/lib/base/sucessores'
import { anotarRecusa } from '@/lib/base/ultima-recusa'
import { semChave } from '@/lib/ia-texto/pedir'
import { obterGeminiApiKey } from '@/lib/secrets/config-usuario'

const MODELOS = [process.env.GEMINI_IMAGE_MODEL || 'gemini-2.5-flash-image', 'gemini-3.1-flash-image']
const LIMITE_MS = 60_000

/** Callers tell an exhausted daily quota by this message. */
export const NANO_SEM_COTA = 'NANO_SEM_COTA'

/** Free keys have none for pictures, today or tomorrow. */
const NUNCA_TEM_COTA =
  'A chave grátis do Gemini não gera imagens. Ative a cobrança no Google AI Studio ou escolha outro motor.'

/** Both spellings occur. */
interface Parte {
  inlineData?: { data?: string; mimeType?: string }
  inline_data?: { data?: string; mime_type?: string }
}

/** Gemini's image model. */
export async function gerarImagemNano(prompt: string): Promise<ImagemGerada> {
  const chave = await obterGeminiApiKey()
  if (!chave) throw new Error('GEMINI_API_KEY ausente')
  const pedido = {
    method: 'POST',
    headers: { 'Content-Type': 'application/json', 'x-goog-api-key': chave },
    body: JSON.stringify({
      contents: [{ parts: [{ text: prompt }] }],
      generationConfig: { responseModalities: ['IMAGE'] },
    }),
  }
  const pedirA = (modelo: string) => {
    const caminho = `/v1beta/models/${modelo}:generateContent?key=${encodeURIComponent(chave)}`
    return fetchComTimeout(enderecoDoServico('GEMINI', caminho), pedido, LIMITE_MS)
  }
  const resposta = await pedirAoQueResta('GEMINI', MODELOS, pedirA, ({ status }) => status === 404)
  if (resposta.status === 429) {
    if (!/limit: 0\b/.test(await resposta.text())) throw new Error(NANO_SEM_COTA)
    anotarRecusa('GEMINI', chave, NUNCA_TEM_COTA)
    throw new Error(NUNCA_TEM_COTA)
  }
  if (!resposta.ok) {
    const texto = semChave(await resposta.text(), chave)
    const motivo = CHAVE_RECUSADA.test(texto) ? 'a chave não foi aceita. Verifique-a em Configuração de APIs.' : texto
    throw new Error(`Nano respondeu ${resposta.status}: ${motivo}`)
  }

  const corpo = (await resposta.json()) as { candidates?: { content?: { parts?: Parte[] } }[] }
  const parte = corpo.candidates?.[0]?.content?.parts?.find((p) => p.inlineData || p.inline_data)
  const dados = parte?.inlineData?.data ?? parte?.inline_data?.data
  if (!dados) throw new Error('Nano não retornou imagem')
  const mime = parte?.inlineData?.mimeType ?? parte?.inline_data?.mime_type ?? 'image/png'
  return { buffer: Buffer.from(dados, 'base64'), mime }
}
