import type { Page } from 'playwright-core'
import { expect, onTestFinished } from 'vitest'
import type { ManifestoImagens } from '@/comum/imagens/chave'
import { abrirNavegador } from '@/scripts/navegador'
import { aprovarEdicao, criarProjetoComCenas, iniciarServidor, pedir, serPedido, test } from './estrada'

const ROTEIRO = 'Em 1755, Lisboa acordou com o som dos sinos. Milhares de velas ardiam nos altares.'
const OUTRO_ROTEIRO = `${ROTEIRO} No porto, os marinheiros olhavam o céu escuro. Uma onda enorme cobriu a cidade. Depois veio o fogo, que ardeu por seis dias.`
const MOTORES = ['TOGETHER', 'OPENROUTER', 'AGNES']

const clicarEm = (pagina: Page) => (nome: string | RegExp) => pagina.getByRole('button', { name: nome }).click()

async function criarFilme(servidor: string): Promise<string> {
  const { slug, episodio } = await criarProjetoComCenas(servidor, 'Lisboa', ROTEIRO, true)
  const projeto = `${servidor}/api/projetos/${slug}`
  for (const acao of [{ action: 'planejar', modo: 'openrouter' }, { action: 'confirmar' }]) {
    await pedir(`${projeto}/imagens/motor`, acao)
  }
  await pedir(`${projeto}/imagens/gerar-lote`, { engine: 'openrouter', custoConfirmado: true, tamanhoLote: 10 })
  for (const { numero } of episodio.cenas) await pedir(`${projeto}/animacoes-locais`, { numeroCena: numero })
  await pedir(`${servidor}/api/quorvel/rebuild-timeline`, { slug })
  return projeto
}

/** How many pictures do not show what is told now. */
async function porFazer(projeto: string): Promise<number> {
  const { itens } = (await pedir(`${projeto}/imagens/manifesto`)) as unknown as ManifestoImagens
  return itens.filter(({ estado }) => estado !== 'atual').length
}

test('a finished film gets another script: what was agreed last is what is paid for, also past a killed server', async ({
  pagina,
  pasta,
  simulador,
}) => {
  const ligar = async () => {
    const servidor = await iniciarServidor(pasta, simulador.env)
    onTestFinished(() => void servidor.processo.kill())
    return servidor
  }
  const encomendas = () => simulador.pedidos().filter(({ servico, pago }) => pago && MOTORES.includes(servico))
  const primeiro = await ligar()
  const projeto = await criarFilme(primeiro.url)
  simulador.limpar()

  const { navegador, pagina: outra } = await abrirNavegador(primeiro.url)
  onTestFinished(() => navegador.close())
  const [clicar, clicarNaOutra] = [clicarEm(pagina), clicarEm(outra)]
  for (const janela of [outra, pagina]) {
    await janela.addInitScript(() => localStorage.setItem('lumora-onboarding-concluido', 'true'))
    await janela.goto(primeiro.url)
    await clicarEm(janela)(/^Lisboa/)
    await janela.getByText('✓ Vídeo final gerado').waitFor()
  }
  await clicar('📝 Roteiro')
  await pagina.getByLabel('Roteiro', { exact: true }).fill(OUTRO_ROTEIRO)
  await clicar('Salvar roteiro e continuar')
  simulador.falhar({ tipo: 'segurar', contendo: '/cognitiveservices/v1' })
  await clicar('Gerar narração de novo')
  await serPedido(simulador, '/cognitiveservices/v1')
  await outra.evaluate(() => dispatchEvent(new Event('focus'))) // as when its user comes back to it
  await outra.getByLabel('Trabalho em andamento').waitFor()
  simulador.soltar()
  await clicar('Continuar para imagens')
  await clicar('✅ Aprovar e gerar imagens')
  await pagina.getByRole('button', { name: 'Confirmar e gerar' }).waitFor()

  // While one window shows the price of OpenRouter, the other one agrees to that of a model of Together.
  const faltavam = await porFazer(projeto)
  await outra.reload()
  await clicarNaOutra(/^Lisboa/)
  await outra.getByLabel('Modelo').selectOption('qwen-image')
  simulador.falhar({ tipo: 'silencio', servico: 'TOGETHER', contendo: '/images/generations' }) // lists of models go on
  await clicarNaOutra(/^Gerar ~/)
  await clicarNaOutra('Confirmar geração — US$')
  await expect.poll(() => encomendas().length).toBe(1)
  await clicar('Confirmar e gerar')
  await pagina.getByText('O motor ou o preço das imagens mudou desde que foi mostrado.').waitFor()
  primeiro.processo.kill('SIGKILL')

  // At another port the browser has stored nothing.
  const segundo = await ligar()
  await pagina.goto(segundo.url)
  await clicar(/^Lisboa/)
  await clicar('Continuar geração de imagens')
  await clicar('Pedir de novo')
  await clicar('Confirmar e gerar')
  await clicar('Continuar para animação')
  await clicar('Animar imagens')
  await clicar('Continuar para edição')
  await aprovarEdicao(pagina)
  await clicar('Gerar vídeo final')
  await pagina.getByRole('dialog').getByRole('button', { name: 'Gerar vídeo final' }).click()
  await pagina.getByText('✓ Vídeo final gerado').waitFor()

  const depois = projeto.replace(primeiro.url, segundo.url)
  expect((await pedir(`${depois}/video-final`)).filme.mudancas).toEqual([])
  expect(await porFazer(depois)).toBe(0)
  // Each missing picture once, and once more the one whose answer was lost.
  const doModelo = encomendas().map(({ conteudo }) => conteudo.includes('Qwen/Qwen-Image'))
  expect(doModelo).toEqual(Array(faltavam + 1).fill(true))
})
