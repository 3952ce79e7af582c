import path from 'node:path'
import { beforeEach, expect, test, vi } from 'vitest'
import { lerEpisodioBRV } from '../episodio-guardado'
import { salvarCharacterBRV, sortearCharacterBRV } from './personagem'

const geminiJSON = vi.hoisted(() => vi.fn())
vi.mock('@/lib/ia-texto/gemini', () => ({ geminiJSON }))
vi.spyOn(console, 'log').mockImplementation(() => {})

beforeEach(() => geminiJSON.mockReset())

test.each([
  [{ workOutfit: '   ' }, 'plain solid-color work uniform', 'plain solid-color shirt and pants'],
  [
    { workOutfit: `white shirt with sponsor logo, ${'very '.repeat(14)}wide pants.`, casualOutfit: 'Red sweater.' },
    `white shirt with plain colored decal shape, ${'very '.repeat(10).trim()}`,
    'Red sweater',
  ],
])('outfits of %j', async (resposta, workOutfit, casualOutfit) => {
  geminiJSON.mockResolvedValue(resposta)
  expect(await sortearCharacterBRV('male', 'piloto')).toMatchObject({ workOutfit, casualOutfit })
})

test.each([
  ['female', 0, 'a 40 year old woman with light skin, black hair in a tight low bun, friendly oval face'],
  [
    'male',
    0,
    'a 40 year old man with light skin, completely bald shaved head, smooth clean-shaven face, friendly oval face',
  ],
  [
    'male',
    0.99,
    'a 40 year old man with dark brown skin, very short black buzz cut hair, full thick dark beard, friendly round face, thin rectangular glasses',
  ],
])('a drawn %s is described without gaps', async (genero, acaso, identityBlock) => {
  geminiJSON.mockResolvedValue({})
  const sorteio = vi.spyOn(Math, 'random').mockReturnValue(acaso)
  const personagem = await sortearCharacterBRV(genero, 'piloto').finally(() => sorteio.mockRestore())
  expect(personagem).toMatchObject({ gender: genero, identityBlock })
})

test('an episode has the character that was stored last, or none', async () => {
  const pasta = path.join(process.env.TMPDIR as string, 'episodio')
  expect((await lerEpisodioBRV(pasta)).personagem).toBeNull()
  geminiJSON.mockResolvedValue({})
  const personagem = await sortearCharacterBRV('female', 'piloto')
  await salvarCharacterBRV(pasta, personagem)
  expect((await lerEpisodioBRV(pasta)).personagem).toEqual(personagem)
})
