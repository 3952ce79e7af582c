import { existsSync } from 'node:fs'
import { mkdir, readdir, readFile, stat, writeFile } from 'node:fs/promises'
import path from 'node:path'
import { expect, test, vi } from 'vitest'
import type { Episodio } from '@/comum/episodio'
import type { Projeto } from '@/comum/projeto'
import { origemDasCenas, origensDoEpisodio } from '@/comum/situacao'
import type { BlocoStoryboard, ShotStoryboard, StoryboardProfissional } from '@/comum/storyboard'
import { arquivoDoAlinhamento } from '@/lib/narracao/alinhamento'
import { pastaProjeto } from '@/lib/storage/pasta-projeto'
import { alterarProjeto, salvarProjeto } from '@/lib/storage/projetos'
import { desfazerTrocasCortadas } from '@/lib/storage/trocas-cortadas'
import { timedSpan } from '@/lib/storyboard/clock/timed-span'
import { createProfessionalStoryboard, requireStoryboard } from '@/lib/storyboard/record'
import { storeWithScenes } from './renumber-project'

/** How many more files get their names before the disk fails, and whether the process dies with that. */
const disk = vi.hoisted(() => ({ steps: Number.POSITIVE_INFINITY, dies: false }))
vi.mock('node:fs/promises', async (original) => {
  const real = await original<typeof import('node:fs/promises')>()
  const rename: typeof real.rename = async (...names) => {
    if (disk.steps-- <= 0 && (disk.dies || disk.steps === -1)) throw new Error('no more')
    return real.rename(...names)
  }
  return { ...real, rename }
})

const NARRATED = '2026-01-01'

const shot = (shotId: string, second: number) =>
  ({
    shotId,
    role: 'close_detail',
    ...timedSpan(second * 1000, second * 1000 + 1000),
    sourceTextSpan: { text: `words of ${shotId}`, startMs: 0, endMs: 0 },
    status: 'done',
    prompt: `picture of ${shotId}`,
  }) as unknown as ShotStoryboard

const blocks = (...ids: string[][]): BlocoStoryboard[] => {
  let second = 0
  return ids.map((own, i) => {
    const from = second
    const shots = own.map((id) => shot(id, second++))
    const blockId = `b${i}`
    return {
      blockId,
      text: 'Texto',
      ...timedSpan(from * 1000, second * 1000),
      status: 'done',
      shots,
      shotCount: own.length,
    }
  }) as unknown as BlocoStoryboard[]
}

const IDS = ['a', 'b', 'c']
const edited = { prompt: 'my own b', promptOriginal: 'picture of b', promptEditadoManualmente: true }

const FILES: Record<string, unknown> = {
  'imagens/plano-motor.json': {
    config: { modo: 'together', versaoPlano: 1, confirmadoEm: NARRATED },
    itens: IDS.map((_, i) => ({ chave: `${i + 1}-0`, status: 'concluida', oferta: { id: 'x' } })),
  },
  'imagens/encomendas.json': { 'together-1-2': { feitaEm: NARRATED, chave: '2-0', lugar: 'https://x/img-2-0.jpg' } },
  'agnes/imagens-origem.json': { versao: 1, imagens: { '3-0': { urlPublica: 'https://x/img-3-0.jpg' } } },
  'agnes/imagem-operacoes.json': {
    operacoes: { f00: { chave: '3-0', caminhoImagem: '/p/imagens/img-3-0.jpg', criadaEm: '2026-01-02T10:00:00Z' } },
    atualPorChave: { '3-0': 'f00' },
  },
  'agnes/animacao-jobs.json': {
    jobs: { cena03_a: { sceneId: 'cena03_a', status: 'processing', jobId: 'paid', assinaturaEntrada: 'of cena03_a' } },
  },
  'agnes/producao-estado.json': { motorPorCena: { cena03_a: 'agnes' } },
  'agnes/plano-hibrido.json': {},
  'animacoes/estado-local.json': { cenas: { 3: { status: 'concluida' } } },
  'qv/_geracao_imagens_checkpoint.json': { concluidas: ['1-0'], falhas: [{ chave: '2-0', numero: 2 }] },
}

async function project(nome: string): Promise<string> {
  const storyboard = { ...createProfessionalStoryboard('x', '', blocks(['a', 'b'], ['c']), 3, ''), createdAt: NARRATED }
  const cenas = IDS.map((id, i) => ({
    numero: i + 1,
    narracao: `words of ${id}`,
    tomadas: [{ prompt: `picture of ${id}`, descricao: `words of ${id}`, ...(id === 'b' && edited) }],
    inicioSeg: i,
    fimSeg: i + 1,
  }))
  const episodio = { titulo: nome, personagem: {}, cenas, feitoDe: origemDasCenas(NARRATED, NARRATED) }
  const dados = { nome, roteiro: '', episodio: episodio as unknown as Episodio, tipoConteudo: 'quorvel' } as const
  const { slug } = await salvarProjeto(dados)
  const folder = pastaProjeto(slug)
  const records = {
    ...FILES,
    'qv/metadata/professional-storyboard.json': storyboard,
    'qv/metadata/narration_metadata.json': { audioPath: 'n.mp3', totalDurationSec: 3, generatedAt: NARRATED },
  }
  for (const [file, record] of Object.entries(records)) {
    await mkdir(path.dirname(path.join(folder, file)), { recursive: true })
    await writeFile(path.join(folder, file), JSON.stringify(record))
  }
  for (const [i, id] of IDS.entries()) {
    await writeFile(path.join(folder, `imagens/img-${i + 1}-0.jpg`), id)
    await writeFile(path.join(folder, `animacoes/cena0${i + 1}_a.mp4`), id)
  }
  const made = origensDoEpisodio(episodio as unknown as Episodio)
  await alterarProjeto(slug, (record) => ({ ...record, imagensFeitas: { ...made, '1-0': 'older' } }))
  return slug
}

/** The same with a new picture after `a` and two after `b`. */
const denser = async (slug: string): Promise<StoryboardProfissional> => {
  const shots = blocks(['a', 'new1', 'b'], ['new2', 'new3', 'c'])
  return { ...(await requireStoryboard(slug)), blocks: shots, totalShots: 6, totalDurationMs: 6000 }
}

/** Everything that a project's folder holds, but for what is still being written. */
async function contents(slug: string): Promise<Record<string, string>> {
  const folder = pastaProjeto(slug)
  const names = (await readdir(folder, { recursive: true })).sort()
  const files = names.filter((name) => !name.includes('.tmp') && /\.\w+$/.test(name))
  return Object.fromEntries(
    await Promise.all(files.map(async (name) => [name, await readFile(path.join(folder, name), 'utf8')])),
  )
}

const read = async (slug: string, file: string) =>
  JSON.parse(await readFile(path.join(pastaProjeto(slug), file), 'utf8'))

test('every picture, clip, order and plan goes along with its shot', async () => {
  const slug = await project('Mais denso')
  const folder = pastaProjeto(slug)
  const before = await stat(path.join(folder, 'imagens/img-3-0.jpg'))
  await storeWithScenes(slug, await denser(slug))

  const { episodio, imagensFeitas } = (await read(slug, 'projeto.json')) as Projeto & { episodio: Episodio }
  expect(episodio.cenas.map(({ numero, narracao }) => [numero, narracao.slice(9)])).toEqual([
    ...[
      [1, 'a'],
      [2, 'new1'],
      [3, 'b'],
      [4, 'new2'],
      [5, 'new3'],
      [6, 'c'],
    ],
  ])
  expect(episodio.cenas[2]).toMatchObject({ inicioSeg: 2, fimSeg: 3, tomadas: [edited] })
  const made = origensDoEpisodio(episodio)
  expect(imagensFeitas).toEqual({ '1-0': 'older', '3-0': made['3-0'], '6-0': made['6-0'] })

  expect((await readdir(path.join(folder, 'imagens'))).filter((name) => name.startsWith('img'))).toEqual([
    ...['img-1-0.jpg', 'img-3-0.jpg', 'img-6-0.jpg'],
  ])
  for (const [number, id] of [
    [1, 'a'],
    [3, 'b'],
    [6, 'c'],
  ] as const) {
    expect(await readFile(path.join(folder, `imagens/img-${number}-0.jpg`), 'utf8')).toBe(id)
    expect(await readFile(path.join(folder, `animacoes/cena0${number}_a.mp4`), 'utf8')).toBe(id)
  }
  expect((await stat(path.join(folder, 'imagens/img-6-0.jpg'))).mtimeMs).toBe(before.mtimeMs)

  const plan = await read(slug, 'imagens/plano-motor.json')
  expect(plan.config).toEqual({ modo: 'together', versaoPlano: 2 })
  expect(plan.itens.map(({ status }: { status: string }) => status === 'concluida')).toEqual([
    ...[true, false, true, false, false, true],
  ])
  expect(plan.itens.some((item: object) => 'oferta' in item)).toBe(false)
  const place = 'https://x/img-2-0.jpg'
  expect(await read(slug, 'imagens/encomendas.json')).toMatchObject({ 'together-1-2': { chave: '3-0', lugar: place } })
  expect((await read(slug, 'agnes/imagens-origem.json')).imagens['6-0'].urlPublica).toBe('https://x/img-3-0.jpg')
  expect(await read(slug, 'agnes/imagem-operacoes.json')).toEqual({
    operacoes: { f00: { chave: '6-0', caminhoImagem: '/p/imagens/img-6-0.jpg', criadaEm: '2026-01-02T10:00:00Z' } },
    atualPorChave: { '6-0': 'f00' },
  })
  expect((await read(slug, 'agnes/animacao-jobs.json')).jobs).toEqual({
    cena06_a: { sceneId: 'cena06_a', status: 'processing', jobId: 'paid' },
  })
  expect((await read(slug, 'agnes/producao-estado.json')).motorPorCena).toEqual({ cena06_a: 'agnes' })
  expect((await read(slug, 'animacoes/estado-local.json')).cenas).toEqual({ 6: { status: 'concluida' } })
  const batch = await read(slug, 'qv/_geracao_imagens_checkpoint.json')
  expect(batch).toEqual({ concluidas: ['1-0'], falhas: [{ chave: '3-0', numero: 3 }] })
  expect(existsSync(path.join(folder, 'agnes/plano-hibrido.json'))).toBe(false)
  expect((await read(slug, 'qv/metadata/visual_timeline.json')).totalShots).toBe(6)
  expect(episodio.feitoDe).toBe(origemDasCenas(NARRATED, (await requireStoryboard(slug)).createdAt))
})

test.each([
  ['a disk that refuses one file', false],
  ['the end of the process', true],
])('%s leaves everything as it was', async (name, dies) => {
  let failures = 0
  for (let steps = 0, failed = true; failed; steps += 4) {
    const slug = await project(`${name} ${steps}`)
    const [before, storyboard] = [await contents(slug), await denser(slug)]
    Object.assign(disk, { steps, dies })
    failed = await storeWithScenes(slug, storyboard).then(
      () => false,
      () => true,
    )
    Object.assign(disk, { steps: Number.POSITIVE_INFINITY, dies: false })
    if (!failed) break
    failures++
    if (dies) await desfazerTrocasCortadas() // at the next start
    expect(await contents(slug), `${steps} steps`).toEqual(before)
  }
  expect(failures).toBeGreaterThan(5)
})

test('scenes that are only timed anew keep pictures and plan, and have each word that is heard in their time', async () => {
  const slug = await project('Mesmas cenas')
  const words = ['Um', 'dois.', 'Três,', 'quatro.', 'Cinco', 'seis.'].map((word, i) => ({
    ...{ word, startSec: 0.4 * i, endSec: 0.4 * i + 0.3 },
  }))
  await writeFile(arquivoDoAlinhamento(slug), JSON.stringify({ words, method: 'whisper' }))
  const plan = await read(slug, 'imagens/plano-motor.json')
  const storyboard = await requireStoryboard(slug)
  const [first, second] = storyboard.blocks.flatMap(({ shots }) => shots) as [ShotStoryboard, ShotStoryboard]
  const sourceTextSpan = { text: 'Um dois. Três, quatro.' }
  Object.assign(first, timedSpan(0, 700), { sourceTextSpan })
  Object.assign(second, timedSpan(700, 1600), { sourceTextSpan })
  await storeWithScenes(slug, storyboard)
  const { episodio } = await read(slug, 'projeto.json')
  expect(episodio.cenas[1]).toMatchObject({ numero: 2, narracao: 'Três, quatro.', inicioSeg: 0.7, fimSeg: 1.6 })
  expect(episodio.cenas[0].tomadas[0]).toMatchObject({
    durationSec: 0.7,
    descricao: 'Um dois.',
    prompt: 'picture of a',
  })
  expect(await read(slug, 'imagens/plano-motor.json')).toEqual(plan)
})
