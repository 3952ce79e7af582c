import { mkdir, readFile, writeFile } from 'node:fs/promises'
import path from 'node:path'
import { expect, test } from 'vitest'
import { slugEpisodioBRV } from '@/comum/slug'
import {
  agregarCustoPorCanalEMes,
  comFlushDeCusto,
  criarColetorCusto,
  estimarCusto,
  gastoComImagens,
  registrarCusto,
} from './custo'
import { pastaDoEpisodio } from './pasta-episodio'

test('what a failing step has spent is written down, beside that of another step at the same time', async () => {
  const pasta = pastaDoEpisodio(slugEpisodioBRV('Ser faroleiro'))
  await mkdir(pasta, { recursive: true })
  const gastar = (falha?: Error) => {
    const coletor = criarColetorCusto()
    return comFlushDeCusto(pasta, coletor, async () => {
      await registrarCusto(coletor, 'imagens', 'black-forest-labs/FLUX.1-schnell', 'imagem', 2)
      if (falha) throw falha
    })
  }
  const [, falhou] = await Promise.allSettled([gastar(), gastar(new Error('queda'))])
  expect(falhou).toMatchObject({ reason: { message: 'queda' } })
  const { eventos, breakdown } = JSON.parse(await readFile(path.join(pasta, 'custo.json'), 'utf8'))
  expect(eventos).toHaveLength(2)
  expect(breakdown).toEqual({ total: 0.012, porEtapa: { imagens: 0.012 } })
  expect(await gastoComImagens(pasta, '2026-01-01')).toBe(0.012)
  expect(await gastoComImagens(pasta, '9999-01-01')).toBe(0)

  expect(await agregarCustoPorCanalEMes()).toEqual({})
  await writeFile(path.join(pasta, 'meta.json'), '{"criadoEm": "2026-12-24T22:00:00.000Z", "canal": " "}')
  expect(await agregarCustoPorCanalEMes()).toEqual({ manual: { '2026-12': 0.012 } })
})

test('what is spent is on record while the step still runs, and once', async () => {
  const pasta = pastaDoEpisodio(slugEpisodioBRV('Ser relojoeiro'))
  await mkdir(pasta, { recursive: true })
  const anotados = async () => JSON.parse(await readFile(path.join(pasta, 'custo.json'), 'utf8')).eventos.length
  const coletor = criarColetorCusto()
  await comFlushDeCusto(pasta, coletor, async () => {
    await registrarCusto(coletor, 'roteiro', 'gemini-2.5-pro', 'chamada', 1)
    expect(await anotados()).toBe(1)
    expect(coletor.eventos).toHaveLength(1) // the step's budget counts on them
  })
  expect(await anotados()).toBe(1)
})

test('a price for any model counts where the model has none of its own', async () => {
  expect(await estimarCusto('roteiro', 'gemini-2.5-pro', 'chamada', 2)).toBe(0.1)
  expect(await estimarCusto('imagens', 'agnes', 'imagem', 100)).toBe(0)
  expect(await estimarCusto('tts', 'voz-nova', 'segundo', 100)).toBe(0)
})

test.each([
  ['Ser faroleiro', 'brv-video-ser-faroleiro'],
  ['?!', 'brv-video'],
  [`${'a'.repeat(49)} b`, `brv-video-${'a'.repeat(49)}`],
])('%s is the episode %s', (titulo, slug) => {
  expect(slugEpisodioBRV(titulo)).toBe(slug)
})
