import { mkdir, mkdtemp, readdir, writeFile } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import path from 'node:path'
import { expect, test } from 'vitest'
import { origemNaNarracao } from '@/comum/bravelo'
import { escreverJsonAtomico } from '@/lib/base/json'
import { guardarFilmeAnterior } from './filmes-anteriores'

const audio = { audioPath: 'a.mp3', durationMs: 1000, roteiroCompleto: 'Hoje.' }
const CLIPE = 'cena_001_00-00-00_00-00-01.mp4'

test.each([
  ['of this narration stays beside its clips', origemNaNarracao(audio), [CLIPE, 'video_final.mp4']],
  ['of another narration leaves with its clips', 'antes', []],
])('a film %s when a new one takes its name', async (_, feitoDe, ficam) => {
  const pasta = await mkdtemp(path.join(tmpdir(), 'filme-'))
  const exportados = path.join(pasta, 'export')
  await mkdir(exportados)
  await escreverJsonAtomico(path.join(pasta, 'audio_meta.json'), audio)
  await escreverJsonAtomico(path.join(pasta, 'meta.json'), { feitoDe })
  for (const nome of [CLIPE, 'video_final.mp4']) await writeFile(path.join(exportados, nome), 'antes')

  await guardarFilmeAnterior(pasta, path.join(exportados, 'video_final.mp4'))
  const todos = await readdir(exportados, { recursive: true })
  expect(todos.filter((nome) => /^[^/\\]*\.mp4$/.test(nome)).sort()).toEqual(ficam)
  expect(todos.filter((nome) => /_versoes_anteriores.*video_final.*mp4$/.test(nome))).toHaveLength(1)
})
