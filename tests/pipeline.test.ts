import { readFile, writeFile } from 'node:fs/promises'
import path from 'node:path'
import { expect, onTestFinished } from 'vitest'
import { comPrompt, mudarTomadas } from '@/comum/edicoes-de-prompt'
import type { Cena, Episodio } from '@/comum/episodio'
import { tomadasDoEpisodio } from '@/comum/imagens/chave'
import { lerSRT } from '@/comum/srt'
import type { StoryboardProfissional, TimelineVisual } from '@/comum/storyboard'
import type { Simulador } from '@/simulador/iniciar'
import { iniciarServidor, pedir, test } from './estrada'

const ROTEIRO =
  'O farol continua na ilha. A lâmpada ainda acende sozinha. O radar do porto encontrou os cascos. A superfície do mar esconde tudo. Os barcos passam bem longe. Nenhum guarda quer morar ali. A porta fica sempre trancada.'

const narracoes = (simulador: Simulador) =>
  simulador.pedidos().filter(({ servico, pago }) => servico === 'DORERAVIZOV' && pago).length

const prompts = (episodio: Episodio) => tomadasDoEpisodio(episodio).map(({ tomada }) => tomada.prompt)

/** How many shots the director was asked for. */
const dirigidos = (simulador: Simulador) =>
  simulador
    .pedidos()
    .flatMap(({ conteudo }) => [...conteudo.replaceAll('\\', '').matchAll(/"shotId": "\w+",n +"role"/g)]).length

test('the pipeline goes on where it was killed, and keeps what its user changes', async ({ pasta, simulador }) => {
  const primeiro = await iniciarServidor(pasta, simulador.env)
  await pedir(`${primeiro.url}/api/projetos`, { nome: 'Farol', roteiro: ROTEIRO, projetoAberto: null })
  const pedido = { roteiro: ROTEIRO, titulo: 'Farol', jobId: 'job-p' }
  simulador.falhar({ tipo: 'silencio', contendo: 'visualTechnique' })
  const caiu = pedir(`${primeiro.url}/api/quorvel/pipeline`, pedido).catch(() => 'caiu')
  await expect.poll(() => dirigidos(simulador)).toBeGreaterThan(0)
  primeiro.processo.kill('SIGKILL')
  expect(await caiu).toBe('caiu')
  expect(narracoes(simulador)).toBe(1)

  simulador.limpar()
  const { url, processo } = await iniciarServidor(pasta, simulador.env)
  onTestFinished(() => void processo.kill())
  const rodar = (mudanca = {}) => pedir(`${url}/api/quorvel/pipeline`, { ...pedido, ...mudanca })
  const { episodio, ...resposta } = await rodar()
  const { totalShots, diagnosticoShots } = resposta
  expect(resposta).toMatchObject({ status: 200, slug: 'farol', shotsComErro: 0 })
  expect([narracoes(simulador), dirigidos(simulador)]).toEqual([0, diagnosticoShots.imagensEstimadas])
  expect([diagnosticoShots.imagensGeradas, episodio.cenas.length]).toEqual([totalShots, totalShots])
  expect(totalShots).toBeGreaterThan(diagnosticoShots.imagensEstimadas) // a dense passage has got further pictures
  expect((await pedir(`${url}/api/projetos/farol`)).projeto.episodio).toEqual(episodio)
  expect(await pedir(`${url}/api/progresso/job-p`)).toMatchObject({ status: 'concluido' })
  expect(episodio.cenas.at(-1).fimSeg).toBeCloseTo(resposta.totalDurationSec, 3)
  const arquivos = { audioReady: true, alignmentReady: true, timelineReady: true, timeline: { totalShots } }
  expect(await pedir(`${url}/api/quorvel/pipeline?slug=farol`)).toMatchObject(arquivos)
  const csv = await readFile(path.join(pasta, 'projetos/farol/qv/metadata/timeline.csv'), 'utf8')
  expect(csv.trim().split('\n')).toHaveLength(totalShots + 1)

  // Once more: only what is missing is asked for, and until it comes the project lives by its old scenes.
  const registro = path.join(pasta, 'projetos/farol/qv/metadata/professional-storyboard.json')
  const storyboard: StoryboardProfissional = JSON.parse(await readFile(registro, 'utf8'))
  const ultimo = storyboard.blocks.at(-1)
  Object.assign(ultimo ?? {}, { status: 'pending' })
  Object.assign(ultimo?.shots.at(-1) ?? {}, { status: 'pending', prompt: '', promptFinalEn: '' })
  await writeFile(registro, JSON.stringify(storyboard))
  simulador.limpar()
  simulador.falhar({ tipo: 'segurar', contendo: 'visualTechnique' })
  const denovo = rodar()
  await expect.poll(() => dirigidos(simulador)).toBe(1)
  expect((await pedir(`${url}/api/projetos/farol`)).tarefas).toEqual([{ tipo: 'cenas', jobId: 'job-p' }])
  const meu = comPrompt(episodio.cenas[1].tomadas[0], 'a lighthouse, as I want it')
  const editado = mudarTomadas(episodio, (tomada, chave) => (chave === '2-0' ? meu : tomada))
  const salvar = { nome: 'Farol', projetoAberto: 'farol', episodio: editado }
  expect((await pedir(`${url}/api/projetos`, salvar)).status).toBe(200)
  simulador.soltar()
  const { episodio: refeito } = await denovo
  expect(prompts(refeito).slice(0, -1)).toEqual(prompts(editado).slice(0, -1))
  expect(prompts(refeito).at(-1)).toMatch(/^.{40}/)
  // Some phrases have several pictures by now; each word is still told once, also by the subtitles.
  expect(refeito.cenas.map(({ narracao }: Cena) => narracao).join(' ')).toBe(ROTEIRO)
  expect(
    lerSRT(refeito.srt)
      .map(({ texto }) => texto)
      .join(' '),
  ).toBe(ROTEIRO)
  expect(simulador.pedidos()).toHaveLength(1)

  // Another script is not narrated unasked.
  const roteiro = `${ROTEIRO} Ninguém esqueceu.`
  expect(await rodar({ roteiro })).toEqual({ status: 409, erro: expect.stringContaining('Gere a dublagem primeiro.') })
  expect(narracoes(simulador)).toBe(0)
  expect(await rodar({ roteiro, reusarAudio: false, storyboardMode: false })).toMatchObject({ status: 200 })
  expect(narracoes(simulador)).toBe(1)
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
