import { existsSync } from 'node:fs'
import type { Cena, Episodio } from '@/comum/episodio'
import { chaveImagem } from '@/comum/imagens/chave'
import { type ImagensFeitas, origemDaTomada, origensDoEpisodio } from '@/comum/situacao'
import { ErroApp } from '@/lib/base/erro-app'
import { trocarInteira } from '@/lib/base/troca-inteira'
import { caminhoDaChave, type NovoNumero, renumerarNome } from '@/lib/storage/arquivos-do-projeto'
import { pastaProjeto } from '@/lib/storage/pasta-projeto'
import { projetoLegivel } from '@/lib/storage/projetos'
import { PROJECT, readRecord, renumberFiles, whileNobodyWrites } from './numbered-files'

/** What the pictures of each scene are made of; of today's shots where nothing else is on record. */
const sourcesOf = (scenes: Cena[], made: ImagensFeitas = {}) =>
  scenes.map(({ numero, tomadas }) => ({
    numero,
    source: tomadas.map((shot, i) => made[chaveImagem(numero, i)] ?? origemDaTomada(shot)).join(),
  }))

/**
 * Where the pictures of earlier scenes belong: to the new scene that shows just that, else to the one that their own scene
 * has become. What belongs nowhere keeps its number, or lies behind the last scene where that is needed.
 */
function numbersByPicture(before: Cena[], after: Cena[], made: ImagensFeitas): NovoNumero {
  const wanting = new Map<string, number[]>()
  for (const { numero, source } of sourcesOf(after)) wanting.set(source, [...(wanting.get(source) ?? []), numero])
  const places = new Map<number, number>()
  for (const { numero, source } of [...sourcesOf(before, made), ...sourcesOf(before)]) {
    const place = places.has(numero) ? undefined : wanting.get(source)?.shift()
    if (place !== undefined) places.set(numero, place)
  }
  const taken = new Set(places.values())
  let last = Math.max(before.length, after.length)
  return (number) => {
    let place = places.get(number)
    if (place !== undefined) return place
    place = number
    while (taken.has(place)) place = ++last
    taken.add(place)
    places.set(number, place)
    return place
  }
}

/**
 * Gives a project new scenes in the place of its old ones. Each picture goes along with what it shows, and with it its
 * clip, its order and whatever else is named after it: all of it, or nothing where a step fails.
 */
export const storeKeepingPictures = (slug: string, toStore: (before: Episodio) => Episodio): Promise<Episodio> => {
  const folder = pastaProjeto(slug)
  return whileNobodyWrites(folder, async () => {
    const project = projetoLegivel(await readRecord(folder, PROJECT), folder)
    if (!project?.episodio) throw new ErroApp(500, 'O arquivo do projeto está danificado.')
    const episodio = toStore(project.episodio)
    const made = Object.entries({ ...origensDoEpisodio(project.episodio), ...project.imagensFeitas }).filter(([key]) =>
      existsSync(caminhoDaChave(slug, key)),
    )
    const to = numbersByPicture(project.episodio.cenas, episodio.cenas, Object.fromEntries(made))
    const imagensFeitas = Object.fromEntries(made.map(([key, source]) => [renumerarNome(key, to), source]))
    const record = { ...project, episodio, imagensFeitas, atualizadoEm: new Date().toISOString() }
    const { escrever, renomear } = await renumberFiles(folder, to)
    await trocarInteira(folder, { escrever: { [PROJECT]: JSON.stringify(record, null, 2), ...escrever }, renomear })
    return episodio
  })
}
