import { existsSync } from 'node:fs'
import { mkdir, readFile, writeFile } from 'node:fs/promises'
import path from 'node:path'
import { expect, test, vi } from 'vitest'
import type { Episodio } from '@/comum/episodio'
import { origemDasCenas } from '@/comum/situacao'
import { construirManifestoImagens } from '@/lib/imagens/arquivos'
import { carregarPlanoMotor } from '@/lib/imagens/plano-motor'
import { arquivoQV } from '@/lib/storage/arquivos-do-projeto'
import { pastaProjeto } from '@/lib/storage/pasta-projeto'
import { alterarProjeto, carregarProjeto, exigirProjeto, salvarProjeto } from '@/lib/storage/projetos'
import type { ScenesRun } from './scenes-run'
import { beginScenes, settleScenes, switchScenes } from './switch-scenes'

/** How many more files get their names before the process is as good as killed. */
const alive = vi.hoisted(() => ({ steps: Number.POSITIVE_INFINITY }))
vi.mock('node:fs/promises', async (original) => {
  const real = await original<typeof import('node:fs/promises')>()
  const rename: typeof real.rename = async (...names) => {
    if (alive.steps-- <= 0) throw new Error('killed')
    return real.rename(...names)
  }
  return { ...real, rename }
})

const NARRATED = '2026-01-01'
const [OLD, NEW] = ['2026-01-02', '2025-01-01'] // the clock was set back meanwhile

const episode = (createdAt: string, more: Partial<Episodio> = {}) =>
  ({
    titulo: createdAt,
    personagem: {},
    cenas: [{ numero: 1, narracao: '', tomadas: [{ prompt: createdAt, descricao: '' }], inicioSeg: 0, fimSeg: 9 }],
    duracaoRealSeg: 9,
    feitoDe: origemDasCenas(NARRATED, createdAt),
    ...more,
  }) as unknown as Episodio

async function project(nome: string, episodio: Episodio, records: Record<string, object>) {
  const { slug } = await salvarProjeto({ nome, roteiro: '', episodio, tipoConteudo: 'quorvel' })
  await mkdir(path.dirname(arquivoQV(slug, 'x')), { recursive: true })
  const narration = { audioPath: 'narracao.mp3', totalDurationSec: 9, generatedAt: NARRATED }
  for (const [name, record] of Object.entries({ 'narration_metadata.json': narration, ...records })) {
    await writeFile(arquivoQV(slug, name), JSON.stringify(record))
  }
  return slug
}

const modelo = { modelId: 'flux', resolutionId: '1024' }
const PLAN = {
  config: { modo: 'together', versaoPlano: 1, confirmadoEm: OLD, modelo },
  itens: [{ chave: '1-0', status: 'concluida', oferta: { id: 'agreed' } }],
}

const storyboard = (createdAt: string, more = {}) => ({ version: 'v2', createdAt, blocks: [], ...more })
const createdAt = async (slug: string, name: string) =>
  JSON.parse(await readFile(arquivoQV(slug, name), 'utf8')).createdAt

test('scenes that were cut off on their way into the place of the old ones arrive with the next reader', async () => {
  const outcomes: string[] = []
  for (let steps = 0, killed = true; killed; steps++) {
    const slug = await project(`Troca ${steps}`, episode(OLD), {
      'professional-storyboard.json': storyboard(OLD),
      'visual_timeline.json': { createdAt: OLD },
      'storyboard-progress.json': storyboard(NEW, { recreatedFor: NARRATED }),
      'visual_timeline-progress.json': { createdAt: NEW },
    })
    const picture = path.join(pastaProjeto(slug), 'imagens/img-1-0.jpg')
    await writeFile(picture, 'old')
    await writeFile(path.join(pastaProjeto(slug), 'imagens/plano-motor.json'), JSON.stringify(PLAN))

    alive.steps = steps
    const run = { slug, recriar: true, inWork: true } as ScenesRun
    killed = await switchScenes(run, episode(NEW)).then(
      () => false,
      () => true,
    )
    alive.steps = Number.POSITIVE_INFINITY
    await settleScenes(slug)
    const found = [
      (await carregarProjeto(slug))?.episodio?.titulo,
      await createdAt(slug, 'professional-storyboard.json'),
      await createdAt(slug, 'visual_timeline.json'),
      existsSync(picture) ? OLD : NEW,
    ]
    expect(new Set(found).size, `${steps} steps: ${found}`).toBe(1)
    expect(existsSync(arquivoQV(slug, 'storyboard-progress.json'))).toBe(found[0] === OLD)
    outcomes.push(found[0] ?? '')
    const { modo, modelo } = PLAN.config
    expect(await carregarPlanoMotor(slug)).toMatchObject({
      config: { modo, modelo, confirmadoEm: expect.any(String) },
      itens: [{ chave: '1-0', status: found[0] === OLD ? 'concluida' : 'pendente' }],
    })
  }
  expect(outcomes.slice(0, 2)).toEqual([OLD, NEW])
  expect(outcomes.length).toBeGreaterThan(5)
})

test.each([
  ['of its narration', 9.05, origemDasCenas(NARRATED, OLD)],
  ['of another narration', 12, null],
])("an older folder's scenes %s", async (name, duracaoRealSeg, feitoDe) => {
  const older = episode(OLD, { duracaoRealSeg, feitoDe: undefined })
  // Under the name that an earlier version gave it, which is now that of scenes in work.
  const slug = await project(name, older, { 'storyboard-progress.json': storyboard(OLD) })
  await settleScenes(slug)
  expect((await carregarProjeto(slug))?.episodio?.feitoDe).toBe(feitoDe)
  expect(await createdAt(slug, 'professional-storyboard.json')).toBe(OLD)
})

test.each([
  ['other scenes', {}, false, { recriar: false, inWork: true }, true],
  ['scenes begun anew for this narration', { recreatedFor: NARRATED }, false, { recriar: true, inWork: true }, true],
  ['scenes begun anew for an older one', { recreatedFor: '2020' }, false, { recriar: false, inWork: true }, false],
  ['scenes that are to be begun anew', {}, true, { recriar: true, inWork: true }, false],
])('an interrupted run left %s', async (name, left, recriar, begun, kept) => {
  const slug = await project(name, episode(OLD), {
    'professional-storyboard.json': storyboard(OLD),
    'storyboard-progress.json': storyboard(NEW, left),
  })
  expect(await beginScenes(slug, recriar, NARRATED)).toEqual({ titleBefore: OLD, ...begun })
  const found = await createdAt(slug, 'storyboard-progress.json').catch(() => null)
  expect(found === NEW).toBe(kept)
  // What has failed by now goes on as the same with the next click, which asks for no new beginning.
  if (recriar) expect(await beginScenes(slug, false, NARRATED)).toMatchObject({ recriar: true })
})

test('a title that the user changes while the scenes are made stays', async () => {
  const slug = await project('Com título', episode(OLD), { 'professional-storyboard.json': storyboard(OLD) })
  const run = { slug, titleBefore: OLD, recriar: false, inWork: false } as ScenesRun
  expect(await switchScenes(run, episode(NEW))).toMatchObject({ titulo: NEW })
  await alterarProjeto(slug, (record) => ({ ...record, episodio: episode(NEW, { titulo: 'O meu' }) }))
  expect(await switchScenes({ ...run, titleBefore: NEW }, episode(NEW))).toMatchObject({ titulo: 'O meu' })
})

test('pictures stay with their words when a sentence comes before them, and one goes', async () => {
  const scenes = (...prompts: string[]) =>
    prompts.map((prompt, i) => ({ numero: i + 1, narracao: '', tomadas: [{ prompt, descricao: '' }] }))
  const of = (createdAt: string, ...prompts: string[]) =>
    episode(createdAt, { cenas: scenes(...prompts) as Episodio['cenas'] })
  const slug = await project('Uma frase a mais', of(OLD, 'lake', 'gone', 'ridge', 'sea'), {
    'professional-storyboard.json': storyboard(OLD),
    'storyboard-progress.json': storyboard(NEW),
  })
  const folder = pastaProjeto(slug)
  for (const [i, name] of ['lake', 'gone', 'ridge', 'sea'].entries()) {
    await writeFile(path.join(folder, `imagens/img-${i + 1}-0.jpg`), name)
    await writeFile(path.join(folder, `animacoes/cena0${i + 1}_a.mp4`), name)
  }
  const itens = ['1-0', '2-0', '3-0', '4-0'].map((chave) => ({ chave, status: 'concluida' }))
  await writeFile(path.join(folder, 'imagens/plano-motor.json'), JSON.stringify({ ...PLAN, itens }))

  const run = { slug, recriar: false, inWork: true } as ScenesRun
  await switchScenes(run, of(NEW, 'dawn', 'lake', 'sea', 'ridge', 'night'))
  const manifest = await construirManifestoImagens(slug, await exigirProjeto(slug))
  expect(manifest.itens.map(({ estado }) => estado)).toEqual(['falta', 'atual', 'atual', 'atual', 'falta'])
  const names = (number: number) => [`imagens/img-${number}-0.jpg`, `animacoes/cena0${number}_a.mp4`]
  for (const [number, name] of [
    [2, 'lake'],
    [3, 'sea'],
    [4, 'ridge'],
    [6, 'gone'],
  ] as const) {
    for (const file of names(number)) expect(await readFile(path.join(folder, file), 'utf8')).toBe(name)
  }
  const plan = await carregarPlanoMotor(slug)
  expect(plan?.config.confirmadoEm).toBe(OLD)
  expect(plan?.itens.map(({ status }) => status === 'concluida')).toEqual([false, true, true, true, false])
})
