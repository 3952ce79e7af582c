import { readFile } from 'node:fs/promises'
import path from 'node:path'
import { expect } from 'vitest'
import { test } from './estrada'

test.override('primeiraVisita', true)
// The services are there, but the user has no key yet.
test.override('ambiente', ({ simulador }) =>
  Object.fromEntries(Object.entries(simulador.env).filter(([nome]) => nome.startsWith('LUMORA_URL_'))),
)

test('a new user is led to the home screen by the Enter key, and gives the program a key on the way', async ({
  pagina,
  pasta,
  simulador,
}) => {
  const tecla = (nome: string) => pagina.keyboard.press(nome)
  const focado = () => pagina.evaluate(() => document.activeElement?.textContent)
  await pagina.goto('/')
  await pagina.getByText('Componentes de vídeo prontos.').waitFor()
  await tecla('Enter')
  await pagina.getByText('Falta configurar 1 serviço necessário.').waitFor()
  await tecla('Enter')

  const cartao = pagina.getByRole('listitem').filter({ hasText: 'Cria as imagens do vídeo.' })
  await cartao.getByLabel('Chave da Together AI').fill('  chave-muito-secreta-9f2c ')
  await tecla('Enter')
  await cartao.getByText('Salvo.').waitFor()
  simulador.falhar({ tipo: 'status', servico: 'TOGETHER', status: 401 })
  await cartao.getByRole('button', { name: 'Testar conexão' }).click()
  await cartao.getByText('Chave Together rejeitada (não autorizada).').waitFor()
  await cartao.getByRole('button', { name: 'Testar conexão' }).click()
  await cartao.getByText('Chave Together válida — conexão OK.').waitFor()
  await tecla('Escape')

  await pagina.getByText('Você já possui todos os serviços necessários').waitFor()
  await pagina.getByRole('button', { name: 'Continuar' }).press('Enter')
  expect(await focado()).toBe('Rodar teste local')
  await tecla('Enter')
  await pagina.getByText('estão funcionando nesta máquina.').waitFor()
  await expect.poll(focado).toBe('Concluir')
  await tecla('Enter')
  await pagina.getByText('O que você quer criar hoje?').waitFor()

  // The next visit begins at the home screen; nothing has changed on this computer since.
  const conferida = pagina.waitForResponse('**/api/onboarding/estado')
  await pagina.reload()
  expect((await (await conferida).json()).motivoNovaVerificacao).toBeNull()
  await pagina.getByText('Criar documentário').click()

  // Without the internet, the server on this computer still answers.
  await pagina.evaluate(() => dispatchEvent(new Event('offline')))
  await pagina.getByTitle('Configurações').click()
  const linha = pagina.getByRole('listitem').filter({ hasText: '🖼️ Together AI' })
  await linha.getByText('configurado · ************9f2c (config)').waitFor()
  expect(await pagina.content()).not.toContain('secreta')
  await linha.getByRole('button', { name: 'Remover' }).click()
  await linha.getByText('Chave removida.').waitFor()
  await linha.getByText('não configurado').waitFor()
  expect(await readFile(path.join(pasta, 'data/config-chaves.json'), 'utf8')).not.toContain('secreta')

  // The only service that can write is the one that will.
  await pagina.getByLabel('Nova chave de Gemini').fill('outra-chave')
  await tecla('Enter')
  await pagina.getByText('Chave salva.').waitFor()
  await tecla('Escape')
  await pagina.getByText('Gerar roteiro automaticamente').click()
  const servicos = pagina.getByText('Configurações avançadas do roteiro')
  const gemini = pagina.getByRole('button', { name: '✨ Gemini', pressed: true })
  await servicos.click()
  await gemini.waitFor()

  // Once it refuses, the choice of another one opens by itself.
  await servicos.click()
  await gemini.waitFor({ state: 'hidden' })
  simulador.falhar({ tipo: 'status', servico: 'GEMINI', status: 401, vezes: 'sempre' })
  await pagina.getByLabel('Tema do documentário').fill('A fossa das Marianas')
  await tecla('Enter')
  await gemini.waitFor()

  // What made videos no longer does: the assistant comes back by itself.
  await pagina.request.post('/api/onboarding/estado', { data: { localTestPassed: false } })
  await pagina.reload()
  await pagina.getByText('Vamos preparar o seu ambiente').waitFor()
})
