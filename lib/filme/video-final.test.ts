import { appendFile, cp, mkdir, readFile, rm, utimes, writeFile } from 'node:fs/promises'
import path from 'node:path'
import { beforeEach, expect, test } from 'vitest'
import { ajustarSecoes } from '@/lib/ajustes/stores'
import { atualizarJson, escreverJsonAtomico } from '@/lib/base/json'
import { anotarFilme, lerRelatorio } from '@/lib/render/sync-report'
import { raizDosProjetos } from '@/lib/storage/pasta-projeto'
import { refazerImagens } from '@/lib/storage/projetos'
import { descreverFilme, origemDoFilme } from './filme'
import { servirVideoFinal, situacaoDoVideoFinal } from './video-final'

const pasta = path.join(raizDosProjetos(), 'mar')
const em = (nome: string) => path.join(pasta, nome)
const [filme, relatorio, narracao] = [
  'export/visual_master_with_audio.mp4',
  'qv/metadata/sync_report.json',
  'qv/metadata/narration_metadata.json',
].map(em) as [string, string, string]

const CENAS = [1, 2].map((numero) => ({ numero, tomadas: [{ prompt: `lake ${numero}`, descricao: '' }] }))

/** A finished project as an earlier version left it: nothing says what its film was made of. */
beforeEach(async () => {
  await rm(pasta, { recursive: true, force: true })
  for (const nome of ['export', 'imagens', 'animacoes']) await mkdir(em(nome), { recursive: true })
  for (const n of [1, 2]) {
    await writeFile(em(`imagens/img-${n}-0.jpg`), 'foto')
    await writeFile(em(`animacoes/cena0${n}_a.mp4`), 'clipe')
  }
  await writeFile(filme, 'filme')
  await escreverJsonAtomico(relatorio, { visualMasterFinalPath: filme, generatedAt: '2026-01-01' })
  await escreverJsonAtomico(narracao, { generatedAt: '2026-01-01', totalDurationSec: 60 })
  const episodio = { titulo: 'Mar', cenas: CENAS, duracaoRealSeg: 60 }
  await escreverJsonAtomico(em('projeto.json'), { slug: 'mar', nome: 'Mar', roteiro: 'O mar.', episodio })
})

const mudancas = async (slug = 'mar') => (await situacaoDoVideoFinal(slug)).filme?.mudancas

const narrarDeNovo = (generatedAt: string) =>
  atualizarJson<object>(narracao, {}, (atual) => ({ ...atual, generatedAt }))

test.each<[string, () => Promise<unknown>, string[]]>([
  ['another narration', () => narrarDeNovo('2026-02-01'), ['A narração foi feita de novo.']],
  [
    'an edited script',
    () => atualizarJson<object>(em('projeto.json'), {}, (atual) => ({ ...atual, roteiro: 'O rio.' })),
    ['O roteiro mudou depois da narração.'],
  ],
  ['old pictures', () => refazerImagens('mar'), ['2 imagens mudaram ou faltam.']],
  ['another clip', () => appendFile(em('animacoes/cena01_a.mp4'), '!'), ['1 animação mudou ou falta.']],
  ['a lost clip', () => rm(em('animacoes/cena02_a.mp4')), ['1 animação mudou ou falta.']],
  [
    'a picture newer than its clip',
    () => utimes(em('imagens/img-1-0.jpg'), new Date(), new Date(Date.now() + 60_000)),
    ['1 animação mudou ou falta.'],
  ],
  [
    'other settings',
    () => ajustarSecoes('mar', { transicoes: { modo: 'desligadas' } }),
    ['Os ajustes de edição mudaram.'],
  ],
  // A render notes its music, and writes back what held.
  ['its own notes', () => escreverJsonAtomico(em('musica-config.json'), { ultimaFaixaAutomatica: '/a.mp3' }), []],
  ['what held unsaid', () => escreverJsonAtomico(em('musica-config.json'), { loopEnabled: true }), []],
])('%s: the film says what has changed since', async (_, mudar, textos) => {
  expect(await mudancas()).toEqual([])
  await mudar()
  expect(await mudancas()).toEqual(textos)
})

test('the film of a copied or renamed folder is as current as the original, settings with files of its own included', async () => {
  await writeFile(em('logo.png'), 'logo')
  await escreverJsonAtomico(em('marca-dagua-config.json'), { ativado: true, arquivo: em('logo.png') })
  expect(await mudancas()).toEqual([])
  await cp(pasta, `${pasta}-copia`, { recursive: true, preserveTimestamps: true })
  await rm(pasta, { recursive: true })
  expect(await mudancas('mar-copia')).toEqual([])
  expect(await (await servirVideoFinal(new Request('http://localhost/'), 'mar-copia')).text()).toBe('filme')
})

test('a film of an earlier version counts as old where its scenes are of another narration', async () => {
  await atualizarJson<object>(narracao, {}, (atual) => ({ ...atual, totalDurationSec: 50 }))
  expect(await mudancas()).toContain('O vídeo é de uma versão anterior do projeto.')
})

test('what a run left that was cut off is no film, and none that shows what there is', async () => {
  const feitoDe = await origemDoFilme('mar')
  await anotarFilme('mar', await descreverFilme('mar', filme, feitoDe), true)
  await writeFile(filme, 'outro filme')
  expect(await situacaoDoVideoFinal('mar')).toMatchObject({
    relatorio: null,
    falha: 'A montagem parou antes do fim. Gere o vídeo final de novo.',
    filme: { mudancas: ['O vídeo é de uma versão anterior do projeto.'] },
  })

  await rm(relatorio)
  await rm(filme)
  await anotarFilme('mar', null, true) // the project's first run
  await writeFile(filme, 'filme')
  expect((await situacaoDoVideoFinal('mar')).filme).toBeNull()
  await expect(servirVideoFinal(new Request('http://localhost/'), 'mar')).rejects.toMatchObject({ status: 404 })
  expect(await lerRelatorio('mar')).not.toHaveProperty('generatedAt')
  expect(await readFile(filme, 'utf8')).toBe('filme')
})
