import { expect, test } from 'vitest'
import { planejarGancho } from './planned-hooks'

const boom = { caminho: '/sfx/boom.wav', nome: 'boom.wav', duracaoSeg: 1.5 }
const papel = { ordem: 1, objetivoNarrativo: '', visualSugerido: '', intensidade: 1 }

test.each([
  // word before ends, point, next word begins → black from, to, so much of the boom
  [9750, 10_000, 10_900, 10_000, 10_400, 0.82],
  [9750, 10_000, 10_420, 10_000, 10_340, 0.34],
  [9750, 10_000, 10_250, 10_000, 10_000, null],
  // The cut lies on the next word: the black leads up to it.
  [9000, 10_000, 10_000, 9600, 10_000, 0.32],
  [9500, 10_000, 10_000, 10_000, 10_000, null],
])('a hook between words at %i and %i | %i', (antes, atMs, depois, inicioEstimadoMs, fimEstimadoMs, recorte) => {
  const ponto = { atMs, palavraAntesFimMs: antes, palavraDepoisInicioMs: depois }
  expect(planejarGancho(ponto, papel, '', boom)).toMatchObject({
    inicioEstimadoMs,
    fimEstimadoMs,
    sfxDuracaoRecortadaSeg: recorte,
  })
})

test('a hook without room, boom or next word keeps its picture and says why', () => {
  const ponto = { atMs: 10_000, palavraAntesFimMs: 9750, palavraDepoisInicioMs: 10_250 }
  const motivo = (mudanca: Partial<typeof ponto> | { palavraDepoisInicioMs: null }, oficial: typeof boom | null) =>
    planejarGancho({ ...ponto, ...mudanca }, papel, '', oficial).descartadoMotivo
  expect(motivo({}, boom)).toMatch(/\(250ms\) insuficiente pra um corte seguro \(mínimo 200ms \+ 80ms de folga\)/)
  expect(motivo({}, null)).toMatch(/não encontrado na biblioteca/)
  expect(motivo({ palavraDepoisInicioMs: null }, boom)).toMatch(/Não há próxima palavra/)
})
