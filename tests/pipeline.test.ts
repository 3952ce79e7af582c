import { readFile, writeFile } from 'node:fs/promises'
import path from 'node:path'
import { expect } from 'vitest'
import { comPrompt, mudarTomadas } from '@/comum/edicoes-de-prompt'
import type { TimelineVisual } from '@/comum/storyboard'
import type { Simulador } from '@/simulador/iniciar'
import { iniciarServidor, pedir, test } from './estrada'

const ROTEIRO = `Em 1755, Lisboa acordou com o som dos sinos. Milhares de velas ardiam nos altares das igrejas.
Às nove e meia, a terra abriu. O teto da catedral desabou sobre o altar. Uma nuvem de poeira cobriu o sol.
Os sobreviventes correram para o cais de mármore. Então o rio recuou, e uma parede de água varreu o porto.`

const narracoes = (simulador: Simulador) =>
  simulador.pedidos().filter(({ servico, pago }) => servico === 'DORERAVIZOV' && pago).length

/** How many shots the director was asked for. */
const dirigidos = (simulador: Simulador) =>
  simulador
    .pedidos()
    .flatMap(({ conteudo }) => [...conteudo.replaceAll('\\', '').matchAll(/"shotId": "\w+",n +"role"/g)]).length

test('the pipeline goes on where it was killed, and keeps what its user changes', async ({ pasta, simulador }) => {
  const primeiro = await iniciarServidor(pasta, simulador.env)
  await pedir(`${primeiro.url}/api/projetos`, { nome: 'Terremoto', roteiro: ROTEIRO, projetoAberto: null })
  const pedido = { roteiro: ROTEIRO, titulo: 'Terremoto', jobId: 'job-p' }
  simulador.falhar({ tipo: 'silencio', contendo: 'visualTechnique' })
  const caiu = pedir(`${primeiro.url}/api/quorvel/pipeline`, pedido).catch(() => 'caiu')
  await expect.poll(() => dirigidos(simulador)).toBeGreaterThan(0)
  primeiro.processo.kill('SIGKILL')
  expect(await caiu).toBe('caiu')
  expect(narracoes(simulador)).toBe(1)

  simulador.limpar()
  const { url, processo } = await iniciarServidor(pasta, simulador.env)
  const rodar = (mudanca = {}) => pedir(`${url}/api/quorvel/pipeline`, { ...pedido, ...mudanca })
  const { episodio, ...resposta } = await rodar()
  const { totalShots } = resposta
  const diagnosticoShots = { imagensEstimadas: totalShots, imagensGeradas: totalShots, desvioPct: 0 }
  expect(resposta).toMatchObject({ status: 200, slug: 'terremoto', shotsComErro: 0, diagnosticoShots })
  expect([narracoes(simulador), dirigidos(simulador)]).toEqual([0, totalShots])
  expect(await pedir(`${url}/api/progresso/job-p`)).toMatchObject({ status: 'concluido' })
  expect(episodio.cenas.at(-1).fimSeg).toBeCloseTo(resposta.totalDurationSec, 3)
  const arquivos = { audioReady: true, alignmentReady: true, timelineReady: true, timeline: { totalShots } }
  expect(await pedir(`${url}/api/quorvel/pipeline?slug=terremoto`)).toMatchObject(arquivos)
  const csv = await readFile(path.join(pasta, 'projetos/terremoto/qv/metadata/timeline.csv'), 'utf8')
  expect(csv.trim().split('\n')).toHaveLength(totalShots + 1)

  // Once more: nothing is left to be asked, and the project lives by its old scenes until the new ones are ready.
  simulador.limpar()
  simulador.falhar({ tipo: 'demorar', ms: 1500, contendo: 'centralTheme' })
  const denovo = rodar()
  await expect.poll(() => simulador.pedidos().length).toBeGreaterThan(0)
  const meu = comPrompt(episodio.cenas[1].tomadas[0], 'candles, as I want them')
  const editado = mudarTomadas(episodio, (tomada, chave) => (chave === '2-0' ? meu : tomada))
  const salvar = { nome: 'Terremoto', projetoAberto: 'terremoto', episodio: editado }
  expect((await pedir(`${url}/api/projetos`, salvar)).status).toBe(200)
  expect((await denovo).episodio.cenas.map(({ tomadas }: { tomadas: object[] }) => tomadas)).toEqual(
    editado.cenas.map(({ tomadas }) => tomadas),
  )
  expect([narracoes(simulador), dirigidos(simulador)]).toEqual([0, 0])

  // Another script is not narrated unasked.
  const roteiro = `${ROTEIRO} Ninguém esqueceu.`
  expect(await rodar({ roteiro })).toEqual({ status: 409, erro: expect.stringContaining('Gere a dublagem primeiro.') })
  expect(narracoes(simulador)).toBe(0)
  expect(await rodar({ roteiro, reusarAudio: false, storyboardMode: false })).toMatchObject({ status: 200 })
  expect(narracoes(simulador)).toBe(1)
  processo.kill()
})

test('only the prompts that are missing are written', async ({ servidor, pasta, simulador }) => {
  const pedido = { roteiro: ROTEIRO, slug: 'falhas', emergencyMode: true }
  const rodar = (mudanca: object) => pedir(`${servidor}/api/quorvel/pipeline`, { ...pedido, ...mudanca })
  const falta = 'Timeline não encontrada. Execute o pipeline completo primeiro.'
  expect(await rodar({ somenteShotsComErro: true })).toEqual({ status: 400, erro: falta })
  const { totalShots } = await rodar({})
  const nada = { status: 200, mensagem: 'Nenhum shot com falha.', totalShots, shotsComErro: 0 }
  expect(await rodar({ somenteShotsComErro: true })).toEqual(nada)

  const arquivo = path.join(pasta, 'projetos/falhas/qv/metadata/visual_timeline.json')
  const ler = async (): Promise<TimelineVisual> => JSON.parse(await readFile(arquivo, 'utf8'))
  const timeline = await ler()
  const shots = timeline.shots.map((shot, i) => (i === 1 ? { ...shot, status: 'error', imagePrompt: '' } : shot))
  await writeFile(arquivo, JSON.stringify({ ...timeline, shots }))
  simulador.limpar()
  const resposta = await rodar({ somenteShotsComErro: true, emergencyMode: false })
  expect(resposta).toMatchObject({ status: 200, totalShots, shotsRegenerados: 1, shotsComErro: 0 })
  const depois = (await ler()).shots
  expect(depois[1]).toMatchObject({ status: 'prompt_ready', imagePrompt: expect.stringMatching(/^.{40}/) })
  expect(depois.toSpliced(1, 1)).toEqual(timeline.shots.toSpliced(1, 1))
  expect(simulador.pedidos()).toHaveLength(2) // the whole script once, then one question for the shot
})

test('refusals come before any work', async ({ servidor, simulador }) => {
  const pipeline = (corpo: object) => pedir(`${servidor}/api/quorvel/pipeline`, corpo)
  expect(await pipeline({ titulo: 'x' })).toEqual({ status: 400, erro: 'Envie o roteiro completo.' })
  expect(await pipeline({ roteiro: 'x', slug: '..' })).toEqual({ status: 400, erro: 'Slug de projeto inválido.' })
  expect(await pedir(`${servidor}/api/quorvel/pipeline`)).toEqual({ status: 400, erro: 'slug ausente' })
  expect(simulador.pedidos()).toEqual([])
})
