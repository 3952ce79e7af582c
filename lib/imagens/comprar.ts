import path from 'node:path'
import type { ImagemGerada, TamanhoImagem } from '@/lib/agnes/imagem'
import { mensagemDe } from '@/lib/base/erro-app'
import { atualizarJson } from '@/lib/base/json'
import { emFila, registroGlobal } from '@/lib/base/processo-global'
import { sha256 } from '@/lib/base/sha'
import { pastaProjeto } from '@/lib/storage/pasta-projeto'
import { baixarImagemPaga, type Cobranca, cobrancaDe, comCobranca } from './cobranca'
import { gerarImagemBuffer } from './gerar'
import { ImagemRecusada } from './gravar'
import { buscarImagemTogether } from './together'

interface Compra {
  slug: string
  motor: 'together' | 'openrouter'
  prompt: string
  seed: number
  negative?: string
  tamanho?: TamanhoImagem
  apiModel: string
}

/** An order on record from before it leaves until its image is stored, or the user knows what became of it. */
interface Encomenda {
  feitaEm: string
  /** Where the service keeps the image that it made. */
  endereco?: string
}

const CONSELHOS: Record<Cobranca, string> = {
  incerta: 'A imagem pode ter sido cobrada; tentar novamente faz um novo pedido.',
  paga: 'A imagem já está paga; tentar novamente busca a mesma, sem novo custo.',
  perdida: 'A imagem foi cobrada, mas se perdeu; tentar novamente faz um novo pedido.',
}

/** By then no service keeps an image any more; what can't be fetched now never will be. */
const GUARDADA_MS = 7 * 24 * 3_600_000

const arquivoDe = (slug: string) => path.join(pastaProjeto(slug), 'imagens', 'encomendas.json')

/** Orders for the same picture: another seed is another try at it. */
const assinaturaDe = ({ motor, prompt, tamanho, apiModel }: Compra) =>
  sha256(JSON.stringify([motor, apiModel, tamanho, prompt])).slice(0, 32)

/** Brings home what an earlier order has made, or fails with the question that it leaves open. */
async function buscarEncomenda(compra: Compra, { feitaEm, endereco }: Encomenda): Promise<ImagemGerada> {
  const { motor, apiModel, tamanho } = compra
  if (!endereco) throw comCobranca(new Error('Um pedido anterior desta imagem foi interrompido.'), 'incerta')
  try {
    if (motor === 'together') return await buscarImagemTogether(endereco, apiModel, tamanho)
    const falha = () => new Error('A imagem de um pedido anterior não pôde ser baixada.')
    return { buffer: await baixarImagemPaga(endereco, falha), mime: 'image/jpeg' }
  } catch (erro) {
    const vencida = Date.now() - Date.parse(feitaEm) > GUARDADA_MS
    throw vencida ? comCobranca(erro as Error, 'perdida') : erro
  }
}

/** Images that are paid and could not be stored, by the names of their orders: not every service keeps its own. */
const naoGuardadas = () => registroGlobal('__lumoraImagensNaoGuardadas', () => new Map<string, ImagemGerada>())

const avisar = (erro: unknown) => console.warn(`[imagens] encomenda não anotada: ${mensagemDe(erro)}`)

/**
 * Orders one image of a paid engine and hands it to `guardar`. Whatever ends the program or the connection meanwhile,
 * the same wish never leads to a second order unasked: the image is fetched where the service keeps it, or the call
 * fails and says what a new try will cost. `alguemOuve` tells whether the user gets to read that.
 */
export function comprarImagem(
  compra: Compra,
  guardar: (imagem: ImagemGerada) => Promise<void>,
  alguemOuve: () => boolean = () => true,
): Promise<void> {
  const { slug, motor, prompt, seed, negative, tamanho, apiModel } = compra
  const arquivo = arquivoDe(slug)
  const assinatura = assinaturaDe(compra)
  const anotar = (encomenda?: Encomenda) =>
    atualizarJson<Record<string, Encomenda>>(arquivo, {}, ({ [assinatura]: _, ...outras }) =>
      encomenda ? { ...outras, [assinatura]: encomenda } : outras,
    )
  const nome = `${arquivo}:${assinatura}`
  return emFila(nome, async () => {
    const nova: Encomenda = { feitaEm: new Date().toISOString() }
    const todas = await atualizarJson<Record<string, Encomenda>>(arquivo, {}, (antes) => ({
      [assinatura]: nova,
      ...antes,
    }))
    const encomenda = todas[assinatura] as Encomenda
    const aoHospedar = async (endereco: string) => {
      encomenda.endereco = endereco
      await anotar(encomenda).catch(avisar) // a full disk may still have room for the image, which is paid by now
    }
    let imagem = naoGuardadas().get(nome)
    naoGuardadas().delete(nome)
    try {
      imagem ??=
        encomenda === nova
          ? await gerarImagemBuffer(prompt, seed, motor, negative, tamanho, apiModel, aoHospedar)
          : await buscarEncomenda(compra, encomenda)
      await guardar(imagem)
    } catch (erro) {
      const recusada = erro instanceof ImagemRecusada
      if (imagem && !recusada) naoGuardadas().set(nome, imagem)
      const feita = imagem || encomenda.endereco
      const cobranca = cobrancaDe(erro) ?? (feita && (recusada ? 'perdida' : 'paga'))
      if (!cobranca || (cobranca !== 'paga' && alguemOuve())) await anotar()
      if (!cobranca) throw erro
      const motivo = mensagemDe(erro).replace(/[.\s]*$/, '.')
      throw comCobranca(new Error(`${motivo} ${CONSELHOS[cobranca]}`, { cause: erro }), cobranca)
    }
    await anotar().catch(avisar)
  })
}
