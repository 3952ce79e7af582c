import { ALTURA, LARGURA } from '@/comum/constantes'
import type { ImagemGerada } from '@/lib/agnes/imagem'
import { esperar } from '@/lib/base/com-limite'
import { fetchComTimeout } from '@/lib/base/fetch-com-timeout'
import { enderecoDoServico, limiteDoServico } from '@/lib/base/servicos'
import { semChave } from '@/lib/ia-texto/pedir'
import { obterHfToken } from '@/lib/secrets/config-usuario'

const CAMINHO = '/hf-inference/models/black-forest-labs/FLUX.1-schnell'
const TENTATIVAS = 5
const ESPERA_PADRAO_SEG = 20
const ESPERA_MAXIMA_SEG = 40

/** How long the service needs to load its model, by its own estimate. */
async function segundosDeCarga(resposta: Response): Promise<number> {
  const corpo = (await resposta.json().catch(() => null)) as { estimated_time?: unknown } | null
  const estimados = typeof corpo?.estimated_time === 'number' ? corpo.estimated_time : ESPERA_PADRAO_SEG
  return Math.min(estimados, ESPERA_MAXIMA_SEG)
}

export async function gerarImagemHuggingFace(prompt: string, seed: number): Promise<ImagemGerada> {
  const token = await obterHfToken()
  if (!token) throw new Error('HF_TOKEN ausente no .env.local')
  const pedido = {
    method: 'POST',
    headers: { 'Content-Type': 'application/json', Authorization: `Bearer ${token}`, 'x-use-cache': 'false' },
    body: JSON.stringify({
      inputs: prompt,
      parameters: { seed, width: LARGURA, height: ALTURA, num_inference_steps: 4 },
    }),
  }
  for (let tentativa = 1; tentativa <= TENTATIVAS; tentativa++) {
    const resposta = await fetchComTimeout(
      enderecoDoServico('HUGGINGFACE', CAMINHO),
      pedido,
      limiteDoServico('HUGGINGFACE'),
    )
    if (resposta.ok) return { buffer: Buffer.from(await resposta.arrayBuffer()), mime: 'image/png' }
    if (resposta.status === 503) await esperar((await segundosDeCarga(resposta)) * 1000)
    else if (resposta.status === 429) await esperar(3_000 * tentativa)
    else throw new Error(`HuggingFace respondeu ${resposta.status}: ${semChave(await resposta.text(), token)}`)
  }
  throw new Error('HuggingFace: modelo indisponível após retentativas')
}
