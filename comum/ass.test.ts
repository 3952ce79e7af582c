import { expect, test } from 'vitest'
import { escaparAss, tempoAss, tempoAssCortado } from './ass'

test('times carry into minutes and hours; subtitles cut what cards round', () => {
  expect([tempoAssCortado(1999), tempoAssCortado(-5), tempoAssCortado(3_661_230)]).toEqual([
    '0:00:01.99',
    '0:00:00.00',
    '1:01:01.23',
  ])
  expect([tempoAss(59.996), tempoAss(0.87)]).toEqual(['0:01:00.00', '0:00:00.87'])
})

test('braces of a text are no commands', () => {
  expect(escaparAss('um {i} dois')).toBe('um \\{i\\} dois')
})
