/*
 * Builds a finished episode in a temporary folder, lets guardarFilmeAnterior deal with the film in
 * its export folder, and compares what still lies there with what went below _versoes_anteriores.
 * The three rows differ in the meta.json record alone, which decides whether the clips, captions
 * and timeline stay or leave together with the film.
 */
import { mkdir, mkdtemp, readdir, writeFile } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import path from 'node:path'
import { expect, test } from 'vitest'
import { origemNaNarracao } from '@/comum/bravelo'
import { escreverJsonAtomico } from '@/lib/base/json'
import { guardarFilmeAnterior } from './filmes-anteriores'

const audio = { audioPath: 'a.mp3', durationMs: 1000, roteiroCompleto: 'Hoje.' }
const CLIPE = 'cena_001_00-00-00_00-00-01.mp4'

const COM_O_CLIPE = [CLIPE, 'legenda.srt', 'timeline.json']
const daNarracao = { feitoDe: origemNaNarracao(audio) }

test.each([
  ['of this narration stays beside its clips', daNarracao, [...COM_O_CLIPE, 'video_final.mp4']],
  ['of another narration leaves with its clips', { feitoDe: 'antes' }, []],
  ['of other pictures leaves with its clips', { ...daNarracao, imagens: 'antes' }, []],
])('a film %s when a new one takes its name', async (_, meta, ficam) => {
  const pasta = await mkdtemp(path.join(tmpdir(), 'filme-'))
  const exportados = path.join(pasta, 'export')
  await mkdir(exportados)
  await escreverJsonAtomico(path.join(pasta, 'audio_meta.json'), audio)
  await escreverJsonAtomico(path.join(pasta, 'meta.json'), meta)
  await escreverJsonAtomico(path.join(pasta, 'cenas_com_imagem.json'), [{ promptFinal: 'a boat', seed: 1 }])
  for (const nome of [...COM_O_CLIPE, 'video_final.mp4']) await writeFile(path.join(exportados, nome), 'antes')

  await guardarFilmeAnterior(pasta, path.join(exportados, 'video_final.mp4'))
  const todos = await readdir(exportados, { recursive: true })
  // The recursive listing also returns nested paths, so the pattern takes names without a
  // separator that don't begin with an underscore.
  expect(todos.filter((nome) => /^[^_][^/\\]*$/.test(nome)).sort()).toEqual(ficam)
  // One archived film is expected in every row, even in the first, where video_final.mp4 also
  // stays in its place.
  expect(todos.filter((nome) => /_versoes_anteriores.*video_final.*mp4$/.test(nome))).toHaveLength(1)
})
