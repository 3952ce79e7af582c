import { expect, test } from 'vitest'
import { trocarDeProjeto } from './projeto-aberto'
import { abrirSobreposicao, perguntar, usePergunta, useTela } from './tela'

test('what is still being asked about one project is not answered for the next', async () => {
  const resposta = perguntar({ titulo: 'Recriar?', mensagem: '', confirmar: 'Sim' })
  abrirSobreposicao('video-final')
  trocarDeProjeto()
  expect(await resposta).toBe(false)
  expect(usePergunta.getState()).toBeNull()
  expect(useTela.getState().sobreposicao).toBeNull()

  abrirSobreposicao('configuracoes')
  trocarDeProjeto()
  expect(useTela.getState().sobreposicao).toBe('configuracoes')
})
