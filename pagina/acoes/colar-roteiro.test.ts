import { expect, test } from 'vitest'
import { semMarcacao } from './colar-roteiro'

test.each([
  ['# O terremoto\n\n**Lisboa**, 1755.', 'O terremoto\n\nLisboa, 1755.'],
  ['Era *muito* cedo, ***muito*** mesmo, __disse__ ele.', 'Era muito cedo, muito mesmo, disse ele.'],
  ['* um\n* dois\n\n---\n\nFim', 'um\ndois\n\n\n\nFim'],
  ['- Quem é? - 3*4*5 = 60; a #1; f_x_y', '- Quem é? - 3*4*5 = 60; a #1; f_x_y'],
])('%j is pasted as %j', (colado, limpo) => {
  expect(semMarcacao(colado)).toBe(limpo)
})
