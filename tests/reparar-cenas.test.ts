import { readFile, writeFile } from 'node:fs/promises'
import path from 'node:path'
import type { Page } from 'playwright-core'
import { expect } from 'vitest'
import type { RespostaCenas } from '@/comum/contratos/storyboard'
import { comPrompt, mudarTomadas } from '@/comum/edicoes-de-prompt'
import { tomadasDoEpisodio } from '@/comum/imagens/chave'
import { irParaAvancado, pedir, test, trocarPara } from './estrada'

const ROTEIRO = `Debaixo do gelo da Antártida existe um lago que nunca viu a luz do sol. A água continua líquida porque o calor da Terra sobe pela rocha.
Em 1996, um radar mostrou a margem escondida sob quatro quilômetros de gelo. Os pesquisadores baixaram uma sonda por um poço estreito.
Quando a broca tocou a água, ela subiu pelo poço e congelou. Naquele gelo novo havia bactérias que ninguém conhecia.`

const botao = (pagina: Page, name: string | RegExp) => pagina.getByRole('button', { name })

test('scenes that failed are taken up from the message, and a missing prompt comes without touching the others', async ({
  pagina,
  servidor,
  simulador,
  pasta,
}) => {
  const dados = { nome: 'Vostok', roteiro: ROTEIRO, tipoConteudo: 'quorvel', projetoAberto: null }
  await pedir(`${servidor}/api/projetos`, dados)
  await pedir(`${servidor}/api/roteiro-pipeline/dublar`, { slug: 'vostok', roteiro: ROTEIRO })
  simulador.limpar()
  const cenas = '**/api/roteiro-pipeline/cenas'
  await pagina.route(cenas, (rota) => rota.fulfill({ status: 500, json: { erro: 'O disco está cheio.' } }))
  await irParaAvancado(pagina)
  await pagina.goto('/')
  await botao(pagina, /^Vostok/).click()
  await botao(pagina, /GERAR CENAS/).click()
  await pagina.getByText('O disco está cheio.').waitFor()
  await botao(pagina, '↺ Continuar geração').click()
  await pagina.getByText(/micro-shots prontos · áudio/).waitFor()
  await botao(pagina, 'Aprovar e gerar imagens').waitFor()
  expect(simulador.pedidos().filter(({ servico }) => servico === 'DORERAVIZOV')).toEqual([])

  // The same once more, as if the second shot had been left without a prompt.
  const timeline = path.join(pasta, 'projetos/vostok/qv/metadata/visual_timeline.json')
  await pagina.unroute(cenas)
  await pagina.route(cenas, async (rota) => {
    const resposta: RespostaCenas = await (await rota.fetch({ timeout: 0 })).json()
    const semPrompt = mudarTomadas(resposta.episodio, (tomada, chave) =>
      chave === '2-0' ? { ...tomada, prompt: '' } : chave === '1-0' ? comPrompt(tomada, 'my own lake') : tomada,
    )
    const guardada = JSON.parse(await readFile(timeline, 'utf8'))
    Object.assign(guardada.shots[1], { status: 'error', imagePrompt: '' })
    await writeFile(timeline, JSON.stringify(guardada))
    await pedir(`${servidor}/api/projetos`, { projetoAberto: 'vostok', episodio: semPrompt })
    await rota.fulfill({ json: { ...resposta, episodio: semPrompt, shotsComErro: 1 } })
  })
  await botao(pagina, /^🔄 Recriar segmentação/).click()
  await botao(pagina, 'Confirmar mesmo assim').click()
  await botao(pagina, '↻ Gerar somente shots com falha').waitFor()
  await botao(pagina, '↻ Gerar somente shots com falha').click()
  await pagina.getByText('1 shots regenerados — todos prontos.').waitFor()
  const { projeto } = await pedir(`${servidor}/api/projetos/vostok`)
  const prompts = tomadasDoEpisodio(projeto.episodio).map(({ tomada }) => tomada.prompt)
  expect(prompts[0]).toBe('my own lake')
  expect(prompts.filter((prompt) => prompt.length < 11)).toEqual([])
  expect(projeto.episodio).toMatchObject({ aprovadoParaImagens: false, audioFirstPipeline: true })
})

test('damaged prompts come back from what the server still has, and only the others are written', async ({
  pagina,
  servidor,
  simulador,
}) => {
  const dados = { nome: 'Sonda', roteiro: ROTEIRO }
  await pedir(`${servidor}/api/projetos`, { ...dados, projetoAberto: null })
  simulador.falhar({ tipo: 'status', status: 400, contendo: 'SCENE QV002', vezes: 'sempre' })
  const { episodio, cenasComErro } = await pedir(`${servidor}/api/gerar-quorvel`, { slug: 'sonda', roteiro: ROTEIRO })
  expect(cenasComErro).toEqual([2])
  const titulo = 'O lago, como eu o chamo'
  const danificado = { ...mudarTomadas(episodio, (tomada) => ({ ...tomada, prompt: '' })), titulo }
  await pedir(`${servidor}/api/projetos`, { ...dados, projetoAberto: 'sonda', episodio: danificado })

  simulador.limpar()
  await irParaAvancado(pagina)
  await trocarPara(pagina, 'Sonda')
  await pagina.getByLabel('Mais ações').click()
  await botao(pagina, '🔧 Restaurar prompts visuais').click()
  await pagina.getByText('✓ 2 prompts restaurados.').waitFor()
  expect(simulador.pedidos().filter(({ servico }) => servico === 'GEMINI')).toHaveLength(1)
  const { projeto } = await pedir(`${servidor}/api/projetos/sonda`)
  expect(tomadasDoEpisodio(projeto.episodio).filter(({ tomada }) => !tomada.prompt)).toEqual([])
  expect(projeto.episodio.cenas.toSpliced(1, 1)).toEqual(episodio.cenas.toSpliced(1, 1))
  expect(projeto.episodio.titulo).toBe(titulo)
  await pagina.getByLabel('Mais ações').click()
  expect(await botao(pagina, '🔧 Restaurar prompts visuais').count()).toBe(0)
})
