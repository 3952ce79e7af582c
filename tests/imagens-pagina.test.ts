import { readdir } from 'node:fs/promises'
import path from 'node:path'
import type { Page } from 'playwright-core'
import { expect } from 'vitest'
import type { Episodio } from '@/comum/episodio'
import type { ManifestoImagens } from '@/comum/imagens/chave'
import type { Simulador } from '@/simulador/iniciar'
import { confirmarMotor, criarProjetoComCenas, irParaAvancado, pedir, serPedido, test, trocarPara } from './estrada'

const ROTEIRO =
  'Em 1755, Lisboa acordou com o som dos sinos. Milhares de velas ardiam nos altares. Então a terra abriu.'

const promptsDe = ({ cenas }: Episodio) => cenas.map(({ tomadas }) => tomadas[0]?.prompt ?? '')

/** How often each picture was paid. */
const pagamentos = (simulador: Simulador, prompts: string[]) =>
  prompts.map((prompt) => simulador.pedidos().filter(({ pago, conteudo }) => pago && conteudo.includes(prompt)).length)

const abrir = async (pagina: Page, nome: string) => {
  await pagina.goto('/')
  await pagina.getByRole('button', { name: nome }).last().click()
}

test('scenes are reviewed, priced and seen arriving; a refusal and a reload lose nothing and pay nothing twice', async ({
  pagina,
  servidor,
  simulador,
  pasta,
}) => {
  const prompts = promptsDe((await criarProjetoComCenas(servidor, 'Terremoto', ROTEIRO)).episodio)
  const total = prompts.length
  const botao = (name: string | RegExp) => pagina.getByRole('button', { name })
  const imagens = async () =>
    (await readdir(path.join(pasta, 'projetos/terremoto/imagens'))).filter((nome) => nome.endsWith('.jpg')).length

  await abrir(pagina, 'Terremoto')
  prompts[0] = 'Wide shot of the bells of Lisbon at dawn, documentary photography, 16:9'
  await pagina.getByLabel('Prompt do shot 1', { exact: true }).fill(prompts[0])
  await botao('💾 Salvar').first().click()
  await pagina.getByText('✏️ editado manualmente').waitFor()

  simulador.limpar()
  simulador.falhar({ tipo: 'segurar', servico: 'TOGETHER', contendo: prompts[1] })
  simulador.falhar({ tipo: 'html', servico: 'TOGETHER', contendo: prompts.at(-1) })
  await botao(`Gerar ~${total} imagens`).click()
  await botao('Confirmar geração — US$').click()
  await serPedido(simulador, prompts[1] ?? '')

  // The page goes away while the second picture is being made, and takes the work up again before it has arrived.
  await abrir(pagina, 'Terremoto')
  await botao('Continuar geração de imagens').click()
  await pagina.getByText(/^1 imagem$/).waitFor()
  await botao('Confirmar e gerar').click()
  simulador.soltar()
  await pagina.getByText(`1 imagem falhou; ${total - 1} de ${total} imagens prontas`).waitFor()

  await botao('? em dúvida').click()
  await pagina
    .getByRole('dialog')
    .getByText('A imagem pode ter sido cobrada; tentar novamente faz um novo pedido.')
    .waitFor()
  await botao('↺ Pedir de novo mesmo assim').click()
  // Escape refuses the price of another one, and nothing else.
  await botao('REGERAR').click()
  await pagina.keyboard.press('Escape')
  await botao('Confirmar geração').waitFor({ state: 'detached' })
  await pagina.getByLabel('Fechar').click()
  await pagina.getByText(`${total} de ${total} prontas`).waitFor()
  expect(await botao('Continuar para animação →').isEnabled()).toBe(true)
  expect(await pagina.getByText('Custo estimado').count()).toBe(0) // there is nothing left to pay
  expect(await imagens()).toBe(total)
  expect(pagamentos(simulador, prompts)).toEqual(prompts.map(() => 1))
})

/** A project of scenes that need no review, with one picture each. */
const criarCenas = (servidor: string, nome: string, total: number) => {
  const cenas = Array.from({ length: total }, (_, i) => ({
    ...{ numero: i + 1, narracao: `Cena ${i + 1}`, inicioSeg: i * 3, fimSeg: i * 3 + 3 },
    tomadas: [{ prompt: `${nome}, place number ${i + 1} of many`, descricao: '' }],
  }))
  const personagem = { nome: '', descricaoVisual: '' }
  const episodio = { titulo: nome, estiloPrompt: 'quorvel', personagem, cenas, srt: '', duracaoSeg: 3 * total }
  return pedir(`${servidor}/api/projetos`, { nome, projetoAberto: null, episodio })
}

test('a picture under way belongs to its project, whatever is open when it arrives', async ({
  pagina,
  servidor,
  simulador,
  pasta,
}) => {
  await criarCenas(servidor, 'Porto', 3)
  await criarCenas(servidor, 'Deserto', 3)
  const botao = (name: string | RegExp) => pagina.getByRole('button', { name })
  const imagens = (slug: string) => readdir(path.join(pasta, 'projetos', slug, 'imagens')).catch(() => [])

  simulador.falhar({ tipo: 'segurar', servico: 'TOGETHER', contendo: 'Porto' })
  await irParaAvancado(pagina)
  await trocarPara(pagina, 'Porto')
  await botao('Together Gerar todas').click()
  await confirmarMotor(pagina)
  await botao('🎨 Gerar imagens (~$0.01)').last().click()
  await pagina.getByText('~$0.009 USD').waitFor()
  await botao('Confirmar e gerar').click()
  await pagina.getByText('Cena 1 de 3').waitFor()
  await serPedido(simulador, 'Porto')

  await trocarPara(pagina, 'Deserto')
  simulador.soltar()
  await expect.poll(() => imagens('porto')).toContain('img-1-0.jpg')
  await trocarPara(pagina, 'Porto')
  await pagina.getByText('⚠ 1 de 3 imagens geradas — 2 ainda faltando').waitFor()
  expect(await imagens('deserto')).toEqual([])
  expect(simulador.pedidos().filter(({ pago }) => pago)).toHaveLength(1)
})

test('what may have been charged is asked about once, and old pictures stay when one goes on with them', async ({
  pagina,
  servidor,
  simulador,
}) => {
  const { slug, episodio } = await criarProjetoComCenas(servidor, 'Serra', ROTEIRO, true)
  const prompts = promptsDe(episodio)
  const total = prompts.length
  const imagens = `${servidor}/api/projetos/${slug}/imagens`
  const botao = (name: string | RegExp) => pagina.getByRole('button', { name })
  await pedir(`${imagens}/motor`, { action: 'planejar', modo: 'together' })
  await pedir(`${imagens}/motor`, { action: 'confirmar' })
  simulador.limpar()
  for (const contendo of prompts.slice(0, 2)) simulador.falhar({ tipo: 'cortar', servico: 'TOGETHER', contendo })

  await abrir(pagina, 'Serra')
  await botao(`Gerar ~${total} imagens`).click()
  await botao('Confirmar geração — US$').click()
  await pagina.getByText(`2 imagens falharam; ${total - 2} de ${total} imagens prontas`).waitFor()

  await pagina.evaluate(() => {
    localStorage.clear()
    localStorage.setItem('lumora-onboarding-concluido', 'true')
  })
  await abrir(pagina, 'Serra')
  await expect.poll(() => botao('? em dúvida').count()).toBe(2)
  await botao('Continuar geração de imagens').click()
  await pagina.getByText('Imagens cujo último pedido foi interrompido: 2.').waitFor()
  await botao('Pedir de novo').click()
  await pagina.getByText('2 imagens', { exact: true }).waitFor()
  // While the price shows, another window chooses another engine: this click buys nothing, and says so.
  await pedir(`${imagens}/motor`, { action: 'planejar', modo: 'openrouter' })
  await botao('Confirmar e gerar').click()
  await pagina.getByText('O motor ou o preço das imagens mudou desde que foi mostrado.').waitFor()
  await pedir(`${imagens}/motor`, { action: 'planejar', modo: 'together' })
  await pedir(`${imagens}/motor`, { action: 'confirmar' })
  await abrir(pagina, 'Serra')
  await botao('Continuar geração de imagens').click()
  await botao('Pedir de novo').click()
  await botao('Confirmar e gerar').click()
  await pagina.getByText(`✓ ${total} de ${total} imagens prontas`).waitFor()
  expect(pagamentos(simulador, prompts)).toEqual(prompts.map((_, i) => (i < 2 ? 2 : 1)))

  const [primeira] = episodio.cenas
  if (primeira?.tomadas[0]) primeira.tomadas[0].prompt = 'The valley by night, seen from the mountains'
  await pedir(`${servidor}/api/projetos`, { nome: 'Serra', projetoAberto: slug, episodio })
  const antigas = async () => {
    const { itens } = (await pedir(`${imagens}/manifesto`)) as unknown as ManifestoImagens
    return itens.filter(({ estado }) => estado === 'antiga').length
  }
  expect(await antigas()).toBe(1)
  await abrir(pagina, 'Serra')
  await pagina.getByText('Projeto "Serra" aberto.').waitFor()
  await botao('Imagens').first().click()
  await pagina.getByText('1 imagem é antiga e será mantida ao continuar.').waitFor()
  await botao('Continuar para animação →').click()
  await botao('Animar imagens').waitFor()
  expect(await antigas()).toBe(0)
})

test('two engines, a refusal, a lost download, a slow picture and a broken one: nothing is asked for twice', async ({
  pagina,
  servidor,
  simulador,
}) => {
  await criarCenas(servidor, 'Ilha', 4)
  const botao = (name: string | RegExp) => pagina.getByRole('button', { name })
  simulador.falhar({ tipo: 'status', contendo: '/arquivos/TOGETHER/', vezes: 3 })
  simulador.falhar({ tipo: 'bytes-errados', contendo: '/arquivos/TOGETHER/' })
  simulador.falhar({ tipo: 'status', status: 400, servico: 'AGNES', contendo: 'place number 3' })
  simulador.falhar({ tipo: 'demorar', ms: 2000, servico: 'TOGETHER', contendo: 'place number 4' })

  await irParaAvancado(pagina)
  await trocarPara(pagina, 'Ilha')
  await botao('Híbrido Dividir').click()
  await confirmarMotor(pagina)
  await botao('🎨 Gerar imagens (~$').last().click()
  await botao('Confirmar e gerar').click()
  await pagina.getByText('2 imagens falharam; 2 de 4 imagens prontas').waitFor()
  await pagina.getByText('A Agnes recusou este pedido (HTTP 400).').waitFor()

  await pagina.reload()
  await botao(/^Ilha/).click()
  await pagina.getByText('A Agnes recusou este pedido (HTTP 400).').waitFor()
  await pagina.getByText('tentar novamente busca a mesma, sem novo custo').waitFor()
  await botao('Continuar geração de imagens').click()
  await botao('Confirmar e gerar').click()
  await pagina.getByText('✅ Imagens prontas').waitFor()
  const prompts = [1, 2, 3, 4].map((numero) => `place number ${numero}`)
  expect(pagamentos(simulador, prompts)).toEqual([1, 1, 1, 1])
})

test('after an outage at Agnes one question and one click bring every picture', async ({
  pagina,
  servidor,
  simulador,
}) => {
  await criarCenas(servidor, 'Farol', 5)
  const botao = (name: string | RegExp) => pagina.getByRole('button', { name, exact: typeof name === 'string' })
  await irParaAvancado(pagina)
  await trocarPara(pagina, 'Farol')
  simulador.falhar({ tipo: 'cortar', servico: 'AGNES', vezes: 'sempre' })
  await confirmarMotor(pagina)
  await botao(/Gerar imagens \(grátis\)/)
    .last()
    .click()
  await pagina.getByText('A geração parou: várias imagens seguidas falharam.').waitFor()

  simulador.limpar()
  await botao(/Gerar imagens \(grátis\)/)
    .last()
    .click()
  await pagina.getByText('Imagens cujo último pedido foi interrompido: 3.').waitFor()
  await botao('Pedir de novo').click()
  await pagina.getByText('✓ 5 de 5 imagens prontas').waitFor()
  expect(simulador.pedidos().filter(({ pago }) => pago)).toHaveLength(5)
})
