import { existsSync } from 'node:fs'
import path from 'node:path'
import { slugify } from '@/comum/slug'
import { ErroApp } from '@/lib/base/erro-app'
import { dentroDaPasta, ultimoComponente } from '@/lib/base/pastas'
import { conhecerPasta } from '@/lib/base/pastas-do-pedido'
import { registroGlobal } from '@/lib/base/processo-global'
import { diretorioProjetos } from './paths'

/** The projects folder, fixed for the life of the process: a new choice of the user holds after a restart. */
export const raizDosProjetos = () => registroGlobal('__lumoraRaizProjetos', diretorioProjetos)

/** Where earlier versions kept their projects. */
export const raizAntiga = () => path.join(process.cwd(), 'projetos')

/** No system makes a folder with a longer name. */
const BYTES_DE_UM_NOME = 255

/**
 * The folder of a project, wherever it lies; a new one belongs to the projects folder. Refuses what is no name:
 * dots and blanks alone can mean the projects folder itself to Windows.
 */
export function pastaProjeto(slug: string): string {
  const nome = ultimoComponente(slug)
  if (/^[.\s]*$/.test(nome)) throw new Error(`Slug de projeto inválido: "${slug}".`)
  if (Buffer.byteLength(nome) > BYTES_DE_UM_NOME) throw new Error('O nome do projeto é longo demais.')
  const atual = path.join(raizDosProjetos(), nome)
  const antiga = path.join(raizAntiga(), nome)
  const pasta = !existsSync(atual) && existsSync(antiga) ? antiga : atual
  conhecerPasta(pasta)
  return pasta
}

/** The folder of a project, or null when the slug is no name or has no folder. */
export function pastaProjetoOuNulo(slug: string): string | null {
  try {
    const pasta = pastaProjeto(slug)
    return existsSync(pasta) ? pasta : null
  } catch {
    return null
  }
}

/** The project that a request names: the folder of exactly this name, which may be made by hand, else what `limpar` gives. */
export const projetoPedido = (pedido: string, limpar: (pedido: string) => string): string =>
  pastaProjetoOuNulo(pedido) ? ultimoComponente(pedido) : limpar(pedido)

// Routes differ in what they take out of a name and in how they refuse one.

export function slugDoPedido(valor: unknown): string {
  if (typeof valor !== 'string' || !valor.trim()) throw new ErroApp(400, "Parâmetro 'slug' obrigatório.")
  return projetoPedido(valor, slugify)
}

/** The project in an address, whose slug is reduced to the characters of one. */
export function limparSlug(pedido: string): string {
  const slug = projetoPedido(pedido, (texto) => texto.replace(/[^\w-]/g, ''))
  if (slug) return slug
  throw new ErroApp(400, 'slug inválido')
}

/** The same for the animations, which also know names with blanks. */
export function projetoDoEndereco(slug: string): string {
  const limpo = projetoPedido(slug, (texto) => texto.replace(/[^a-z0-9_\- ]/gi, ''))
  if (!limpo) throw new ErroApp(400, 'Projeto inválido.')
  return limpo
}

/** Takes a name as it is, but for what can be none. */
export function exigirSlug(slug: string): string {
  if (!['', '.', '..'].includes(slug.trim())) return slug
  throw new ErroApp(400, 'Slug de projeto inválido.')
}

export const estaDentroDeProjetos = (caminho: string): boolean =>
  [raizDosProjetos(), raizAntiga()].some((raiz) => dentroDaPasta(raiz, caminho))

/** The narration of the project's intro. */
export const introAudioPath = (slug: string): string =>
  path.join(pastaProjeto(slug), `intro-${ultimoComponente(slug)}.mp3`)

/** The project's subtitles. */
export const caminhoSRT = (slug: string): string => path.join(pastaProjeto(slug), 'legenda.srt')
