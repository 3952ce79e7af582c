import path from 'node:path'
import { ehGeneroBRV, type GeneroBRV, type RoteiroBRV } from '@/comum/bravelo'
import { slugify } from '@/comum/slug'
import { semAcentos } from '@/comum/texto'
import { ErroApp } from '@/lib/base/erro-app'
import { lerJsonSeguro } from '@/lib/base/json'
import { listarPasta, ultimoComponente } from '@/lib/base/pastas'
import { conhecerPasta } from '@/lib/base/pastas-do-pedido'
import { raizDosProjetos } from './pasta-projeto'

/** Where the monologue episodes lie, each in a folder of its own. */
const raizDosEpisodios = () => path.join(raizDosProjetos(), 'bravelo')

/** The episode in an address. */
export function episodioDoEndereco(pedido: string): string {
  if (/[a-z0-9]/.test(semAcentos(pedido.toLowerCase()))) return slugify(pedido)
  throw new ErroApp(400, 'slug inválido')
}

/** The folder of an episode, always directly inside that of all episodes. */
export function pastaBaseBRV(slug: string): string {
  const nome = ultimoComponente(slug)
  if (/^[.\s]*$/.test(nome)) throw new Error(`Slug de episódio inválido: "${slug}".`)
  const pasta = path.join(raizDosEpisodios(), nome)
  conhecerPasta(pasta)
  return pasta
}

/** The folder with all that belongs to an episode. */
export const pastaDoEpisodio = (slug: string): string => path.join(pastaBaseBRV(slug), 'audio-first')

/** Who tells the life, where these are the settings of an episode. */
export async function narradorDoEscopo(escopo: string): Promise<GeneroBRV | undefined> {
  const [, slug] = /^brv-([\w-]+)$/.exec(escopo) ?? []
  if (!slug) return undefined
  const roteiro = await lerJsonSeguro<Partial<RoteiroBRV>>(path.join(pastaDoEpisodio(slug), 'script.json'), {})
  return ehGeneroBRV(roteiro.genero) ? roteiro.genero : undefined
}

export async function pastasDosEpisodios(): Promise<string[]> {
  const entradas = await listarPasta(raizDosEpisodios()).catch(() => [])
  return entradas
    .filter(({ tipo }) => tipo === 'pasta')
    .map(({ nome }) => path.join(raizDosEpisodios(), nome, 'audio-first'))
}
