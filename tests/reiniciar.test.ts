import { expect } from 'vitest'
import { test } from './estrada'

test('a restart asks before it throws away a script that was never saved', async ({ pagina }) => {
  await pagina.addInitScript(() => {
    const nada = async () => ({})
    const janela = {
      ambiente: 'lumora-desktop',
      pastas: {
        obterPastaProjetos: async () => ({ pasta: '/antes', configuradaPeloUsuario: false }),
        escolherPastaProjetos: async () => ({ ok: true, pasta: '/depois', reinicioNecessario: true }),
      },
      app: {
        async reiniciar() {
          document.title = 'reiniciada'
        },
      },
      atualizacoes: { definirGeracaoAtiva: nada, versaoAtual: async () => '1', aoMudarStatus: () => nada },
    }
    Object.assign(globalThis, { lumora: janela })
  })
  await pagina.goto('/')
  await pagina.getByText('Criar documentário').click()
  await pagina.getByText('Colar roteiro pronto').click()
  await pagina.getByLabel('Roteiro', { exact: true }).fill('No fundo do oceano, a luz desaparece.')
  await pagina.getByTitle('Configurações').click()
  await pagina.getByRole('button', { name: 'Escolher pasta' }).click()
  const reiniciar = pagina.getByRole('button', { name: 'Reiniciar agora' })

  await reiniciar.click()
  await pagina.getByRole('button', { name: 'Continuar editando' }).click()
  await reiniciar.waitFor()
  expect(await pagina.title()).not.toBe('reiniciada')

  await reiniciar.click()
  await pagina.getByRole('button', { name: 'Salvar rascunho' }).click()
  await expect.poll(() => pagina.title()).toBe('reiniciada')
  const projetos = () => fetch('/api/projetos').then((resposta) => resposta.json())
  expect(await pagina.evaluate(projetos)).toMatchObject({ projetos: [{ nome: 'Novo Projeto 01' }] })
})
