import { expect, test } from 'vitest'
import { episodioLegivel } from './episodio-legivel'
import { tomadasDoEpisodio } from './imagens/chave'

test('odd records among the scenes leave every other picture in its place', () => {
  const tomada = { prompt: 'A lighthouse', descricao: '' }
  const boa = { numero: 4, narracao: 'Um farol.', tomadas: [null, tomada], inicioSeg: 0, fimSeg: 3 }
  const cenas = [null, { numero: 2 }, { numero: 3, narracao: 7, tomadas: [{ prompt: {} }] }, boa]
  const episodio = episodioLegivel({ titulo: 'Costa', cenas })
  expect(episodio?.cenas.map(({ numero, narracao }) => [numero, narracao])).toEqual([
    [1, ''],
    [2, ''],
    [3, ''],
    [4, 'Um farol.'],
  ])
  expect(tomadasDoEpisodio(episodio ?? { cenas: [] }).map(({ chave, tomada }) => [chave, tomada.prompt])).toEqual([
    ['3-0', ''],
    ['4-0', ''],
    ['4-1', 'A lighthouse'],
  ])
  expect([episodioLegivel(null), episodioLegivel('cenas'), episodioLegivel({})?.cenas]).toEqual([null, null, []])
})

test('what an episode lacks is empty, what is of another kind counts as missing, and all else stays', () => {
  const inteiro = {
    titulo: '',
    estilo: '',
    personagem: { nome: '', descricaoVisual: '' },
    cenas: [],
    origem: 'ia',
    srt: '',
    duracaoSeg: 0,
    segPorImagem: 0,
    estiloPrompt: 'padrao',
  }
  expect(episodioLegivel({})).toEqual(inteiro)
  const torto = { srt: 7, personagem: null, estiloPrompt: 'azul', hashtags: 'x', duracaoRealSeg: null }
  expect(episodioLegivel({ ...torto, feitoDe: null, deOutroPrograma: 1 })).toEqual({
    ...inteiro,
    feitoDe: null,
    deOutroPrograma: 1,
  })
  const tomada = { prompt: '', descricao: 'Um farol.', chartData: { pontos: null }, durationSec: 3 }
  const cena = { numero: 1, narracao: '', tomadas: [tomada], inicioSeg: 0, fimSeg: 3, legenda: {} }
  const { chartData: _, ...semGrafico } = tomada
  const { legenda: __, ...semLegenda } = cena
  expect(episodioLegivel({ cenas: [cena] })?.cenas).toEqual([{ ...semLegenda, tomadas: [semGrafico] }])
})
