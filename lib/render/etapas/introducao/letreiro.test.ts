import { expect, test } from 'vitest'
import { dispor, roteiroDaAbertura, temposDaAbertura } from './letreiro'

const abertura = {
  ...{ ativada: true, titulo: 'fim {d’água}', subtitulo: '', duracaoSeg: 4, holdTituloMs: 250 },
  ...({ anoModo: 'manual', anoManual: '1957' } as const),
}

test('a long title takes more lines, and smaller letters where they would not fit', () => {
  const { linhas, tamanho } = dispor('O DIA EM QUE O MAR SE ABRIU E FICOU ASSIM')
  expect(linhas).toEqual(['O DIA EM QUE O MAR SE ABRIU E', 'FICOU ASSIM'])
  expect(tamanho).toBe(54)
  expect(dispor('PNEUMOULTRAMICROSCOPICOSSILICOVULCANOCONIÓTICO').tamanho).toBeLessThan(40)
})

test('the title is typed letter by letter and stands with its year until the cut', () => {
  const tempos = temposDaAbertura(abertura)
  expect(tempos.corte).toBeCloseTo(2.45)
  const falas = roteiroDaAbertura(abertura, tempos).match(/Dialogue.*/g) ?? []
  expect(falas).toHaveLength(13)
  expect(falas[4]).toBe('Dialogue: 0,0:00:00.73,0:00:00.92,Default,,0,0,0,,{\\fs54}FIM \\{▐')
  expect(falas.at(-1)).toBe(
    'Dialogue: 0,0:00:02.20,0:00:02.45,Default,,0,0,0,,{\\fs54}FIM \\{D’ÁGUA\\}▐\\N{\\fs25}1957',
  )
})
