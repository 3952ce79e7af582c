import { expect, test } from 'vitest'
import { anotarExclusao } from '@/lib/base/pastas-do-pedido'
import { tarefaDoProjeto, tarefasDe } from './tarefas'

const narracao = { tipo: 'narracao' } as const

/** Work that goes on until it is made to fail. */
function trabalhoSemFim() {
  let recusar = (_: Error) => {}
  const fim = new Promise<void>((_, aoFalhar) => {
    recusar = aoFalhar
  })
  return { trabalhar: () => fim, falhar: (erro: Error) => recusar(erro) }
}

test('one work of a kind runs for each project; the same joins, another is refused, and its failure stays known', async () => {
  const { trabalhar, falhar } = trabalhoSemFim()
  const primeira = tarefaDoProjeto('rio', narracao, 'texto', trabalhar)
  expect(tarefaDoProjeto('rio', narracao, 'texto', trabalhar)).toBe(primeira)
  expect(() => tarefaDoProjeto('rio', narracao, 'outro', trabalhar)).toThrow('Já existe uma narração')
  expect([tarefasDe('rio'), tarefasDe('rio-2')]).toEqual([[narracao], []])
  await tarefaDoProjeto('rio-2', narracao, 'texto', async ({ responder }) => responder(null))

  falhar(new Error('Sem chave'))
  await expect(primeira).rejects.toThrow('Sem chave')
  await expect.poll(() => tarefasDe('rio')).toEqual([{ ...narracao, falha: 'Sem chave' }])
  await tarefaDoProjeto('rio', narracao, 'texto', async ({ responder }) => responder(null))
  await expect.poll(() => tarefasDe('rio')).toEqual([])
})

test('work without an identity is joined by nobody', async () => {
  const filme = { tipo: 'video-final' } as const
  const primeira = tarefaDoProjeto('mar', filme, undefined, async ({ responder }) => responder(1))
  expect(() => tarefaDoProjeto('mar', filme, undefined, async () => {})).toThrow('Já existe uma montagem')
  expect(await primeira).toBe(1)
})

test('an episode has its own work, told apart by its folder', async () => {
  const imagens = { tipo: 'imagens' } as const
  const episodio = { pasta: '/videos/bravelo/rio/audio-first' }
  const primeira = tarefaDoProjeto(episodio, imagens, 'todas', async ({ responder }) => responder('feitas'))
  expect([tarefasDe(episodio), tarefasDe('rio')]).toEqual([[imagens], []])
  expect(() => tarefaDoProjeto(episodio, imagens, 'uma', async () => {})).toThrow('As imagens deste vídeo já estão')
  expect(await primeira).toBe('feitas')
})

test('what becomes of a deleted episode is no matter of a new one of its name', async () => {
  const episodio = { pasta: '/videos/bravelo/mar/audio-first' }
  const { trabalhar, falhar } = trabalhoSemFim()
  const antiga = tarefaDoProjeto(episodio, narracao, 'texto', trabalhar)
  anotarExclusao('/videos/bravelo/mar')
  expect(tarefasDe(episodio)).toEqual([])
  expect(await tarefaDoProjeto(episodio, narracao, 'texto', async ({ responder }) => responder('nova'))).toBe('nova')
  falhar(new Error('A pasta foi excluída'))
  await expect(antiga).rejects.toThrow()
  await expect.poll(() => tarefasDe(episodio)).toEqual([])
})
