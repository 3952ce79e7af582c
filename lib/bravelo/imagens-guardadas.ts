import { stat } from 'node:fs/promises'
import path from 'node:path'
import { type CenaBRV, type CenaComImagemBRV, origemNaCena, type PersonagemBRV } from '@/comum/bravelo'
import { ehRegistro } from '@/comum/registro'
import { ultimoComponente } from '@/comum/texto'
import { atualizarJson, lerJsonSeguro } from '@/lib/base/json'

/** One place for each scene; null where there is no picture yet. */
export type ImagensDoEpisodio = (CenaComImagemBRV | null)[]

const arquivoDe = (pasta: string) => path.join(pasta, 'cenas_com_imagem.json')

const comoLista = (lida: unknown): ImagensDoEpisodio =>
  Array.isArray(lida)
    ? lida.map((registro) => (ehRegistro(registro) ? (registro as unknown as CenaComImagemBRV) : null))
    : []

/** What an episode's folder tells of its pictures. Each is looked for there: the folder may have been moved or copied. */
export const lerImagensDoEpisodio = async (pasta: string): Promise<ImagensDoEpisodio> =>
  comoLista(await lerJsonSeguro<unknown>(arquivoDe(pasta), null)).map(
    (registro) =>
      registro && { ...registro, imagemPath: path.join(pasta, 'imagens', ultimoComponente(`${registro.imagemPath}`)) },
  )

/** The pictures that count: made of what scene and character are now, and no gray cards. */
export async function imagensValidas(
  pasta: string,
  cenas: CenaBRV[],
  personagem: PersonagemBRV | null,
): Promise<ImagensDoEpisodio> {
  const guardadas = await lerImagensDoEpisodio(pasta)
  if (guardadas.length !== cenas.length) return cenas.map(() => null)
  return Promise.all(
    cenas.map(async (cena, i) => {
      const registro = guardadas[i]
      if (!registro || registro.falhouGeracao || registro.pausadoPorOrcamento) return null
      if (registro.feitoDe && registro.feitoDe !== origemNaCena(cena, personagem)) return null
      const arquivo = await stat(registro.imagemPath).catch(() => null)
      return arquivo?.size ? { ...registro, ...cena, feitoDe: registro.feitoDe } : null
    }),
  )
}

/** Changes what is known of one scene's picture, and nothing else. */
export async function anotarImagem(pasta: string, indice: number, registro: CenaComImagemBRV): Promise<void> {
  await atualizarJson<unknown>(arquivoDe(pasta), [], (lida) => comoLista(lida).with(indice, registro))
}

/**
 * Writes down the pictures of a run as they come; `existentes` are those that stay. Of a run that has to make them all,
 * earlier pictures keep their places until the first one has come. From then on the places of what is still missing are
 * empty: should it be cut off, the next run makes only those.
 */
export async function listaDaCorrida(pasta: string, existentes: ImagensDoEpisodio) {
  let comecou = existentes.some(Boolean)
  if (comecou) await atualizarJson<unknown>(arquivoDe(pasta), [], () => existentes)
  return async (indice: number, registro: CenaComImagemBRV): Promise<void> => {
    await atualizarJson<unknown>(arquivoDe(pasta), [], (lida) => {
      const lista = comecou ? comoLista(lida) : []
      comecou = true
      return existentes.map((_, i) => (i === indice ? registro : (lista[i] ?? null)))
    })
  }
}
