import { readFile, rm, writeFile } from 'node:fs/promises'
import path from 'node:path'
import { expect } from 'vitest'
import type { Cena } from '@/comum/episodio'
import type { ManifestoImagens } from '@/comum/imagens/chave'
import { ajustarProjeto, SEM_ACABAMENTO } from '@/scripts/bench/projeto'
import {
  aprovarEdicao,
  criarProjetoAnimado,
  criarProjetoComCenas,
  imitarExplorador,
  irParaAvancado,
  pedir,
  segurarRota,
  test,
} from './estrada'

const ROTEIRO = 'No fundo do oceano, a luz desaparece. Ali vivem criaturas que poucos viram.'

test.override('ambiente', async ({ pasta, simulador }) => ({ ...simulador.env, ...(await imitarExplorador(pasta)) }))

test('images become a film that plays: only what failed is made again, and a failure says why', async ({
  pagina,
  servidor,
  pasta,
}) => {
  const { slug } = await criarProjetoComCenas(servidor, 'A fossa', ROTEIRO, true)
  const lote = { engine: 'together', custoConfirmado: true, tamanhoLote: 10 }
  expect(await pedir(`${servidor}/api/projetos/${slug}/imagens/gerar-lote`, lote)).toMatchObject({ restantes: 0 })
  const projeto = path.join(pasta, 'projetos', slug)
  await ajustarProjeto(projeto, SEM_ACABAMENTO)
  const botao = (name: string) => pagina.getByRole('button', { name })
  const abrir = () => pagina.getByRole('button', { name: /^A fossa/ }).click()
  const animadas: number[] = []
  pagina.on('request', (pedido) => {
    if (pedido.url().endsWith('/animacoes-locais') && pedido.method() === 'POST')
      animadas.push(pedido.postDataJSON().numeroCena)
  })
  const imagem = path.join(projeto, 'imagens/img-2-0.jpg')
  const boa = await readFile(imagem)
  await writeFile(imagem, 'broken')
  await pagina.goto('/')
  await abrir()
  await botao('Animar imagens').click()
  await pagina.getByText('1 animação ainda precisa ser concluída.').waitFor()
  await pagina.getByText('⚠ 1 cena(s) com erro').waitFor()
  await writeFile(imagem, boa)
  await pagina.reload()
  await abrir()
  await pagina.getByText('1 de 2 cenas animadas').waitFor()
  await botao('Animar imagens').click()
  await botao('Continuar para edição').click()
  expect(animadas).toEqual([1, 2, 2])
  await aprovarEdicao(pagina)

  const gerar = async () => {
    await botao('Gerar vídeo final').click()
    await pagina.getByRole('dialog').getByRole('button', { name: 'Gerar vídeo final' }).click()
  }
  await gerar()
  await botao('Montando o vídeo final').waitFor()
  const carga = segurarRota(pagina, '**/video-final/arquivo*')
  await pagina.reload() // the film is made all the same, and found again
  await abrir()
  await pagina.getByText('✓ Vídeo final gerado').waitFor()
  await botao('Reproduzir Vídeo final').click()
  await botao('Pausar Vídeo final').click() // before any of it has come
  await (await carga).continue()
  await pagina.getByText(/^Duração: 1?\ds$/).waitFor()
  await botao('Reproduzir Vídeo final').click()
  await expect
    .poll(() => pagina.locator('video').evaluate((video: HTMLVideoElement) => video.currentTime))
    .toBeGreaterThan(0.5)
  await botao('Abrir arquivo').click()
  await expect.poll(() => readFile(path.join(pasta, 'aberto'), 'utf8').catch(() => '')).toBe(`${projeto}/export\n`)

  await rm(path.join(projeto, 'narracao.wav'))
  await gerar()
  await pagina.getByRole('alert').getByText('Áudio não encontrado').waitFor()
  expect(await pagina.getByText('✓ Vídeo final gerado').isVisible()).toBe(false)

  // As if the server had died: the film that stands is still there to be seen.
  await pagina.route(/rebuild-timeline|video-final$/, (pedido) => pedido.abort())
  await gerar()
  await pagina.getByRole('alert').getByText('Sem conexão com o servidor local.').waitFor()
  await botao('Reproduzir Vídeo final').waitFor()
})

const OUTRO_ROTEIRO = 'No alto da montanha, o vento nunca para. Ali crescem flores que poucos viram. Até a próxima.'

test('another script makes pictures and film old: every screen leads to the same next step, and the film says why', async ({
  pagina,
  servidor,
}) => {
  const { slug, episodio } = await criarProjetoAnimado(servidor, 'Mudança', ROTEIRO)
  const api = `${servidor}/api/projetos/${slug}`
  await pedir(`${servidor}/api/quorvel/rebuild-timeline`, { slug })
  const mudancas = async (de = api) => (await pedir(`${de}/video-final`)).filme.mudancas
  expect(await mudancas()).toEqual([])
  const copia = await pedir(`${api}/duplicar`, {})
  expect(await mudancas(`${servidor}/api/projetos/${copia.slug}`)).toEqual([])

  const botao = (name: string | RegExp) => pagina.getByRole('button', { name })
  const abrir = async () => {
    await pagina.goto('/')
    await botao(/^Mudança \d/).click()
  }
  await abrir()
  await pagina.getByText('✓ Vídeo final gerado').waitFor()

  await pedir(`${servidor}/api/projetos`, { nome: 'Mudança', roteiro: OUTRO_ROTEIRO, projetoAberto: slug })
  expect(await mudancas()).toEqual(['O roteiro mudou depois da narração.'])
  const narrador = { provedorNarracao: 'azureSpeech', azureVozShortName: 'pt-BR-AntonioNeural' }
  await pedir(`${servidor}/api/roteiro-pipeline/dublar`, { slug, roteiro: OUTRO_ROTEIRO, ...narrador })
  await pedir(`${servidor}/api/roteiro-pipeline/cenas`, { slug, roteiro: OUTRO_ROTEIRO, titulo: 'Mudança' })

  await abrir()
  await botao('✅ Aprovar e gerar imagens').waitFor()
  await botao('📦 Exportação').click()
  await pagina.getByText('⚠ Vídeo desatualizado').waitFor()
  await pagina.getByText('A narração foi feita de novo.').waitFor()
  await botao('Reproduzir Vídeo final').waitFor()
  expect(await pagina.getByText('✓ Vídeo final gerado').isVisible()).toBe(false)
  await botao('← Home').click()
  await irParaAvancado(pagina)
  await botao('✅ Aprovar e gerar imagens').waitFor()
  await pagina.getByText('⚠ Vídeo desatualizado').waitFor()

  const estados = async () =>
    (await pedir(`${api}/imagens/manifesto`)).itens.map((item: ManifestoImagens['itens'][number]) => item.estado)
  expect(await estados()).toContain('antiga')
  const { projeto } = await pedir(api)
  const cenas = projeto.episodio.cenas.map((cena: Cena, i: number) => {
    const prompt = episodio.cenas[i]?.tomadas[0]?.prompt
    return { ...cena, tomadas: cena.tomadas.map((tomada) => ({ ...tomada, prompt })) }
  })
  const desfeito = { nome: 'Mudança', episodio: { ...projeto.episodio, cenas }, projetoAberto: slug }
  await pedir(`${servidor}/api/projetos`, desfeito)
  expect(await estados()).not.toContain('antiga')
})
