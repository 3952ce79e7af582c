import type { Page } from 'playwright-core'
import { expect } from 'vitest'
import { criarProjetoComCenas, irParaAvancado, pedir, segurarRota, serPedido, test, trocarPara } from './estrada'

/** Goes on with the Tab key until what has this name has the focus. */
async function irAte(pagina: Page, nome: RegExp): Promise<void> {
  for (let passo = 0; passo < 150; passo++) {
    await pagina.keyboard.press('Tab')
    const focado = await pagina.evaluate(() => {
      const elemento = document.activeElement
      if (!elemento || elemento === document.body) return ''
      return `${elemento.getAttribute('aria-label') ?? elemento.closest('label')?.textContent} ${elemento.textContent}`
    })
    if (nome.test(focado)) return
  }
  throw new Error(`Tab never reaches ${nome}.`)
}

const ROTEIRO = 'No fundo do oceano, a luz desaparece. Ali vivem criaturas que poucos já viram. Até a próxima.'

test('a theme becomes a script, a narration and scenes with the keyboard alone, and the wizard goes on with them', async ({
  pagina,
}) => {
  const apertar = async (nome: RegExp) => {
    await irAte(pagina, nome)
    await pagina.keyboard.press('Enter')
  }
  await pagina.goto('/')
  await pagina.getByText('Criar documentário').waitFor()
  await apertar(/Criar documentário/)
  await apertar(/Modo avançado/)
  await irAte(pagina, /Duração em minutos/)
  await pagina.keyboard.press('Home')
  await irAte(pagina, /Tema do vídeo/)
  await pagina.keyboard.type('A fossa das Marianas')
  await pagina.keyboard.press('Enter')
  await pagina.getByText('Checagem local do roteiro').waitFor()
  await irAte(pagina, /Cole o roteiro/)
  await pagina.keyboard.press('Control+A')
  await pagina.keyboard.insertText(ROTEIRO)

  await apertar(/PREPARAR DUBLAGEM/)
  await pagina.getByText('Decisão necessária').waitFor()
  await apertar(/Aceitar duração real/)
  await pagina.getByText('Modo de geração').waitFor()
  await apertar(/GERAR CENAS/)
  await pagina.getByText('micro-shots prontos').waitFor()

  const comFoco = () => pagina.evaluate(() => document.activeElement?.ariaLabel ?? document.activeElement?.textContent)
  await apertar(/Mais ações/)
  await pagina.keyboard.press('Tab')
  await pagina.keyboard.press('Escape')
  expect(await comFoco()).toBe('Mais ações')

  await apertar(/Modo simples/)
  await apertar(/🎙️ Narração/)
  await pagina.getByText('✅ Narração pronta').waitFor()
  await pagina.getByTitle('Renomear projeto').press('Enter')
  await pagina.getByLabel('Nome do projeto').fill('Fossas')
  await pagina.keyboard.press('Enter')
  await expect.poll(comFoco).toBe('Fossas')
  await pagina.getByRole('button', { name: 'Continuar para imagens' }).click()
  await pagina.getByText('Gerar ~').waitFor()
})

test.for([
  ['Microsoft Azure Speech', 'AZURE_SPEECH'],
  ['DoreRavizov', 'DORERAVIZOV'],
] as const)(
  'a page reloaded while %s narrates gets that narration, paid once',
  async ([provedor, servico], { pagina, simulador }) => {
    await pagina.goto('/')
    await pagina.getByText('Criar documentário').click()
    await pagina.getByText('Modo avançado').click()
    await pagina.getByRole('tab', { name: 'Roteiro Pronto' }).click()
    await pagina.getByPlaceholder('Cole aqui o roteiro completo').fill(ROTEIRO)
    await pagina.getByRole('button', { name: new RegExp(`^(✓ )?${provedor}`) }).click()
    await pagina.getByRole('button', { name: `✓ ${provedor}` }).waitFor()

    simulador.limpar()
    simulador.falhar({ tipo: 'segurar', servico, contendo: 'oceano' })
    await pagina.getByRole('button', { name: 'PREPARAR DUBLAGEM' }).click()
    await serPedido(simulador, 'oceano')
    await pagina.reload()
    await pagina.getByText('Retomando geração de narração').first().waitFor()
    simulador.soltar()
    await pagina.getByText('✅ Narração pronta').waitFor()
    expect(simulador.pedidos().filter((pedido) => pedido.pago && pedido.servico === servico)).toHaveLength(1)
  },
)

test('a project left while it is narrated, and while its scenes are made, has them when it is opened again', async ({
  pagina,
  servidor,
  simulador,
}) => {
  await pedir(`${servidor}/api/projetos`, { nome: 'Abismo', roteiro: ROTEIRO, projetoAberto: null })
  await pedir(`${servidor}/api/projetos`, { nome: 'Deserto', roteiro: 'Areia.', projetoAberto: null })
  const botao = (name: string | RegExp) => pagina.getByRole('button', { name })
  await irParaAvancado(pagina)
  await trocarPara(pagina, 'Abismo')

  simulador.limpar()
  simulador.falhar({ tipo: 'segurar', servico: 'DORERAVIZOV', contendo: 'oceano' })
  await botao('PREPARAR DUBLAGEM').click()
  await serPedido(simulador, 'oceano')
  await trocarPara(pagina, 'Deserto')
  await trocarPara(pagina, 'Abismo')
  simulador.soltar()
  await pagina.getByText('✅ Narração pronta').waitFor()

  simulador.limpar()
  simulador.falhar({ tipo: 'segurar', contendo: 'oceano' })
  await botao('GERAR CENAS').click()
  await serPedido(simulador, 'oceano')
  await trocarPara(pagina, 'Deserto')
  simulador.soltar()
  await expect.poll(async () => (await pedir(`${servidor}/api/projetos/abismo`)).tarefas).toEqual([])
  await trocarPara(pagina, 'Abismo')
  await botao('✅ Aprovar e gerar imagens').waitFor()
})

test('what follows the narration stays in place when the voices to choose from arrive', async ({
  servidor,
  pagina,
}) => {
  await criarProjetoComCenas(servidor, 'A serra', ROTEIRO, true)
  const [ajustes, vozes] = ['projeto/a-serra', 'vozes'].map((de) => segurarRota(pagina, `**/api/narracao/${de}?*`))
  await irParaAvancado(pagina)
  await trocarPara(pagina, 'A serra')
  const adiante = pagina.getByText('⋯ Recriar cenas e narração')
  const lugar = () => adiante.evaluate((elemento) => elemento.getBoundingClientRect().top + scrollY)
  await adiante.waitFor()
  const antes = await lugar()
  await (await ajustes)?.continue()
  await (await vozes)?.continue()
  await pagina.getByLabel('Buscar voz pelo nome').waitFor()
  await pagina.getByText('Configurações avançadas da voz').waitFor()
  expect(Math.abs((await lugar()) - antes)).toBeLessThan(8)
})
