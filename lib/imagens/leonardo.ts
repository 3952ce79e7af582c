import { ALTURA, LARGURA } from '@/comum/constantes'
import type { SaldoLeonardo } from '@/comum/contratos/imagens'
import type { ImagemGerada } from '@/lib/agnes/imagem'
import { esperar } from '@/lib/base/com-limite'
import { mensagemDe } from '@/lib/base/erro-app'
import { fetchComTimeout } from '@/lib/base/fetch-com-timeout'
import { enderecoDoServico, limiteDoServico } from '@/lib/base/servicos'
import { semChave } from '@/lib/ia-texto/pedir'
import { baixarImagemPaga } from './cobranca'

const MODELO = process.env.LEONARDO_MODEL_ID || 'b24e16ff-06e3-43eb-8d33-4416c2d75876'
const CONSULTAS = 30
const INTERVALO_MS = 3_000
/** Longer ones are refused. */
const MAIOR_PROMPT = 1_500

/** Callers tell an account without tokens by this message. */
export const LEONARDO_SEM_TOKENS = 'LEONARDO_SEM_TOKENS'

function pedir(caminho: string, chave: string, opcoes: RequestInit = {}): Promise<Response> {
  const headers = { Authorization: `Bearer ${chave}`, accept: 'application/json', ...opcoes.headers }
  const url = enderecoDoServico('LEONARDO', `/api/rest/v1${caminho}`)
  return fetchComTimeout(url, { ...opcoes, headers }, limiteDoServico('LEONARDO'))
}

async function submeter(chave: string, prompt: string, seed: number): Promise<string> {
  const resposta = await pedir('/generations', chave, {
    method: 'POST',
    headers: { 'Content-Type': 'application/json' },
    body: JSON.stringify({
      prompt: prompt.slice(0, MAIOR_PROMPT),
      width: LARGURA,
      height: ALTURA,
      num_images: 1,
      seed,
      modelId: MODELO,
      num_inference_steps: 10,
      guidance_scale: 7,
    }),
  })
  if (resposta.status === 402) throw new Error(LEONARDO_SEM_TOKENS)
  if (!resposta.ok) {
    throw new Error(`Leonardo respondeu ${resposta.status}: ${semChave(await resposta.text(), chave)}`)
  }
  const corpo = (await resposta.json()) as { sdGenerationJob?: { generationId?: string } }
  const id = corpo.sdGenerationJob?.generationId
  if (!id) throw new Error('Leonardo não retornou generationId')
  return id
}

interface Geracao {
  status?: string
  generated_images?: { url?: string }[]
}

/** How a job stands. The job goes on, and has been charged, whatever becomes of one question about it. */
async function consultar(chave: string, id: string): Promise<Geracao> {
  try {
    const resposta = await pedir(`/generations/${id}`, chave)
    const corpo = resposta.ok ? ((await resposta.json()) as { generations_by_pk?: Geracao }) : {}
    return corpo.generations_by_pk ?? {}
  } catch (erro) {
    console.warn(`[leonardo] consulta sem resposta: ${mensagemDe(erro)}`)
    return {}
  }
}

export async function gerarImagemLeonardo(prompt: string, seed: number): Promise<ImagemGerada> {
  const chave = process.env.LEONARDO_API_KEY
  if (!chave) throw new Error('LEONARDO_API_KEY ausente no .env.local')
  const id = await submeter(chave, prompt, seed)
  for (let consulta = 0; consulta < CONSULTAS; consulta++) {
    await esperar(INTERVALO_MS)
    const { status, generated_images: imagens } = await consultar(chave, id)
    if (status === 'FAILED') throw new Error('Leonardo: geração falhou')
    if (status !== 'COMPLETE') continue
    const url = imagens?.[0]?.url
    if (!url) throw new Error('Leonardo não retornou URL de imagem')
    const falha = (http?: number) => new Error(`Falha ao baixar imagem Leonardo: ${http ?? 'sem resposta'}`)
    return { buffer: await baixarImagemPaga(url, falha), mime: 'image/jpeg' }
  }
  throw new Error('Leonardo: timeout aguardando geração')
}

/** Orders from here spend the tokens of the API, where an account has them apart from those of the site. */
interface Conta {
  subscriptionTokens?: number | null
  paidTokens?: number | null
  apiSubscriptionTokens?: number | null
  apiPaidTokens?: number | null
}

export async function buscarSaldoLeonardo(): Promise<SaldoLeonardo> {
  const chave = process.env.LEONARDO_API_KEY
  if (!chave) throw new Error('LEONARDO_API_KEY ausente')
  const resposta = await pedir('/me', chave, { cache: 'no-store' })
  if (!resposta.ok) throw new Error(`Leonardo /me respondeu ${resposta.status}`)
  const { user_details: [conta = {}] = [] } = (await resposta.json()) as { user_details?: Conta[] }
  const { apiSubscriptionTokens, apiPaidTokens } = conta
  const temDaApi = typeof apiSubscriptionTokens === 'number' || typeof apiPaidTokens === 'number'
  const tokensFree = (temDaApi ? apiSubscriptionTokens : conta.subscriptionTokens) ?? 0
  const tokensPagos = (temDaApi ? apiPaidTokens : conta.paidTokens) ?? 0
  return { tokensFree, tokensPagos, total: tokensFree + tokensPagos }
}
