import { cp, writeFile } from 'node:fs/promises'
import path from 'node:path'
import type { Page } from 'playwright-core'
import sharp from 'sharp'
import { expect } from 'vitest'
import type { SecoesEdicao } from '@/comum/edicao'
import { executar } from '@/lib/base/executar'
import { test as base, criarProjetoAnimado, irParaAvancado, pedir, segurarRota, trocarPara } from './estrada'

const ROTEIRO = 'No fundo do oceano, a luz desaparece. Ali vivem criaturas que poucos viram.'

const test = base
  .extend(
    'criarAnimado',
    ({ servidor }) =>
      async (nome: string): Promise<string> =>
        (await criarProjetoAnimado(servidor, nome, ROTEIRO)).slug,
  )
  .extend('lerAjustes', ({ servidor }) => async (slug: string): Promise<SecoesEdicao> => {
    const resumo = await pedir(`${servidor}/api/edicao-profissional/resumo?slug=${slug}`)
    return resumo.secoes
  })

const abrirSala = async (pagina: Page, nome: string) => {
  await trocarPara(pagina, nome)
  await pagina.getByRole('button', { name: 'Continuar para edição' }).click()
  const sala = pagina.getByRole('region', { name: 'Ajustes do vídeo' })
  const linha = (titulo: string) => sala.locator('summary', { hasText: titulo }).first().click()
  return { sala, linha, botao: (name: string) => sala.getByRole('button', { name, exact: true }) }
}

const MARCA = { r: 255, g: 0, b: 255 }
const VERDE = { r: 46, g: 204, b: 113 }

/** How many pixels of this colour a part of the film shows, in the frame that has the most of them. */
async function contarPixels(filme: string, recorte: string, cor: typeof MARCA): Promise<number> {
  const [largura = 0, altura = 0] = recorte.split(':').map(Number)
  const filtro = `fps=4,scale=640:360:in_color_matrix=bt709:in_range=tv,crop=${recorte},format=rgb24`
  const { stdout } = await executar('ffmpeg', ['-v', 'error', '-i', filme, '-vf', filtro, '-f', 'rawvideo', '-'])
  const quadro = 3 * largura * altura
  const igual = (rgb: Buffer, i: number) =>
    [cor.r, cor.g, cor.b].every((valor, canal) => Math.abs(valor - (rgb[i + canal] ?? 0)) <= 40)
  const contagens = Array.from({ length: stdout.length / quadro }, (_, q) => {
    const rgb = stdout.subarray(q * quadro, (q + 1) * quadro)
    return Array.from({ length: largura * altura }, (_, i) => igual(rgb, 3 * i)).filter(Boolean).length
  })
  return Math.max(...contagens)
}

test('whatever is changed in the editing room is in the film, also the field just typed in', async ({
  pagina,
  servidor,
  pasta,
  criarAnimado,
}) => {
  const musicas = path.join(pasta, 'documentos/Lumora/Músicas')
  await cp('assets/music', musicas, { recursive: true })
  const slug = await criarAnimado('A fossa')
  await writeFile(path.join(pasta, 'projetos', slug, 'legenda-config.json'), '{ "cor": "azul" }')
  const lidas: string[] = []
  pagina.on('request', (pedido) => lidas.push(pedido.url()))
  await irParaAvancado(pagina)
  const { sala, linha, botao } = await abrirSala(pagina, 'A fossa')
  await sala.getByText('Introdução: ativa (4s)').waitFor()
  expect(lidas.filter((url) => /biblioteca|imagens$/.test(url) && !url.includes('/projetos/'))).toEqual([])

  const deOutraJanela = { subtitulo: 'De outra janela' }
  await pedir(`${servidor}/api/abertura/config`, { slug, mudanca: deOutraJanela })

  await linha('transições e música')
  await botao('Desligadas').click()
  await sala.getByRole('tab', { name: 'Música' }).click()
  const previa = pagina.getByRole('button', { name: 'Gerar prévia de 60s' })
  await sala.evaluate((elemento) => {
    elemento.scrollTop = elemento.scrollHeight
    scrollBy({ top: -500, behavior: 'instant' }) // the room begins low on the screen
  })
  while (await sala.locator(':focus').count()) {
    await pagina.keyboard.press('Tab')
    expect((await previa.boundingBox())?.y).toBeGreaterThan(0) // beside the last panel, too
  }
  const escolha = segurarRota(pagina, '**/escolher-automatica')
  await botao('🔀 Trocar música automaticamente').click()
  const daMusica = await escolha
  await pagina.getByRole('button', { name: 'Gerar vídeo final' }).click()
  expect(await pagina.getByRole('dialog').count()).toBe(0)
  await daMusica.continue()
  await pagina.getByRole('dialog').waitFor()
  await pagina.keyboard.press('Escape')
  await botao('Manual').click()
  await sala.getByPlaceholder('Pesquisar por nome...').fill('SOMBRIO')
  const lista = sala.getByRole('list', { name: 'Músicas' })
  const faixa = (await lista.getByRole('button').first().textContent()) ?? ''
  await lista.getByRole('button').first().click()
  await sala.getByText(`✓ Selecionada: ${faixa}`).waitFor()

  await linha('Legendas no vídeo')
  await botao('Normal').click()
  await botao('Verde').click()

  await linha("marca-d'água")
  await sala.getByRole('tab', { name: "Marca-d'água" }).click()
  const imagem = sharp({ create: { width: 60, height: 60, channels: 4, background: { ...MARCA, alpha: 1 } } })
  const buffer = await imagem.png().toBuffer()
  await sala.getByLabel("Imagem da marca-d'água").setInputFiles({ name: 'marca.png', mimeType: 'image/png', buffer })
  await sala.getByText('marca.png').waitFor()
  await botao('Sup. esq.').click()
  await sala.getByRole('slider', { name: 'Opacidade' }).press('End')
  await sala.getByRole('tab', { name: 'Introdução' }).click()
  await sala.getByRole('slider', { name: 'Duração' }).press('Home')
  await sala.getByLabel('Título', { exact: true }).fill('Luz perdida')
  await pagina.getByRole('button', { name: 'Gerar vídeo final' }).click()
  await pagina.getByRole('dialog').getByRole('button', { name: 'Gerar vídeo final' }).click()
  await pagina.getByText('✓ Vídeo final gerado').waitFor()

  const { relatorio, filme } = await pedir(`${servidor}/api/projetos/${slug}/video-final`)
  expect(relatorio).toMatchObject({
    ...{ transicoesUsadas: 'desligadas', musicaFaixaUsada: faixa, aberturaDuracaoSeg: 3, marcaDaguaAplicada: true },
    legendaErro: null,
  })
  const { config } = await pedir(`${servidor}/api/abertura/config?slug=${slug}`)
  expect(config).toMatchObject({ ...deOutraJanela, titulo: 'Luz perdida', holdTituloMs: 250 })
  expect(await contarPixels(filme.caminho, '80:60:0:0', MARCA)).toBeGreaterThan(300)
  expect(await contarPixels(filme.caminho, '640:100:0:260', VERDE)).toBeGreaterThan(30)
})

test('a change that fails goes back and says why; another project opened meanwhile keeps its own settings', async ({
  pagina,
  criarAnimado,
  lerAjustes,
}) => {
  const primeiro = await criarAnimado('O vale')
  const segundo = await criarAnimado('O cume')
  const antes = await lerAjustes(segundo)
  await irParaAvancado(pagina)
  const { sala, linha, botao } = await abrirSala(pagina, 'O vale')
  await linha('transições e música')
  await pagina.route('**/api/transicoes/config', (pedido) => pedido.abort())
  await botao('Discretas').click()
  await pagina.getByRole('alert').getByText('Sem conexão com o servidor local.').waitFor()
  expect(await botao('Cinematográficas').getAttribute('aria-pressed')).toBe('true')
  await pagina.unroute('**/api/transicoes/config')
  await pagina.getByRole('alert').getByRole('button', { name: 'Tentar novamente' }).click()
  await expect.poll(() => botao('Discretas').getAttribute('aria-pressed')).toBe('true')
  expect(await lerAjustes(primeiro)).toMatchObject({ transicoes: { modo: 'discretas' } })

  // The other project comes while the slider is still held.
  await sala.getByRole('tab', { name: 'Música' }).click()
  const abertura = segurarRota(pagina, `**/api/projetos/${segundo}`)
  const aberto = trocarPara(pagina, 'O cume')
  const doCume = await abertura
  const volume = sala.getByRole('slider', { name: 'Volume da música' })
  await volume.scrollIntoViewIfNeeded()
  const { x, y, width, height } = (await volume.boundingBox()) ?? { x: 0, y: 0, width: 0, height: 0 }
  await pagina.mouse.move(x + width / 6, y + height / 2)
  await pagina.mouse.down()
  await pagina.mouse.move(x + width / 2, y + height / 2)
  await doCume.continue()
  await aberto
  await pagina.mouse.up()
  expect(await lerAjustes(segundo)).toEqual(antes)
  expect(await lerAjustes(primeiro)).toMatchObject({ musica: { volume: antes.musica.volume } })

  // A preset that could not be read is not offered as if it were off: to activate it would undo what was set by hand.
  await pagina.route('**/edicao-profissional/config?*', (pedido) => pedido.abort())
  await pagina.getByRole('button', { name: 'Continuar para edição' }).click()
  await sala.getByText('Não foi possível ler o preset').click()
  await sala.getByRole('alert').waitFor()
  expect(await botao('✨ Ativar SCRIPT EDIT 1').count()).toBe(0)
  await pagina.unroute('**/edicao-profissional/config?*')
  await sala.getByRole('alert').getByRole('button', { name: 'Tentar novamente' }).click()
  await botao('✓ SCRIPT EDIT 1 ativo').waitFor()
})

test("the wizard's switches are saved together: when the step is left, before a preview, and as the window closes", async ({
  pagina,
  criarAnimado,
  lerAjustes,
}) => {
  const slug = await criarAnimado('A ilha')
  const gravados: string[] = []
  pagina.on('request', (pedido) => {
    if (pedido.method() === 'POST' && pedido.url().endsWith('/config')) gravados.push(new URL(pedido.url()).pathname)
  })
  await pagina.goto('/')
  await pagina.getByRole('button', { name: /^A ilha/ }).click()
  const chave = (name: string) => pagina.getByRole('switch', { name })
  for (const nome of ['Música de fundo', 'SFX automáticos', 'Legendas', 'Legendas', 'Logo de abertura']) {
    await chave(nome).click()
  }
  expect(await chave('Introdução profissional').textContent()).toBe('Desligado')
  expect(gravados).toEqual([])
  await pagina.getByRole('button', { name: '← Voltar' }).click()
  await expect
    .poll(() => lerAjustes(slug))
    .toMatchObject({ musica: { modo: 'desligada' }, sfx: { ativado: false }, abertura: { ativada: false } })
  expect(gravados.sort()).toEqual(['/api/abertura/config', '/api/musica/config', '/api/sfx/config'])

  // The card before a preview waits for them, and says what the film will have; a closed window takes none with it.
  await pagina.getByRole('button', { name: 'Continuar para edição' }).click()
  await chave('Legendas').click()
  await pagina.getByRole('button', { name: 'Gerar prévia de 60 segundos' }).click()
  const cartao = pagina.getByRole('dialog')
  await cartao.getByText('Logo de abertura').waitFor()
  expect(await cartao.textContent()).toMatch(/Logo de abertura:?\s*desligada/)
  expect(await lerAjustes(slug)).toMatchObject({ legenda: { ativado: false } })
  await cartao.getByRole('button', { name: 'Fechar' }).click()
  for (const nome of ['SFX automáticos', 'Transições']) await chave(nome).click()
  await pagina.close()
  await expect
    .poll(() => lerAjustes(slug))
    .toMatchObject({ sfx: { ativado: true }, transicoes: { modo: 'desligadas' }, legenda: { ativado: false } })
})
