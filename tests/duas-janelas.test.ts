import { expect } from 'vitest'
import { MODOS_GERACAO_CENAS } from '@/comum/storyboard'
import { abrirNavegador } from '@/scripts/navegador'
import type { Simulador } from '@/simulador/iniciar'
import { criarProjetoComCenas, irParaAvancado, pedir, serPedido, test, trocarPara } from './estrada'

const ROTEIRO =
  'No fundo do oceano, a luz desaparece. Ali vivem criaturas que poucos já viram. Um vulcão aquece a água escura. ' +
  'Peixes brancos nadam entre colunas de pedra. A baleia desce sem pressa até o abismo. Até a próxima.'

const pagos = (simulador: Simulador) => simulador.pedidos().filter(({ pago }) => pago)

test('of two windows the older one undoes nothing, and pays for no text that it alone still shows', async ({
  pagina,
  servidor,
  simulador,
  onTestFinished,
}) => {
  await pedir(`${servidor}/api/projetos`, { nome: 'Abismo', roteiro: 'O texto velho.', projetoAberto: null })
  const outra = await abrirNavegador(servidor)
  onTestFinished(() => outra.navegador.close())
  for (const janela of [pagina, outra.pagina]) {
    await irParaAvancado(janela)
    await trocarPara(janela, 'Abismo')
  }
  const guardado = async () => (await pedir(`${servidor}/api/projetos/abismo`)).projeto
  await pagina.getByPlaceholder('Cole aqui o roteiro completo').fill('O texto novo.')
  await expect.poll(async () => (await guardado()).roteiro).toBe('O texto novo.')

  const nome = outra.pagina.getByLabel('Nome do projeto')
  await nome.fill('Fossa')
  await nome.press('Enter')
  await expect.poll(guardado).toMatchObject({ nome: 'Fossa', roteiro: 'O texto novo.' })

  const dublar = outra.pagina.getByRole('button', { name: 'PREPARAR DUBLAGEM' })
  await dublar.click()
  await outra.pagina.getByText('O roteiro deste projeto mudou em outra janela.').waitFor()
  expect(pagos(simulador)).toEqual([])
  await dublar.click()
  await outra.pagina.getByText('✅ Narração pronta').waitFor()
  expect(pagos(simulador).map(({ conteudo }) => conteudo)).toEqual([expect.stringContaining('O texto novo.')])

  await nome.fill('Fossa das Marianas')
  await outra.pagina.close({ runBeforeUnload: true })
  await expect.poll(async () => (await guardado()).nome).toBe('Fossa das Marianas')
})

test('what was typed is stored when the window is closed at once, without a question', async ({ pagina, servidor }) => {
  const { slug } = await criarProjetoComCenas(servidor, 'Recife', ROTEIRO)
  await irParaAvancado(pagina)
  await trocarPara(pagina, 'Recife')
  await pagina.getByLabel('Prompt do shot 1', { exact: true }).fill('A coral reef at noon')
  await pagina.getByPlaceholder('Cole aqui o roteiro completo').fill('O recife acorda.')
  await pagina.getByLabel('Nome do projeto').fill('Recife de coral')
  await pagina.close({ runBeforeUnload: true })
  const guardado = async () => (await pedir(`${servidor}/api/projetos/${slug}`)).projeto
  const prompt = { prompt: 'A coral reef at noon' }
  await expect.poll(guardado).toMatchObject({
    nome: 'Recife de coral',
    roteiro: 'O recife acorda.',
    episodio: {
      cenas: expect.arrayContaining([expect.objectContaining({ tomadas: [expect.objectContaining(prompt)] })]),
    },
  })
})

test('a prompt that changes in another window while pictures are made is the one that is drawn', async ({
  pagina,
  servidor,
  simulador,
}) => {
  const { slug, episodio } = await criarProjetoComCenas(servidor, 'Vulcão', ROTEIRO, true)
  const prompts = episodio.cenas.map(({ tomadas }) => tomadas[0]?.prompt ?? '')
  const imagens = `${servidor}/api/projetos/${slug}/imagens`
  await pedir(`${imagens}/motor`, { action: 'planejar', modo: 'together' })
  await pedir(`${imagens}/motor`, { action: 'confirmar' })
  await pagina.goto('/')
  await pagina.getByRole('button', { name: 'Vulcão' }).last().click()
  simulador.limpar()
  simulador.falhar({ tipo: 'segurar', servico: 'TOGETHER', contendo: prompts[0] })
  await pagina.getByRole('button', { name: /^Gerar ~/ }).click()
  await pagina.getByRole('button', { name: 'Confirmar geração — US$' }).click()
  await serPedido(simulador, prompts[0] ?? '')
  const onde = ['episodio', 'cenas', '1', 'tomadas', '0', 'prompt']
  const mudancas = [{ onde, de: prompts[1], para: 'A volcano seen from a boat' }]
  await pedir(`${servidor}/api/projetos`, { projetoAberto: slug, mudancas })
  simulador.soltar()
  await pagina.getByText(`✓ ${prompts.length} de ${prompts.length} imagens prontas`).waitFor()
  expect(pagos(simulador)[1]?.conteudo).toContain('A volcano seen from a boat')
  expect(pagos(simulador)).toHaveLength(prompts.length)

  // One that was asked for in earlier words is no picture of today's.
  const velha = { chave: '2-0', prompt: prompts[1], feitoDe: 'earlier words' }
  await pedir(`${imagens}/gerar-lote`, { engine: 'together', custoConfirmado: true, ...velha })
  expect((await pedir(`${imagens}/manifesto`)).itens[1].estado).toBe('antiga')
})

test('nobody pays for pictures of scenes that another window has made since the price was shown', async ({
  pagina,
  servidor,
  simulador,
}) => {
  const { slug } = await criarProjetoComCenas(servidor, 'Geleira', ROTEIRO, true)
  await pedir(`${servidor}/api/projetos/${slug}/imagens/motor`, { action: 'planejar', modo: 'together' })
  await pedir(`${servidor}/api/projetos/${slug}/imagens/motor`, { action: 'confirmar' })
  await pagina.goto('/')
  await pagina.getByRole('button', { name: 'Geleira' }).last().click()
  await pagina.getByRole('button', { name: /^Gerar ~/ }).click()
  const confirmar = pagina.getByRole('button', { name: 'Confirmar geração — US$' })
  await confirmar.waitFor()
  await pedir(`${servidor}/api/roteiro-pipeline/cenas`, { slug, roteiro: ROTEIRO, recriar: true })
  await confirmar.click()
  await pagina.getByText('As cenas mudaram em outra janela, e esta geração parou.').waitFor()
  expect(pagos(simulador).filter(({ servico }) => servico === 'TOGETHER')).toEqual([])
})

const FRASE = 'Nenhum marinheiro da frota esquecia as histórias que os velhos contavam sobre esse lugar.'

test.for(['quality', 'normal', 'fast'] as const)(
  'a sentence at the start of a script has only its own pictures bought, mode %s',
  async (modo, { servidor, simulador }) => {
    const { slug } = await criarProjetoComCenas(servidor, `Fossa ${modo}`, ROTEIRO)
    const api = `${servidor}/api/projetos/${slug}`
    const cortar = async (roteiro: string, recriar: boolean) => {
      const pedido = { slug, roteiro, recriar, ...MODOS_GERACAO_CENAS[modo].pedido }
      const { episodio } = await pedir(`${servidor}/api/roteiro-pipeline/cenas`, pedido)
      const aprovado = { ...episodio, aprovadoParaImagens: true }
      await pedir(`${servidor}/api/projetos`, { projetoAberto: slug, episodio: aprovado })
    }
    const comprar = async () => {
      simulador.limpar()
      await pedir(`${api}/imagens/gerar-lote`, { engine: 'together', custoConfirmado: true, tamanhoLote: 10 })
      return pagos(simulador).length
    }
    const estados = async (): Promise<string[]> =>
      (await pedir(`${api}/imagens/manifesto`)).itens.map(({ estado }: { estado: string }) => estado)
    await cortar(ROTEIRO, true)
    const compradas = await comprar()
    expect(await estados()).toEqual(Array(compradas).fill('atual'))

    const roteiro = `${FRASE} ${ROTEIRO}`
    const narrador = { provedorNarracao: 'azureSpeech', azureVozShortName: 'pt-BR-AntonioNeural' }
    await pedir(`${servidor}/api/roteiro-pipeline/dublar`, { slug, roteiro, ...narrador })
    await cortar(roteiro, false)
    const novas = (await estados()).length - compradas
    expect(novas).toBeOneOf([1, 2])
    expect(await estados()).toEqual([...Array(novas).fill('falta'), ...Array(compradas).fill('atual')])
    expect(await comprar()).toBe(novas)
  },
)
