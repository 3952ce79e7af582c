import { expect, test } from 'vitest'
import type { Episodio } from '@/comum/episodio'
import { origemDaNarracao } from '@/comum/situacao'
import { editarRoteiro, mudarProjeto, useProjeto } from './projeto'
import { trocarDeProjeto } from './projeto-aberto'

test.each([
  ['a narrated script is reopened, until it reads as before', {}, [true, false]],
  ['what already has scenes keeps them', { episodio: {} as Episodio }, [false, false]],
  ['a narration found again stays while its script is pasted', { narracaoRecuperada: true }, [false, false]],
  ['without a narration there is nothing to reopen', { duracaoAudioSeg: null }, [false, false]],
])('%s', (_, mudanca, reaberto) => {
  trocarDeProjeto()
  mudarProjeto({ roteiro: 'A luz.', narracaoFeitaDe: origemDaNarracao('A luz.'), duracaoAudioSeg: 3, ...mudanca })
  const aoEditar = (roteiro: string) => {
    editarRoteiro(roteiro)
    return useProjeto.getState().roteiroReaberto
  }
  expect([aoEditar('A luz'), aoEditar('A luz.')]).toEqual(reaberto)
})
