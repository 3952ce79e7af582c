import { expect, test, vi } from 'vitest'
import type { Episodio } from '@/comum/episodio'
import { aFazer, copiarMarcas, refazerMudadas } from './refazer-imagens'

const episodio = (...prompts: string[]) =>
  ({ cenas: prompts.map((prompt, i) => ({ numero: i + 1, tomadas: [{ prompt }] })) }) as Episodio

test('after an edited script, pictures of other prompts are to be made anew, each until it has its successor', () => {
  const guardado: Record<string, string> = {}
  vi.stubGlobal('localStorage', {
    getItem: (chave: string) => guardado[chave] ?? null,
    setItem: (chave: string, valor: string) => {
      guardado[chave] = valor
    },
  })
  refazerMudadas('porto', episodio('a', 'b', 'c'), episodio('a', 'x', 'c', 'd'))
  const imagem = (versao: number) => ({ endereco: '', versao })
  const antigas = { '1-0': imagem(1), '2-0': imagem(1), '3-0': imagem(1), '4-0': imagem(1) }
  const chaves = Object.keys(antigas)
  expect(chaves.filter(aFazer('porto', antigas))).toEqual(['2-0', '4-0'])
  expect(chaves.filter(aFazer('porto', { ...antigas, '2-0': imagem(Date.now() + 1) }))).toEqual(['4-0'])
  expect(chaves.filter(aFazer('deserto', antigas))).toEqual([])
  copiarMarcas('porto', 'porto-copia')
  expect(chaves.filter(aFazer('porto-copia', antigas))).toEqual(['2-0', '4-0'])
})
