import { expect, test } from 'vitest'
import type { Episodio } from '../episodio'
import { promptFinal } from './prompt-final'

const DESCRICAO = 'Ana (a guide): curly red hair, yellow raincoat, freckles, rubber boots'
const montar = (episodio: Partial<Episodio>, prompt: string, descricao = '') =>
  promptFinal({ personagem: { nome: '', descricaoVisual: '' }, ...episodio } as Episodio, { prompt, descricao })

test.each<Partial<Episodio>>([{ estiloPrompt: 'quorvel' }, { estiloPrompt: 'padrao', audioFirstPipeline: true }])(
  'a documentary prompt goes out as it stands: %j',
  (episodio) => {
    expect(montar({ ...episodio, estilo: 'x' }, '  lava tube interior ')).toBe('lava tube interior')
  },
)

test.each([
  ['the description stands in for an empty prompt', {}, ' ', 'a lake', /^a lake, ultra HD 4K, premium cinematic/],
  [
    'a drawn episode shows no 3D',
    { estilo: '2D animated' },
    'A 3D  render of CGI ruins',
    '',
    /^A 2D illustration of 2D illustration ruins, 2D animated, /,
  ],
  ['other episodes may', { estilo: 'oil' }, 'A 3D render', '', /^A 3D render, oil, ultra/],
  [
    'the looks of a character who appears',
    { personagem: { nome: '', descricaoVisual: DESCRICAO } },
    'The Character runs',
    '',
    /^The Character runs, character if present: same curly red hair, rubber boots, ultra/,
  ],
  ['not of one who does not', { personagem: { nome: '', descricaoVisual: DESCRICAO } }, 'A hill', '', /^A hill, ultra/],
  [
    'stick figures are described whole',
    { estiloPrompt: 'sticks', personagem: { nome: '', descricaoVisual: 'a stick man' } },
    'A hill',
    '',
    /^A hill, a stick man, ultra/,
  ],
  [
    'finance pictures hold no text',
    { estiloPrompt: 'financas' },
    'Gold',
    '',
    /^Gold, absolutely no text .* no logo, no humans, .* no woman$/,
  ],
] as [string, Partial<Episodio>, string, string, RegExp][])('%s', (_, episodio, prompt, descricao, esperado) => {
  expect(montar(episodio, prompt, descricao)).toMatch(esperado)
})
