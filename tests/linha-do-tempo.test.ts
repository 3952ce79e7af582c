import { existsSync } from 'node:fs'
import { mkdir, readdir, readFile, writeFile } from 'node:fs/promises'
import path from 'node:path'
import sharp from 'sharp'
import { expect } from 'vitest'
import type { DensidadeAmpliada, ShotTimingValidation, SincroniaReparada } from '@/comum/contratos/linha-do-tempo'
import { comPrompt } from '@/comum/edicoes-de-prompt'
import type { Episodio } from '@/comum/episodio'
import type { StoryboardProfissional } from '@/comum/storyboard'
import { executar } from '@/lib/base/executar'
import { probeContainerDurationMs } from '@/lib/ffmpeg/duracao'
import { darPalavras } from '@/scripts/bench/palavras'
import { criarProjetoNarrado } from '@/scripts/bench/projeto'
import { criarProjetoComCenas, iniciarServidor, pedir, test } from './estrada'

const ROTEIRO = `O farol da ilha foi construído em 1887 para guiar os navios que vinham do norte carregados de carvão, de madeira e de cartas, mas ninguém na costa sabia que as pedras abaixo da água continuavam por mais de dois quilômetros. Quando a primeira tempestade chegou, o faroleiro acendeu a lâmpada cedo, subiu a escada com as mãos geladas e esperou a noite inteira por um sinal que nunca veio.

Depois disso, os documentos do porto registraram três naufrágios no mesmo lugar, todos em noites claras, e a pesquisa dos engenheiros revelou que o mapa usado pelos capitães estava errado.

O farol continua na ilha. A lâmpada ainda acende sozinha. O radar do porto encontrou os cascos. A superfície do mar esconde tudo. Os barcos passam bem longe. Nenhum guarda quer morar ali. A porta fica sempre trancada.`

const ROTEIRO_CURTO = 'O radar parou cedo. A porta ficou trancada. O mapa estava errado. O farol apagou de vez.'

test('pictures begin with their words, and stay with them when further ones come between', async ({
  servidor,
  pasta,
  simulador,
}) => {
  const { slug, episodio } = await criarProjetoComCenas(servidor, 'O farol', ROTEIRO, true)
  const projeto = path.join(pasta, 'projetos', slug)
  const quorvel = (rota: string, corpo = {}) => pedir(`${servidor}/api/quorvel/${rota}`, { slug, ...corpo })
  const cenasDeHoje = async (): Promise<Episodio> => (await pedir(`${servidor}/api/projetos/${slug}`)).projeto.episodio
  const prompts = ({ cenas }: Episodio) => cenas.map(({ tomadas }) => tomadas[0]?.prompt)

  const reparada: SincroniaReparada & { status: number } = await quorvel('repair-semantic-sync')
  expect(reparada).toMatchObject({ status: 200, mode: 'repair', ok: true, differenceMs: 0 })
  const noTempo = await cenasDeHoje()
  expect(prompts(noTempo)).toEqual(prompts(episodio))
  // Where a phrase has pictures of its own, the first comes with its first word, or in the pause before that.
  const conferida = await quorvel('repair-semantic-sync', { validateOnly: true })
  const fotos: ShotTimingValidation[] = conferida.validations
  const primeiras = fotos.filter(({ expectedText }, i) => expectedText !== fotos[i - 1]?.expectedText)
  for (const { startDriftMs } of primeiras) {
    expect(startDriftMs).toBeLessThanOrEqual(0)
    expect(startDriftMs).toBeGreaterThan(-500)
  }
  expect(conferida).toMatchObject({ mode: 'validate', isValid: true })

  // A picture that tells its scene by its bytes.
  const marca = (i: number) => `imagem de ${noTempo.cenas[i]?.tomadas[0]?.prompt}`
  await mkdir(path.join(projeto, 'imagens'), { recursive: true })
  for (const [i] of noTempo.cenas.entries()) await writeFile(path.join(projeto, `imagens/img-${i + 1}-0.jpg`), marca(i))

  const ampliada: DensidadeAmpliada & { status: number } = await quorvel('expand-visual-density')
  expect(ampliada).toMatchObject({ status: 200, mode: 'expand', shotsPreserved: noTempo.cenas.length })
  expect(ampliada.newShotsCreated).toBeGreaterThan(0)
  const densas = await cenasDeHoje()
  expect(densas.cenas).toHaveLength(noTempo.cenas.length + ampliada.newShotsCreated)
  for (const nome of (await readdir(path.join(projeto, 'imagens'))).filter((arquivo) => arquivo.startsWith('img-'))) {
    const cena = densas.cenas[Number.parseInt(nome.slice(4), 10) - 1]
    expect(await readFile(path.join(projeto, 'imagens', nome), 'utf8')).toBe(`imagem de ${cena?.tomadas[0]?.prompt}`)
  }
  const manifesto = await pedir(`${servidor}/api/projetos/${slug}/imagens/manifesto`)
  expect(manifesto.carregadas).toBe(noTempo.cenas.length)
  const estados = manifesto.itens.map(({ estado }: { estado: string }) => estado)
  expect(estados.filter((estado: string) => estado === 'antiga')).toEqual([])

  const editada = densas.cenas.at(-1)?.tomadas[0]
  if (editada) Object.assign(editada, comPrompt(editada, 'a lamp that the user wants'))
  await pedir(`${servidor}/api/projetos`, { nome: 'O farol', episodio: densas, projetoAberto: slug })

  // A page that still shows the earlier scenes must not bring them back.
  const velha = await pedir(`${servidor}/api/projetos`, { nome: 'O farol', episodio: noTempo, projetoAberto: slug })
  expect(velha.status).toBe(409)

  // The film cuts where the scenes begin, and the next run of the scenes step changes nothing of it.
  const filme = await quorvel('rebuild-timeline', { dryRun: true })
  const cortes = filme.shotSampleRanges.map(({ startSample }: { startSample: number }) => startSample / 48_000)
  for (const [i, corte] of cortes.entries()) expect(corte).toBeCloseTo(densas.cenas[i]?.inicioSeg ?? -1, 1)
  simulador.limpar()
  const refeitas = await pedir(`${servidor}/api/roteiro-pipeline/cenas`, { slug, roteiro: ROTEIRO, titulo: 'O farol' })
  expect(prompts(refeitas.episodio)).toEqual(prompts(densas))
  expect(refeitas.episodio.cenas.map(({ inicioSeg }: { inicioSeg: number }) => inicioSeg)).toEqual(
    densas.cenas.map(({ inicioSeg }) => inicioSeg),
  )
  expect(simulador.pedidos().length).toBeLessThan(2) // the profile of the whole, and no prompt
})

test('scenes that were cut without a storyboard keep their further pictures, too', async ({ servidor }) => {
  const { slug } = await criarProjetoComCenas(servidor, 'Sem blocos', ROTEIRO_CURTO)
  const cenas = async () => {
    const modo = { storyboardMode: false, qualityMode: false, fastMode: true }
    const { episodio } = await pedir(`${servidor}/api/roteiro-pipeline/cenas`, {
      slug,
      roteiro: ROTEIRO_CURTO,
      ...modo,
    })
    return (episodio as Episodio).cenas.map(({ inicioSeg, tomadas }) => [inicioSeg, tomadas[0]?.prompt])
  }
  const antes = await cenas()
  const { newShotsCreated } = await pedir(`${servidor}/api/quorvel/expand-visual-density`, { slug })
  expect(newShotsCreated).toBeGreaterThan(0)
  const { projeto } = await pedir(`${servidor}/api/projetos/${slug}`)
  const densas = (projeto.episodio as Episodio).cenas.map(({ inicioSeg, tomadas }) => [inicioSeg, tomadas[0]?.prompt])
  expect(densas).toHaveLength(antes.length + newShotsCreated)
  expect(await cenas()).toEqual(densas)

  const sincronia = await pedir(`${servidor}/api/quorvel/validate-sync`, { slug })
  expect(sincronia).toMatchObject({
    status: 200,
    isSynchronized: true,
    totalShots: densas.length,
    continuityErrors: [],
  })
  expect(sincronia.wavDurationMs).toBeNull()
  const incoerentes = await pedir(`${servidor}/api/quorvel/reprocess-incoherent`, { slug })
  expect(incoerentes).toMatchObject({ status: 200, resetCount: 0, totalShots: densas.length })
})

/** For a server that is killed once so many files have got their new names, of those that change together. */
const morrerDepoisDe = (nomes: number) => {
  const programa = `
    import fs from 'node:fs/promises'
    const { rename } = fs
    let restam = Infinity
    fs.rename = async (de, para) => {
      if (restam-- === 0) process.kill(process.pid, 'SIGKILL')
      await rename(de, para)
      if (para.endsWith('passos.json')) restam = ${nomes}
    }`
  return { NODE_OPTIONS: `--import=data:text/javascript,${encodeURIComponent(programa)}` }
}

test.for([0, 60])('a server killed after %i steps of the change has moved no picture', async (passos, { pasta }) => {
  const projetos = path.join(pasta, 'projetos')
  const slug = `cortado-${passos}`
  const imagem = (i: number) => Buffer.from(`imagem ${i}`)
  const { pasta: projeto } = await criarProjetoNarrado(projetos, {
    slug,
    blocos: Array(80).fill(3),
    segundosPorShot: 3.5,
    imagem,
  })
  await darPalavras(projeto)
  const antes = await readFile(path.join(projeto, 'projeto.json'), 'utf8')
  const primeiro = await iniciarServidor(pasta, morrerDepoisDe(passos))
  const pedido = pedir(`${primeiro.url}/api/quorvel/expand-visual-density`, { slug })
  await expect(pedido).rejects.toThrow()
  expect(existsSync(path.join(projeto, '.troca.tmp/passos.json'))).toBe(true)

  const segundo = await iniciarServidor(pasta)
  const { projeto: registro } = await pedir(`${segundo.url}/api/projetos/${slug}`)
  segundo.processo.removeAllListeners('exit').kill()
  const { cenas }: Episodio = registro.episodio
  const storyboard = await readFile(path.join(projeto, 'qv/metadata/professional-storyboard.json'), 'utf8')
  const ids = (JSON.parse(storyboard) as StoryboardProfissional).blocks.flatMap(({ shots }) =>
    shots.map((s) => s.shotId),
  )
  expect(cenas).toHaveLength(ids.length)
  const deAntes = ids.flatMap((id, i) => (id.includes('_exp_') ? [] : [i + 1]))
  for (const [i, numero] of deAntes.entries()) {
    expect(await readFile(path.join(projeto, `imagens/img-${numero}-0.jpg`), 'utf8')).toBe(`imagem ${i}`)
  }
  expect(JSON.parse(antes).episodio.cenas).toHaveLength(deAntes.length)
})

/** The brightness of a film at a moment, 0 to 255. */
async function brilho(filme: string, segundo: number): Promise<number> {
  const quadro = ['-ss', `${segundo}`, '-i', filme, '-frames:v', '1', '-vf', 'scale=2:2', '-pix_fmt', 'gray']
  const { stdout } = await executar('ffmpeg', ['-v', 'error', ...quadro, '-f', 'rawvideo', '-'])
  return stdout[0] ?? 0
}

test('previews show the clips that there are, black for others or without them', async ({ servidor, pasta }) => {
  const cinza = await sharp({ create: { width: 1280, height: 720, channels: 3, background: '#686868' } })
    .jpeg()
    .toBuffer()
  const [slug, projetos] = ['previas', path.join(pasta, 'projetos')]
  await criarProjetoNarrado(projetos, { slug, blocos: [2], segundosPorShot: 1.2, imagem: () => cinza })
  const previa = (rota: string) =>
    pedir(`${servidor}/api/quorvel/${rota}`, { slug, previewOnly: true, previewSeconds: 2 })
  const semClipes = await previa('repair-semantic-sync')
  expect(semClipes.erro).toBe('Nenhum clip animado encontrado. Exporte os clips antes de gerar o preview.')

  await pedir(`${servidor}/api/projetos/${slug}/animacoes-locais`, { numeroCena: 2 })
  const [densa, sincronizada] = [await previa('expand-visual-density'), await previa('repair-semantic-sync')]
  expect(densa).toMatchObject({ status: 200, mode: 'preview', previewSeconds: 2 })
  expect(await probeContainerDurationMs(densa.previewPath)).toBeCloseTo(2000, -2)
  expect(await brilho(densa.previewPath, 0.5)).toBeLessThan(30)
  expect(await brilho(densa.previewPath, 1.5)).toBeGreaterThan(60)
  expect(await brilho(sincronizada.previewPath, 0.3)).toBeGreaterThan(60)
  expect(await readdir(path.join(projetos, slug, 'export'))).toEqual(['semantic_sync_preview_2s.mp4'])
})
