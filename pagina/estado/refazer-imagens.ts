import type { Episodio } from '@/comum/episodio'
import { tomadasDoEpisodio } from '@/comum/imagens/chave'
import type { ImagemGuardada } from '@/pagina/api/imagens'
import { guardar, lerGuardado, lerGuardadoJson } from './guardado'

const CHAVE = 'lumora-refazer-imagens'

type Marcas = Record<string, number>
let lidas: { texto: string | null; marcas: Marcas } = { texto: null, marcas: {} }

/** Since when the pictures of a project, or a single one of them, are to be made anew. Drawing the page asks for it often. */
function marcas(): Marcas {
  const texto = lerGuardado(CHAVE)
  if (texto !== lidas.texto) lidas = { texto, marcas: (lerGuardadoJson(CHAVE) ?? {}) as Marcas }
  return lidas.marcas
}

/** The last ones: without an end they would fill the storage, and the page could no longer keep what is chosen. */
const MAXIMO_DE_MARCAS = 20_000

function acrescentar(novas: [nome: string, desde: number][]): void {
  const todas = Object.entries({ ...marcas(), ...Object.fromEntries(novas) })
  const recentes = todas.sort(([, a], [, b]) => b - a).slice(0, MAXIMO_DE_MARCAS)
  guardar(CHAVE, JSON.stringify(Object.fromEntries(recentes)))
}

function marcar(nomes: string[]): void {
  const agora = Date.now()
  acrescentar(nomes.map((nome) => [nome, agora]))
}

/** Every picture that a project has now is to be made anew. That holds until each has its successor, also after a restart. */
export const refazerTodas = (slug: string) => marcar([slug])

const promptsDe = (episodio: Episodio) =>
  new Map(tomadasDoEpisodio(episodio).map(({ chave, tomada }) => [chave, tomada.prompt]))

/** Other scenes have taken the place of these: a picture of another prompt may show what is now told elsewhere. */
export function refazerMudadas(slug: string, antes: Episodio | null, depois: Episodio): void {
  if (!antes) return
  const prompts = promptsDe(antes)
  const mudadas = [...promptsDe(depois)].filter(([chave, prompt]) => prompts.get(chave) !== prompt)
  marcar(mudadas.map(([chave]) => `${slug}/${chave}`))
}

/** The copy of a project has its old pictures, too. */
export function copiarMarcas(slug: string, copia: string): void {
  const suas = Object.entries(marcas()).filter(([nome]) => nome === slug || nome.startsWith(`${slug}/`))
  acrescentar(suas.map(([nome, desde]) => [copia + nome.slice(slug.length), desde]))
}

/** Tells of each shot's picture whether it is still to be made: there is none, or only one that is to be made anew. */
export function aFazer(slug: string, imagens: Record<string, ImagemGuardada>): (chave: string) => boolean {
  const desde = marcas()
  return (chave) => (imagens[chave]?.versao ?? -1) < Math.max(desde[slug] ?? 0, desde[`${slug}/${chave}`] ?? 0)
}
