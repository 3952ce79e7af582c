import { gerarImagemAgnes, type ImagemGerada, type TamanhoImagem } from '@/lib/agnes/imagem'
import { mensagemDe } from '@/lib/base/erro-app'
import { nuncaFoiEnviado } from '@/lib/base/fetch-com-timeout'
import { gerarImagemCloudflare } from '@/lib/ia-texto/cloudflare'
import { gerarImagemOpenRouter } from '@/lib/ia-texto/openrouter'
import { baixarImagemPaga, comCobranca } from './cobranca'
import { gerarImagemHuggingFace } from './huggingface'
import { gerarImagemLeonardo } from './leonardo'
import { gerarImagemNano } from './nano'
import { gerarImagemPollinations } from './pollinations'
import { gerarImagemTogether } from './together'

type AoHospedar = (endereco: string) => Promise<void>

/** OpenRouter's client, watched: after an answered or cut request the image may have been charged. */
async function gerarPorOpenRouter(prompt: string, tamanho?: TamanhoImagem, aoHospedar?: AoHospedar) {
  let cobrada = false
  const fetcher: typeof fetch = async (entrada, opcoes) => {
    if (opcoes?.method !== 'POST') {
      const endereco = String(entrada)
      await aoHospedar?.(endereco)
      const falha = (status?: number) => new Error(`a imagem não pôde ser baixada (${status ?? 'sem resposta'})`)
      return new Response(new Uint8Array(await baixarImagemPaga(endereco, falha)))
    }
    try {
      const resposta = await fetch(entrada, opcoes)
      cobrada = resposta.ok
      return resposta
    } catch (erro) {
      cobrada = !nuncaFoiEnviado(erro)
      throw erro
    }
  }
  try {
    return await gerarImagemOpenRouter(prompt, { width: tamanho?.largura, height: tamanho?.altura, fetcher })
  } catch (erro) {
    throw cobrada ? comCobranca(erro as Error) : erro
  }
}

async function gerarPorHuggingFace(prompt: string, seed: number, negative?: string): Promise<ImagemGerada> {
  try {
    return await gerarImagemHuggingFace(prompt, seed)
  } catch (erro) {
    if (!/402|credits/.test(mensagemDe(erro))) throw erro
    console.log('[imagem] HF sem créditos, usando Pollinations como fallback')
    return gerarImagemPollinations(prompt, seed, negative)
  }
}

/**
 * One image from any engine; an unknown one means Pollinations. A failure's message is meant for the user.
 * `aoHospedar` gets the address at which a paid engine keeps the image, before it is fetched.
 */
export async function gerarImagemBuffer(
  prompt: string,
  seed: number,
  engine: string,
  negative?: string,
  tamanho?: TamanhoImagem,
  apiModel?: string,
  aoHospedar?: AoHospedar,
): Promise<ImagemGerada> {
  switch (engine) {
    case 'nano':
      return gerarImagemNano(prompt)
    case 'leonardo':
      return gerarImagemLeonardo(prompt, seed)
    case 'together':
      return gerarImagemTogether({ prompt, seed, negative, tamanho, apiModel, aoHospedar })
    case 'openrouter':
      return gerarPorOpenRouter(prompt, tamanho, aoHospedar)
    case 'cloudflare':
      return gerarImagemCloudflare(prompt)
    case 'agnes':
      return gerarImagemAgnes(prompt, seed, negative, tamanho)
    case 'hf':
      return gerarPorHuggingFace(prompt, seed, negative)
    default:
      return gerarImagemPollinations(prompt, seed, negative)
  }
}
