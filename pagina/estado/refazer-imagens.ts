import type { Episodio } from '@/comum/episodio'
import { tomadasDoEpisodio } from '@/comum/imagens/chave'
import type { ImagemGuardada } from '@/pagina/api/imagens'
import { guardar, lerGuardadoJson } from './guardado'

const CHAVE = 'lumora-refazer-imagens'

/** Since when the pictures of a project, or a single one of them, are to be made anew. */
const marcas = () => (lerGuardadoJson(CHAVE) ?? {}) as Record<string, number>

const marcar = (nomes: string[]) => {
  const agora = Date.now()
  guardar(CHAVE, JSON.stringify({ ...marcas(), ...Object.fromEntries(nomes.map((nome) => [nome, agora])) }))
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
  const todas = marcas()
  const suas = Object.entries(todas).filter(([nome]) => nome === slug || nome.startsWith(`${slug}/`))
  const daCopia = suas.map(([nome, desde]) => [copia + nome.slice(slug.length), desde])
  guardar(CHAVE, JSON.stringify({ ...todas, ...Object.fromEntries(daCopia) }))
}

/** Tells of each shot's picture whether it is still to be made: there is none, or only one that is to be made anew. */
export function aFazer(slug: string, imagens: Record<string, ImagemGuardada>): (chave: string) => boolean {
  const { [slug]: todas = 0, ...desde } = marcas()
  return (chave) => (imagens[chave]?.versao ?? -1) < Math.max(todas, desde[`${slug}/${chave}`] ?? 0)
}
