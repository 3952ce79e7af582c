import { mkdir, writeFile } from 'node:fs/promises'
import path from 'node:path'
import { expect, test } from 'vitest'
import { hashRoteiro } from '@/comum/hash'
import { origemDaNarracao } from '@/comum/situacao'
import { arquivoQV } from '@/lib/storage/arquivos-do-projeto'
import { salvarProjeto } from '@/lib/storage/projetos'
import { arquivoDosMetadados } from '@/lib/storage/registro-da-narracao'
import { narracaoDoProjeto } from './narracao-do-projeto'
import { lerMetadataExistente } from './qv-audio-pipeline'

const ROTEIRO = 'No fundo do mar há luz.'

test.each([
  ['its script', ROTEIRO, hashRoteiro(ROTEIRO), origemDaNarracao(ROTEIRO)],
  ['no mark at all', ROTEIRO, undefined, origemDaNarracao(ROTEIRO)],
  ['a script that was edited since', 'Outro texto.', hashRoteiro(ROTEIRO), null],
  ['only the copy that its scenes were made from', '', hashRoteiro(ROTEIRO), origemDaNarracao('A cópia.')],
])('a narration of an earlier version with %s is described once', async (nome, roteiro, scriptHash, feitoDe) => {
  const dados = { nome, roteiro, episodio: null, tipoConteudo: 'quorvel' } as const
  const { slug } = await salvarProjeto(dados)
  await mkdir(path.dirname(arquivoDosMetadados(slug)), { recursive: true })
  await writeFile(arquivoQV(slug, 'roteiro.txt'), 'A cópia.')
  await writeFile(arquivoDosMetadados(slug), JSON.stringify({ totalDurationSec: 3, scriptHash }))
  expect(await narracaoDoProjeto(slug)).toMatchObject({ totalDurationSec: 3, feitoDe, duracaoPlanejadaSeg: null })

  await salvarProjeto({ ...dados, roteiro: 'Um texto de depois.' })
  await narracaoDoProjeto(slug)
  expect(await lerMetadataExistente(slug)).toMatchObject({ feitoDe })
})
