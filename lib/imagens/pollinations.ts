import { ALTURA, LARGURA } from '@/comum/constantes'
import type { ImagemGerada } from '@/lib/agnes/imagem'
import { esperar } from '@/lib/base/com-limite'
import { fetchComTimeout } from '@/lib/base/fetch-com-timeout'
import { enderecoDoServico, limiteDoServico } from '@/lib/base/servicos'

const PEDIDOS = 4
const ESPERA_MS = 2_500

/** The address under which Pollinations makes and serves an image. */
export function urlImagem(prompt: string, seed: number, largura = 1024, altura = 768, negative?: string): string {
  const caminho = `/prompt/${encodeURIComponent(prompt)}`
  const consulta = `width=${largura}&height=${altura}&seed=${seed}&model=flux&nologo=true`
  // The service has known this field by both names.
  const fim = negative
    ? `&negative=${encodeURIComponent(negative)}&negative_prompt=${encodeURIComponent(negative)}`
    : ''
  return enderecoDoServico('POLLINATIONS', `${caminho}?${consulta}${fim}`)
}

export async function gerarImagemPollinations(prompt: string, seed: number, negative?: string): Promise<ImagemGerada> {
  const url = urlImagem(prompt, seed, LARGURA, ALTURA, negative)
  for (let pedido = 0; pedido < PEDIDOS; pedido++) {
    if (pedido) await esperar(ESPERA_MS * pedido)
    const resposta = await fetchComTimeout(url, {}, limiteDoServico('POLLINATIONS'))
    if (resposta.ok) return { buffer: Buffer.from(await resposta.arrayBuffer()), mime: 'image/jpeg' }
    if (resposta.status !== 429) throw new Error(`Pollinations respondeu ${resposta.status}`)
  }
  throw new Error('Pollinations: limite de requisições — tente novamente em instantes')
}
