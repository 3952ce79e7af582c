import { expect, test } from 'vitest'
import type { ResumoEdicao, SecoesEdicao } from '@/comum/edicao'
import { avisoSemMusicas, avisoSemSfx, fraseMarcaDoPerfil, tituloDoFilme } from './frases-dos-ajustes'

const marca = (ativado: boolean) => ({ ativado, posicao: 'inferior-direita' }) as SecoesEdicao['marcaDagua']

test('a profile that leaves the watermark off names no corner', () => {
  expect(fraseMarcaDoPerfil('inferior-direita', marca(false))).toBe('Desativada')
  expect(fraseMarcaDoPerfil('inferior-direita', marca(true))).toBe('Inf. dir.')
})

test('the film is called as its opening shows it', () => {
  const edicao = { secoes: { abertura: { titulo: 'A fossa' } } } as ResumoEdicao
  expect(tituloDoFilme(edicao, 'O abismo')).toBe('A fossa')
  expect(tituloDoFilme(undefined, 'O abismo')).toBe('O abismo')
})

test('only an empty library is missed', () => {
  expect([avisoSemMusicas({ total: 0, pasta: '/sons' }), avisoSemMusicas({ total: 1, pasta: '/sons' })]).toEqual([
    'Nenhuma música encontrada em /sons (e subpastas).',
    null,
  ])
  expect(avisoSemSfx({ total: 2 })).toBeNull()
})
