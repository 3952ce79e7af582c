import { mkdir, readFile, writeFile } from 'node:fs/promises'
import path from 'node:path'
import { afterAll, expect, test, vi } from 'vitest'
import type { Episodio } from '@/comum/episodio'
import { pastaProjeto } from '@/lib/storage/pasta-projeto'
import { comoWav, falar } from '@/simulador/fala'
import { iniciarSimulador } from '@/simulador/iniciar'
import { acharNarracaoCompleta, anotarSons, caminhoDoSom } from './ln-sons'

const { env, parar } = await iniciarSimulador()
for (const [nome, valor] of Object.entries(env)) vi.stubEnv(nome, valor)
const { gerarAudioCenaLN } = await import('./ln-audio')
const { falhaDosSons, garantirSonsDasCenas, tentarSonsDeNovo } = await import('./som-das-cenas')
afterAll(parar)

const cenas = [
  { numero: 1, narracao: 'A neve caía devagar sobre o castelo adormecido.' },
  { numero: 2, narracao: 'Um viajante bateu três vezes no portão de madeira.' },
]

test('scenes are cut out of the full narration once, anew where that was interrupted, and all when it is another one', async () => {
  const pasta = pastaProjeto('neve')
  await mkdir(pasta, { recursive: true })
  const texto = cenas.map(({ narracao }) => narracao).join(' ')
  const narrar = async (genero: 'feminino' | 'masculino') =>
    writeFile(path.join(pasta, `narracao-${genero}.mp3`), comoWav(await falar({ texto, genero })))
  const garantir = async () => (await garantirSonsDasCenas('neve', { cenas } as unknown as Episodio)).length
  const sons = () => Promise.all(cenas.map(({ numero }) => readFile(caminhoDoSom(pasta, numero))))

  await narrar('masculino')
  expect(await garantir()).toBe(2)
  expect(await garantir()).toBe(0)

  // One scene is spoken alone, and a server is killed while it cuts the other.
  const marca = (await acharNarracaoCompleta('neve'))?.marca
  await gerarAudioCenaLN('Um viajante bateu três vezes no portão de madeira.', pasta, 2, undefined, marca)
  const [, falada] = await sons()
  await anotarSons(pasta, cenas.slice(0, 1), { narracao: null })
  await writeFile(caminhoDoSom(pasta, 1), 'half a sound')
  expect(await garantir()).toBe(2)
  const [cortada, ficou] = await sons()
  expect(cortada?.length).toBeGreaterThan(1000)
  expect(ficou?.equals(falada as Buffer)).toBe(true)

  await narrar('feminino')
  expect(await garantir()).toBe(2)
  expect((await sons())[1]?.equals(falada as Buffer)).toBe(false)
})

test('a narration that cannot be cut is tried once for all scenes, and again for whoever looks anew', async () => {
  const pasta = pastaProjeto('mudo')
  await mkdir(pasta, { recursive: true })
  const completa = path.join(pasta, 'narracao_completa.mp3')
  await writeFile(completa, 'no sound')
  const avisos = vi.spyOn(console, 'warn').mockImplementation(() => {})
  const garantir = async () => (await garantirSonsDasCenas('mudo', { cenas } as unknown as Episodio)).length
  expect([await garantir(), await garantir()]).toEqual([0, 0])
  expect(avisos).toHaveBeenCalledTimes(1)
  expect(falhaDosSons('mudo')).toContain('O som não pôde ser lido')

  tentarSonsDeNovo('mudo')
  await garantir()
  expect(avisos).toHaveBeenCalledTimes(2)
  await writeFile(
    completa,
    comoWav(await falar({ texto: cenas.map(({ narracao }) => narracao).join(' '), genero: 'masculino' })),
  )
  expect([await garantir(), falhaDosSons('mudo')]).toEqual([2, undefined])
})
