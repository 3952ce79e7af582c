import type { Page } from 'playwright-core'
import { expect, onTestFinished } from 'vitest'
import { iniciarServidor, irParaAvancado, pedir, serPedido, test, trocarPara } from './estrada'

const ROTEIRO = 'No fundo do oceano, a luz desaparece. Ali vivem criaturas que poucos já viram. Até a próxima.'

const criar = (servidor: string, nome: string, roteiro = ROTEIRO) =>
  pedir(`${servidor}/api/projetos`, { nome, roteiro, projetoAberto: null })

const botao = (pagina: Page, name: string | RegExp) => pagina.getByRole('button', { name })

test('while one project is narrated another shows nothing of it, and a reloaded page finds the narration', async ({
  pagina,
  servidor,
  simulador,
}) => {
  await criar(servidor, 'Abismo')
  await criar(servidor, 'Deserto', 'Areia.')
  simulador.falhar({ tipo: 'segurar', servico: 'DORERAVIZOV', contendo: '/generate' })
  await irParaAvancado(pagina)
  await trocarPara(pagina, 'Abismo')
  await botao(pagina, 'PREPARAR DUBLAGEM').click()
  await botao(pagina, '✕ Cancelar').waitFor()

  await trocarPara(pagina, 'Deserto')
  await botao(pagina, 'PREPARAR DUBLAGEM').waitFor()
  expect(await pagina.getByLabel('Trabalho em andamento').count()).toBe(0)

  await pagina.goto('/')
  await botao(pagina, /^Abismo Gerando a narração/).click()
  await pagina.getByText('Retomando geração de narração').first().waitFor()
  simulador.soltar()
  await pagina.getByText('✅ Narração pronta').waitFor()
  expect(simulador.pedidos().filter(({ pago }) => pago)).toHaveLength(1)
})

test('in the wizard the scenes follow their narration by themselves, also after a reload', async ({
  pagina,
  servidor,
  simulador,
}) => {
  await criar(servidor, 'Maré')
  simulador.falhar({ tipo: 'segurar', servico: 'DORERAVIZOV', contendo: '/generate' })
  await pagina.goto('/')
  await botao(pagina, /^Maré/).click()
  await botao(pagina, '🎙️ Gerar narração').click()
  await serPedido(simulador, '/generate')
  await pagina.reload()
  await pagina.getByText('Retomando geração de narração').first().waitFor()
  simulador.soltar()
  await pagina.getByText('revise antes de gerar imagens').waitFor()
  expect(await botao(pagina, 'Continuar para imagens →').isEnabled()).toBe(true)
})

test.for([
  ['before the service has answered', 'silencio', '/generate', 'pode ter sido cobrada', 2],
  ['while the narration is waited for', 'silencio', '/status/', 'já está paga', 1],
] as const)(
  'a server killed %s: the next click knows, from another port and without any browser storage',
  async ([, tipo, contendo, aviso, pedidos], { pagina, pasta, simulador }) => {
    const pagos = () => simulador.pedidos().filter(({ pago }) => pago).length
    const nome = `Recife ${pedidos}`
    const primeiro = await iniciarServidor(pasta, simulador.env)
    onTestFinished(() => void primeiro.processo.kill())
    await criar(primeiro.url, nome, `${nome}. ${ROTEIRO}`)
    simulador.falhar({ tipo, contendo })
    await pagina.addInitScript(() => localStorage.setItem('lumora-onboarding-concluido', 'true'))
    await pagina.goto(primeiro.url)
    await botao(pagina, new RegExp(`^${nome}`)).click()
    await botao(pagina, '🎙️ Gerar narração').click()
    await serPedido(simulador, contendo)
    expect(pagos()).toBe(1)
    primeiro.processo.kill('SIGKILL')

    const segundo = await iniciarServidor(pasta, simulador.env)
    onTestFinished(() => void segundo.processo.kill())
    await pagina.goto(segundo.url)
    await botao(pagina, new RegExp(`^${nome}`)).click()
    await pagina.getByRole('alert').filter({ hasText: aviso }).waitFor()
    const resposta = pagina.waitForResponse('**/api/roteiro-pipeline/dublar')
    await botao(pagina, '🎙️ Gerar narração').click()
    if (pedidos > 1) {
      await resposta
      await pagina.getByRole('alert').filter({ hasText: 'foi interrompido' }).last().waitFor()
      expect(pagos()).toBe(1)
      await botao(pagina, '🎙️ Gerar narração').click()
    }
    await pagina.getByText('✅ Narração pronta').waitFor()
    expect(pagos()).toBe(pedidos)
  },
)

test('a script is written into its project while the page is reloaded', async ({ pagina, servidor, simulador }) => {
  await pagina.goto('/')
  await botao(pagina, 'Criar documentário').click()
  await botao(pagina, 'Gerar roteiro automaticamente').click()
  await pagina.getByLabel('Tema do documentário').fill('A fossa das Marianas')
  simulador.falhar({ tipo: 'segurar', contendo: 'Marianas' })
  await pagina.getByRole('button', { name: '✨ Gerar roteiro', exact: true }).click()
  await serPedido(simulador, 'Marianas')
  await pagina.reload()
  await pagina.getByLabel('Trabalho em andamento').waitFor()
  simulador.soltar()
  await expect.poll(() => pagina.getByLabel('Roteiro').inputValue()).toMatch(/\w+/)
  const { projetos } = await pedir(`${servidor}/api/projetos`)
  expect(projetos[0]).toMatchObject({ slug: 'a-fossa-das-marianas', tarefas: [] })
  expect(projetos[0].nome).not.toBe('A fossa das Marianas')
})
