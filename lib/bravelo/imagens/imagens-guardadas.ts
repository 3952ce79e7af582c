import { existsSync } from 'node:fs'
import { stat } from 'node:fs/promises'
import path from 'node:path'
import type { CenaBRV, CenaComImagemBRV, SaudeEpisodio } from '@/comum/bravelo'
import { ehRegistro } from '@/comum/registro'
import { ultimoComponente } from '@/comum/texto'
import { atualizarJson, escreverJsonAtomico, lerJsonSeguro } from '@/lib/base/json'
import { descartar } from '@/lib/base/pastas'
import { descreverFilme } from '../meta'

/** One place for each scene; null where there is no picture yet. */
export type ImagensDoEpisodio = (CenaComImagemBRV | null)[]

const arquivoDe = (pasta: string) => path.join(pasta, 'cenas_com_imagem.json')

const relatorioDe = (pasta: string) => path.join(pasta, 'saude_episodio.json')

/** Ends a run. One without its report was cut off, even where every scene has a picture. */
export const guardarRelatorio = (pasta: string, relatorio: SaudeEpisodio): Promise<void> =>
  escreverJsonAtomico(relatorioDe(pasta), relatorio)

export const corridaTerminou = (pasta: string): boolean => existsSync(relatorioDe(pasta))

const comoLista = (lida: unknown): ImagensDoEpisodio =>
  Array.isArray(lida)
    ? lida.map((registro) => (ehRegistro(registro) ? (registro as unknown as CenaComImagemBRV) : null))
    : []

/** A picture lies in its own episode's folder, which may have been moved or copied since its path was written down. */
const naPasta = (pasta: string, imagens: ImagensDoEpisodio): ImagensDoEpisodio =>
  imagens.map(
    (imagem) => imagem && { ...imagem, imagemPath: path.join(pasta, 'imagens', ultimoComponente(imagem.imagemPath)) },
  )

export const lerImagensDoEpisodio = async (pasta: string): Promise<ImagensDoEpisodio> =>
  naPasta(pasta, comoLista(await lerJsonSeguro<unknown>(arquivoDe(pasta), null)))

interface Episodio {
  pasta: string
  cenas: CenaBRV[]
  /** Those that belong to these scenes. */
  imagens: ImagensDoEpisodio | null
}

/**
 * The pictures of an episode that need not be made again, each with what its scene is now. Gray cards are none, and a
 * list of another length belongs to other scenes.
 */
export async function imagensValidas({ pasta, cenas, imagens }: Episodio): Promise<ImagensDoEpisodio> {
  const guardadas = imagens?.length === cenas.length ? naPasta(pasta, imagens) : []
  return Promise.all(
    cenas.map(async (cena, i) => {
      const imagem = guardadas[i]
      if (!imagem || imagem.falhouGeracao || imagem.pausadoPorOrcamento) return null
      const arquivo = await stat(imagem.imagemPath).catch(() => null)
      return arquivo?.size ? { ...imagem, ...cena, feitoDe: imagem.feitoDe } : null
    }),
  )
}

/** Changes what is known of one scene's picture, and nothing else. */
export async function anotarImagem(pasta: string, indice: number, registro: CenaComImagemBRV): Promise<void> {
  await atualizarJson<unknown>(arquivoDe(pasta), [], async (lida) => {
    const imagens = comoLista(lida)
    await descreverFilme(pasta, imagens)
    return imagens.with(indice, registro)
  })
}

/**
 * Writes down the pictures of a run as they come; `existentes` are those that stay. Of a run that has to make them all,
 * earlier pictures keep their places until the first one has come. From then on the places of what is still missing are
 * empty: should it be cut off, the next run makes only those.
 */
export async function listaDaCorrida(pasta: string, existentes: ImagensDoEpisodio) {
  const mudar = async (fn: (lida: unknown) => ImagensDoEpisodio) => {
    await descartar(relatorioDe(pasta)) // of the run before
    await atualizarJson<unknown>(arquivoDe(pasta), [], fn)
  }
  let comecou = existentes.some(Boolean)
  if (comecou) await mudar(() => existentes)
  return (indice: number, registro: CenaComImagemBRV): Promise<void> =>
    mudar((lida) => {
      const lista = comecou ? comoLista(lida) : []
      comecou = true
      return existentes.map((_, i) => (i === indice ? registro : (lista[i] ?? null)))
    })
}
