import { expect, test } from 'vitest'
import type { Episodio } from '@/comum/episodio'
import { origemDaNarracao, PASSOS, proximoPasso } from '@/comum/situacao'
import { passosFeitos } from './passos'
import { useProjeto } from './projeto'

const cenas = [1, 2].map((numero) => ({ numero, tomadas: [{}] }))
const episodio = { cenas, audioFirstPipeline: true, aprovadoParaImagens: true } as Episodio
const PROJETO = {
  ...useProjeto.getInitialState(),
  roteiro: 'O mar.\n',
  duracaoAudioSeg: 60,
  narracaoFeitaDe: origemDaNarracao('O mar.'),
  episodio,
}
const imagem = (estado: 'atual' | 'antiga') => ({ endereco: '', versao: 1, estado })
const atuais = { '1-0': imagem('atual'), '2-0': imagem('atual') }
const ARQUIVOS = { manifesto: { imagens: atuais }, animacoes: { completo: true }, filme: { mudancas: [] as string[] } }

test.each<[string, Partial<typeof PROJETO>, Partial<typeof ARQUIVOS>, string[]]>([
  ['a finished film', {}, {}, []],
  ['a narration of an earlier version', { narracaoFeitaDe: undefined }, {}, []],
  ['an edited script', { roteiro: 'O rio.' }, { filme: { mudancas: ['…'] } }, ['narracao', 'filme']],
  ['scenes to review', { episodio: { ...episodio, aprovadoParaImagens: false } }, {}, ['revisao']],
  ['an old picture', {}, { manifesto: { imagens: { ...atuais, '2-0': imagem('antiga') } } }, ['imagens']],
  ['a lost picture', {}, { manifesto: { imagens: { '1-0': imagem('atual') } as typeof atuais } }, ['imagens']],
  ['a scene that stands still', {}, { animacoes: { completo: false } }, ['clipes']],
])('with %s the next step is the first that is not done', (_, projeto, arquivos, faltam) => {
  const feitos = passosFeitos({ ...PROJETO, ...projeto }, { ...ARQUIVOS, ...arquivos })
  expect(PASSOS.filter((passo) => !feitos[passo])).toEqual(faltam)
  expect(proximoPasso(feitos)).toBe(faltam[0] ?? null)
})

test('nobody narrates finance, and its scenes are as new as they are without a narration', () => {
  const financas = { ...PROJETO, duracaoAudioSeg: null, episodio: { cenas, feitoDe: null } as unknown as Episodio }
  expect(proximoPasso(passosFeitos(financas, { ...ARQUIVOS, filme: null }, 'financas'))).toBe('filme')
  expect(proximoPasso(passosFeitos(financas, ARQUIVOS, 'documentario'))).toBe('narracao')
  expect(passosFeitos({ ...financas, duracaoAudioSeg: 60 }, ARQUIVOS, 'documentario').cenas).toBe(false)
})

test('a new project begins with its script', () => {
  expect(proximoPasso(passosFeitos(useProjeto.getInitialState(), {}))).toBe('roteiro')
})
