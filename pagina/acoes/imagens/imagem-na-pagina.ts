import type { DadosGrafico } from '@/comum/episodio'
import { MOTORES_IMAGEM } from '@/comum/imagens/motores'
import { api, ErroApi } from '@/pagina/api/cliente'
import { anotarImagem, useImagens } from '@/pagina/estado/imagens'
import { useProjeto } from '@/pagina/estado/projeto'
import { numeroDoProjeto } from '@/pagina/estado/projeto-aberto'
import { desenharGrafico } from './desenhar-grafico'
import { comLegenda, desenharJpeg, emDataUrl, emJpeg } from './imagem-jpeg'
import { negativoDaImagem, type PedidoDeImagem, promptDaImagem, seedDaImagem } from './pedido-de-imagem'

/** Stores pictures that were made on this page; gives the keys that the server could not store. */
const enviar = async (slug: string, imagens: Record<string, string>, legendadas?: true): Promise<string[]> =>
  (await api('POST /api/projetos/<slug>/imagens', { slug, corpo: { imagens, legendadas } })).falhas

const NAO_SALVA = 'A imagem foi gerada, mas não pôde ser salva no projeto. Tente novamente.'

/** Stores a picture. Until that has worked the page keeps it, so that a next try only has to store it. */
async function guardar({ slug, chave }: PedidoDeImagem, blob: Blob): Promise<void> {
  const numero = numeroDoProjeto()
  const imagem = await emDataUrl(blob)
  if (numero === numeroDoProjeto()) anotarImagem('naoGuardadas', chave, imagem)
  if ((await enviar(slug, { [chave]: imagem })).length) throw new Error(NAO_SALVA)
}

/** Stores what could not be stored before, and forgets what the server has taken. Gives the keys that it has not. */
export async function guardarMantidas(slug: string): Promise<string[]> {
  const { naoGuardadas } = useImagens.getState()
  const chaves = Object.keys(naoGuardadas)
  if (!chaves.length) return []
  const numero = numeroDoProjeto()
  const falhas = await enviar(slug, naoGuardadas)
  if (numero === numeroDoProjeto()) {
    for (const chave of chaves) if (!falhas.includes(chave)) anotarImagem('naoGuardadas', chave)
  }
  return falhas
}

async function pedirAoMotor(motor: string, pedido: PedidoDeImagem): Promise<Blob> {
  if (!MOTORES_IMAGEM[motor]) throw new Error('Este motor de imagens não está disponível. Escolha outro motor.')
  const consulta = { seed: seedDaImagem(pedido), prompt: promptDaImagem(pedido), negative: negativoDaImagem(pedido) }
  const pedir = (engine: string) => api('GET /api/imagem', { consulta: { engine, ...consulta } })
  const resposta = await pedir(motor).catch((erro) => {
    // Its answer may lead to an outside address, where the page can't follow.
    if (motor === 'hf' && !(erro instanceof ErroApi)) return pedir('pollinations')
    throw erro
  })
  return emJpeg(resposta)
}

/** A picture of an engine that stores nothing itself. */
export async function gerarNaPagina(motor: string, pedido: PedidoDeImagem): Promise<void> {
  const { nova, promptEditado, chave } = pedido
  const mantida = nova || promptEditado !== undefined ? undefined : useImagens.getState().naoGuardadas[chave]
  if (!mantida) await guardar(pedido, await pedirAoMotor(motor, pedido))
  else if ((await guardarMantidas(pedido.slug)).includes(chave)) throw new Error(NAO_SALVA)
}

/** The picture of a shot that shows figures. */
export const gerarGrafico = async (pedido: PedidoDeImagem, dados: DadosGrafico): Promise<void> =>
  guardar(pedido, await desenharJpeg([1280, 720], 0.9, (pincel) => desenharGrafico(pincel, dados)))

/** The caption that the open episode wants on a picture. */
export function legendaDaImagem(chave: string): string | undefined {
  const numero = Number(chave.split('-')[0])
  return useProjeto.getState().episodio?.cenas.find((cena) => cena.numero === numero)?.legenda
}

/** Draws a scene's caption, where it has one, on the picture that is stored. */
export async function legendar(slug: string, chave: string, legenda: string | undefined): Promise<void> {
  if (!legenda) return
  try {
    const consulta = { v: Date.now() }
    const imagem = await api('GET /api/projetos/<slug>/imagens/<key>', { slug, key: chave, consulta })
    await enviar(slug, { [chave]: await emDataUrl(await comLegenda(imagem, legenda)) }, true)
  } catch (erro) {
    console.warn('[imagens]', erro) // without its caption it is still a good picture
  }
}
