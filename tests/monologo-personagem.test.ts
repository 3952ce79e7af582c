import { readFile, writeFile } from 'node:fs/promises'
import path from 'node:path'
import { expect } from 'vitest'
import { pedir, test } from './estrada'

test('a character is drawn as often as the user likes, and the approved one is the episode’s', async ({
  servidor,
  simulador,
  pasta,
}) => {
  const api = `${servidor}/api/bravelo`
  const sortear = (slug: unknown) => pedir(`${api}/sortear-personagem-video`, { slug })
  const aprovar = (corpo: object) => pedir(`${api}/aprovar-personagem-video`, corpo)
  const titulo = { titulo_episodio: 'A vida de uma padeira', duracao_minutos: 1, genero: 'female', tom: 'neutro' }
  const { slug } = await pedir(`${api}/gerar-roteiro-video`, titulo)
  const arquivo = (nome: string) => path.join(pasta, 'projetos/bravelo', slug, 'audio-first', nome)
  const ler = async (nome: string) => JSON.parse(await readFile(arquivo(nome), 'utf8'))
  simulador.limpar()

  const [um, outro] = await Promise.all([sortear(slug), sortear(slug)])
  expect(um).toMatchObject({ status: 200, ok: true, slug, character: { gender: 'female', age: '40 year old' } })
  expect(outro).toEqual(um)
  expect(simulador.pedidos()).toHaveLength(1)
  expect((await sortear(slug)).character.seedBase).not.toBe(um.character.seedBase)
  await expect(ler('character.json')).rejects.toThrow('ENOENT')
  expect((await ler('custo.json')).breakdown.porEtapa.personagem).toBeCloseTo(0.01)
  expect((await ler('telemetria.json')).duracaoEtapasMs).toHaveProperty('personagem')

  const character = { ...um.character, apelido: 'Dona Rosa' }
  expect(await aprovar({ slug, character })).toEqual({ status: 200, ok: true, slug })
  expect(await ler('character.json')).toEqual(character)

  const semIdentidade = { status: 400, erro: 'character inválido (sem identityBlock).' }
  expect(await aprovar({ slug })).toEqual(semIdentidade)
  expect(await aprovar({ slug, character: { identityBlock: '  ' } })).toEqual(semIdentidade)
  expect(await aprovar({ character })).toEqual({ status: 400, erro: 'slug obrigatório.' })
  expect(await sortear(' ')).toEqual({ status: 400, erro: 'slug obrigatório.' })
  expect(await sortear('brv-video-de-ninguem')).toMatchObject({
    status: 500,
    erro: expect.stringContaining('script.json'),
  })

  const { genero, ...antigo } = await ler('script.json')
  expect(genero).toBe('female')
  await writeFile(arquivo('script.json'), JSON.stringify(antigo))
  expect(await sortear(slug)).toEqual({
    status: 400,
    erro: 'Roteiro sem gênero definido (episódio pré-v8.2) — gere um roteiro novo.',
  })
})
