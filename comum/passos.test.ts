import { expect, test } from 'vitest'
import type { Episodio } from './episodio'
import { type FatosDoProjeto, passosFeitos } from './passos'
import { origemDaNarracao, PASSOS, proximoPasso } from './situacao'

const episodio = (mudanca: Partial<Episodio>) =>
  ({ cenas: [{}], audioFirstPipeline: true, aprovadoParaImagens: true, duracaoRealSeg: 60, ...mudanca }) as Episodio

const PRONTO: FatosDoProjeto = {
  roteiro: 'O mar.\n',
  narracao: { feitoDe: origemDaNarracao('O mar.'), cenasDe: 'n1', totalDurationSec: 60 },
  episodio: episodio({ feitoDe: 'n1' }),
  imagens: ['atual', 'atual'],
  animado: true,
  filme: 'atual',
}
const antiga = { cenasDe: 'n1', totalDurationSec: 60 }

test.each<[string, Partial<FatosDoProjeto>, string | null, string[]?]>([
  ['a finished film', {}, null, []],
  ['nothing', { roteiro: ' ', narracao: null, episodio: null, imagens: [], animado: false, filme: 'falta' }, 'roteiro'],
  ['an edited script', { roteiro: 'O rio.' }, 'narracao', ['narracao']],
  ['a lost narration', { narracao: null }, 'narracao'],
  ['a narration of an earlier version', { narracao: antiga }, null, []],
  ['scenes of another narration', { episodio: episodio({ feitoDe: 'n0' }) }, 'cenas', ['cenas']],
  ['old scenes of another length', { episodio: episodio({ duracaoRealSeg: 50 }) }, 'cenas', ['cenas']],
  ['old scenes of this length', { episodio: episodio({}) }, null, []],
  ['scenes cut without a storyboard', { narracao: { ...antiga, cenasDe: null } }, null, []],
  ['scenes to review', { episodio: episodio({ feitoDe: 'n1', aprovadoParaImagens: false }) }, 'revisao', ['revisao']],
  ['an old picture', { imagens: ['atual', 'antiga'] }, 'imagens', ['imagens']],
  ['a scene that stands still', { animado: false }, 'clipes', ['clipes']],
  ['an old film', { filme: 'antiga' }, 'filme', ['filme']],
])('with %s the next step is %s', (_, mudanca, proximo, faltam) => {
  const feitos = passosFeitos({ ...PRONTO, ...mudanca })
  expect(proximoPasso(feitos)).toBe(proximo)
  if (faltam) expect(PASSOS.filter((passo) => !feitos[passo])).toEqual(faltam)
})
