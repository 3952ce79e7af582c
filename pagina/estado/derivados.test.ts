import { expect, test } from 'vitest'
import { estimativas, faseDocumentario } from './derivados'
import { usePreferencias } from './preferencias'
import { useProjeto } from './projeto'

const projeto = useProjeto.getInitialState()
const narrado = { duracaoAudioSeg: 300 }

test.each([
  ['nothing yet', {}, 'roteiro', [], 'input'],
  ['a narration', narrado, 'cenas', [], 'audio-pronto'],
  ['a script edited since', narrado, 'narracao', [], 'audio-pronto'],
  ['scenes to review', narrado, 'revisao', [], 'revisao-aprovacao'],
  ['approved scenes', narrado, 'imagens', [], 'audio-pronto'],
  ['a script opened again', { ...narrado, roteiroReaberto: true }, 'revisao', [], 'input'],
  ['running scenes', narrado, 'cenas', ['imagens', 'cenas'], 'gerando-cenas'],
] as const)('with %s the phase is right', (_, mudanca, proximo, tipos, fase) => {
  const tarefas = tipos.map((tipo) => ({ dono: '', tipo, mensagem: '', percentual: null }))
  expect(faseDocumentario({ ...projeto, ...mudanca }, tarefas, proximo)).toBe(fase)
})

test.each([
  [{ duracaoRaw: '7' }, {}, null, [420, 28, 84]],
  [{ duracaoRaw: '7', tipoConteudo: 'quorvel' }, {}, null, [420, 28, 112]],
  [{ duracaoRaw: '30', unidade: 'seg' }, {}, null, [30, 4, 12]],
  [{ aba: 'roteiro' }, narrado, 100, [300, 20, 64]],
  [{ aba: 'roteiro' }, {}, 150, [150, 10, 30]],
] as const)('%o gives length, scenes and images', (prefs, mudanca, texto, [segundos, cenas, imagens]) => {
  const preferencias = { ...usePreferencias.getInitialState(), ...prefs }
  expect(estimativas({ ...projeto, ...mudanca }, preferencias, texto)).toEqual({
    duracaoReferenciaSeg: segundos,
    estimativaCenas: cenas,
    estimativaImagens: imagens,
  })
})
