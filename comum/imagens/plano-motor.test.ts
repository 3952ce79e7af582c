import { expect, test } from 'vitest'
import {
  contarDistribuicaoEfetiva,
  distribuirMotoresImagem,
  type ItemPlanoMotor,
  mesclarPlanoComExistente,
  planejarProvedoresImagem,
  reatribuirProvedores,
} from './plano-motor'

const letras = (motores: string[]) => motores.map((motor) => (motor === 'agnes' ? 'A' : 'T')).join('')
const chaves = (n: number) =>
  Array.from({ length: n }, (_, i) => ({ chave: `${i + 1}-0`, numero: i + 1, indiceTomada: 0 }))

test.each([
  [10, 50, 'ATATATATAT'],
  [10, 25, 'TATTTATTTA'],
  [10, 75, 'AATAAATAAA'],
  [3, 50, 'ATA'],
  [5, 30, 'TATTA'],
  [7, 75, 'AATAAAT'],
  [10, 4.5, 'TTTTTTTTTA'],
  [1, 49, 'T'],
  [1, 50, 'A'],
  [3, 150, 'AAA'],
  [3, -20, 'TTT'],
  [3, Number.NaN, 'TTT'],
  [0, 50, ''],
])('%i images at %d %%: %s', (total, percentual, esperado) => {
  expect(letras(distribuirMotoresImagem(total, percentual))).toBe(esperado)
})

test('an exact half that doubles fall short of stays short', () => {
  const agnes = (total: number, percentual: number) =>
    distribuirMotoresImagem(total, percentual).filter((motor) => motor === 'agnes').length
  expect([agnes(25, 58), agnes(50, 29)]).toEqual([14, 14])
})

test('planning again keeps what became of each image and the choice of the user', () => {
  const antigo: ItemPlanoMotor[] = planejarProvedoresImagem(chaves(3), { modo: 'agnes' })
  Object.assign(antigo[0] as object, { status: 'concluida', providerExecutado: 'agnes', overrideManual: 'openrouter' })
  const novo = mesclarPlanoComExistente(planejarProvedoresImagem(chaves(2), { modo: 'together' }), antigo)
  expect(novo).toEqual([
    { ...antigo[0], providerPlanejado: 'together' },
    { ...antigo[1], providerPlanejado: 'together' },
  ])
  expect(contarDistribuicaoEfetiva(novo)).toEqual({ total: 2, agnes: 0, together: 1, openrouter: 1 })
})

test('a reassignment spreads over its scope alone', () => {
  const itens = planejarProvedoresImagem(chaves(6), { modo: 'openrouter' })
  Object.assign(itens[1] as object, { status: 'concluida' })
  Object.assign(itens[2] as object, { status: 'falhou', overrideManual: 'agnes' })
  const motores = (escopo: Parameters<typeof reatribuirProvedores>[1]) =>
    reatribuirProvedores(itens, escopo, { modo: 'hibrido' }).map(({ providerPlanejado: motor }) => motor[0])
  expect(motores('pendentes').join('')).toBe('aootat')
  expect(motores('pendentes_e_erro').join('')).toBe('aotata')
  expect(motores('todas').join('')).toBe('atatat')
  expect(reatribuirProvedores(itens, 'pendentes_e_erro', { modo: 'agnes' })[2]).toMatchObject({
    status: 'falhou',
    overrideManual: 'agnes',
  })
  expect(reatribuirProvedores(itens, 'todas', { modo: 'agnes' })[1]).toMatchObject({
    status: 'pendente',
    overrideManual: null,
  })
})
