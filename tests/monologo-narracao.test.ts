import { existsSync } from 'node:fs'
import { readFile } from 'node:fs/promises'
import path from 'node:path'
import { expect } from 'vitest'
import type { CenaBRV, PalavraTranscrita } from '@/comum/bravelo'
import type { EntradaHistoricoBRV } from '@/comum/contratos/bravelo'
import { pastasEm } from '@/scripts/servidor-simulado'
import { pedir, serPedido, test } from './estrada'

const emUmaLinha = (texto: string) => texto.replace(/\s+/g, ' ').trim()

const criarRoteiro = (servidor: string, titulo: string, genero = 'male') =>
  pedir(`${servidor}/api/bravelo/gerar-roteiro-video`, { titulo_episodio: titulo, duracao_minutos: 2, genero })

test('a monologue is narrated and cut once, whoever asks again, and its scenes say the whole script', async ({
  pasta,
  servidor: url,
  simulador,
}) => {
  const { slug, roteiroCompleto } = await criarRoteiro(url, 'A vida de um faroleiro')
  const premium = { selectedVoiceId: 'ravel', provider: 'doreRavizov', useChannelDefault: false }
  await pedir(`${url}/api/narracao/projeto/brv-${slug}`, premium)

  const pagos = () => simulador.pedidos().filter(({ pago }) => pago).length
  const antes = pagos()
  simulador.falhar({ tipo: 'segurar', contendo: '/status/' })
  const narrar = () => pedir(`${url}/api/bravelo/gerar-audio-video`, { slug, jobId: 'brv-audio-1-abcd' })
  const narradas = Promise.all([narrar(), narrar()])
  await serPedido(simulador, '/status/')
  const retomar = () => pedir(`${url}/api/bravelo/retomar/${slug}`)
  expect(await retomar()).toMatchObject({
    fase: 'roteiro',
    tarefas: [{ tipo: 'narracao', jobId: 'brv-audio-1-abcd' }],
  })
  simulador.soltar()
  const [narracao, igual] = await narradas
  expect(narracao).toMatchObject({ status: 200, slug, provider: 'doreRavizov', voiceName: 'Ravel', cache: false })
  expect(igual).toEqual(narracao)
  expect(await narrar()).toEqual({ ...narracao, cache: true })
  expect(pagos() - antes).toBe(1)
  const som = await fetch(`${url}/api/bravelo/audio/${slug}`)
  expect(som.headers.get('content-type')).toBe('audio/mpeg')
  expect((await som.arrayBuffer()).byteLength).toBe(Number(som.headers.get('content-length')))

  const cortar = () => pedir(`${url}/api/bravelo/gerar-cenas-video`, { slug, jobId: 'brv-cenas-1-abcd' })
  const dirigidas = () => simulador.pedidos().filter(({ conteudo }) => conteudo.includes('wardrobe_context')).length
  simulador.falhar({ tipo: 'texto-vazio', contendo: '11. ', vezes: 'sempre' })
  const incompletas = await cortar()
  expect(incompletas).toMatchObject({ status: 200, metodoTranscricao: 'whisper' })
  simulador.limpar()
  const cortadas = await cortar()
  expect(cortadas).toEqual(incompletas)
  expect(dirigidas()).toBe(1)
  const chamadas = simulador.pedidos().length
  expect(await cortar()).toEqual(cortadas)
  expect(simulador.pedidos()).toHaveLength(chamadas)

  const doEpisodio = (nome: string) =>
    path.join(pastasEm(pasta).LUMORA_PROJECTS_DIR, 'bravelo', slug, 'audio-first', nome)
  const ler = async (nome: string) => JSON.parse(await readFile(doEpisodio(nome), 'utf8'))
  const cenas: CenaBRV[] = await ler('cenas.json')
  const palavras: PalavraTranscrita[] = await ler('palavras.json')
  expect(cenas).toHaveLength(cortadas.totalCenas)
  expect(cenas.map(({ texto }) => texto).join(' ')).toBe(emUmaLinha(roteiroCompleto))
  expect(palavras.map(({ word }) => word).join(' ')).toBe(emUmaLinha(roteiroCompleto))
  expect(cenas.every(({ elementosConcretos }) => elementosConcretos?.length)).toBe(true)
  expect(cenas.every(({ inicio }, i) => inicio === (cenas[i - 1]?.fim ?? 0))).toBe(true)
  expect(cenas.at(-1)?.fim).toBe(narracao.audioDurationMs / 1000)
  expect(await retomar()).toMatchObject({ fase: 'cenas', totalCenas: cenas.length, tarefas: [] })

  await criarRoteiro(url, 'A vida de um faroleiro', 'female')
  expect(await retomar()).toMatchObject({ fase: 'roteiro', totalCenas: null, audioDurationMs: null })

  const historico = async (): Promise<EntradaHistoricoBRV[]> => (await pedir(`${url}/api/bravelo/historico`)).historico
  expect(await historico()).toMatchObject([{ slug, status: 'em_andamento', badge: 'Em andamento' }])
  const apagar = (qual: string) => pedir(`${url}/api/bravelo/historico?slug=${qual}`, undefined, { method: 'DELETE' })
  expect(await apagar('..')).toEqual({ status: 400, erro: 'slug obrigatório' })
  expect(await apagar(slug)).toEqual({ status: 200, ok: true })
  expect(await apagar(slug)).toEqual({ status: 200, ok: true })
  expect(await historico()).toEqual([])
  expect(await retomar()).toMatchObject({ status: 404 })
  expect(existsSync(doEpisodio('.'))).toBe(false)
})
